using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The rune forge. The player chooses a rune to make better and others to use up for it; the smith says what is missing.
/// </summary>
public sealed partial class RuneMergePanel : IPopup, IOnDemand
{
    private const float TalkSeconds = 0.8f;
    private const float LiftSeconds = 0.26f;
    private const float GlideSeconds = 0.3f;
    private const float BurstHoldSeconds = 0.5f;

    // How far the row moves to the right so that what is seen of it is centred, by the number of ingredients
    private static readonly float[] StationShifts = [257, 115, 0];

    private readonly List<string> _ingredients = [];

    private SceneObject _buttons;
    private string _main; // null while nothing is chosen
    private List<RuneItemModel> _runes = []; // as they stand in the list
    private ItemMergeRecipe _recipe;
    private LocalizationKey _speech;
    private RuneManager _runeManager;
    private RunesRepository _repository;
    private RuneUIBridge _bridge;
    private SignalBus _signalBus;

    protected override Action WayBack => _backButton.Click;

    private RuneItemModel Main => Find(_main);

    private bool CanComplete => _recipe != null && _ingredients.Count == _recipe.amount;

    public void Construct(RuneManager runeManager, RunesRepository repository, RuneUIBridge bridge, SignalBus signalBus) =>
        (_runeManager, _repository, _bridge, _signalBus) = (runeManager, repository, bridge, signalBus);

    protected override void OnInit()
    {
        _backButton.Clicked += Hide;
        _mergeButton.Clicked += Merge;
        _quickMergeButton.Clicked += QuickMerge;
        _grid.OnClicked += OnRuneClicked;
        _filter.OnFilterChanged += _ => ShowRunes();
        _mainSlot.Item.OnClicked += _ => Choose(null);
        _resultSlot.Item.OnClicked += _ => Scene.Popup<RuneInfoPopup>().Show(_resultSlot.Item.Model);
        foreach (var slot in _ingredientSlots)
            slot.Item.OnClicked += item => ToggleIngredient(item.Model.SaveId);
    }

    protected override void OnBeforeShow()
    {
        _power.Alpha = 0;
        _filter.SetSelectedSilently(RuneCategory.Undefined);
        Choose(null);
        _signalBus.Subscribe<RunesChangedSignal>(OnRunesChanged);
    }

    protected override void OnHide()
    {
        _signalBus.Unsubscribe<RunesChangedSignal>(OnRunesChanged);
        _mergeInfo.Show(null, null); // or it would still leave when the forge is opened again
    }

    private RuneItemModel Find(string saveId) => _runes.Find(rune => rune.SaveId == saveId);

    private void OnRunesChanged(RunesChangedSignal signal) => Choose(null); // what was chosen may be gone

    /// <param name="main">The rune to make better, or null to begin anew.</param>
    private void Choose(string main)
    {
        _main = main;
        _ingredients.Clear();
        _runes = _bridge.GetOwnedRunes();
        _recipe = Main is { } rune ? _repository.GetMergeRecipe(rune.Grade) : null;
        ShowStation();
        ShowRunes();
    }

    private void OnRuneClicked(RuneItemView cell)
    {
        if (_main == null)
        {
            Choose(cell.Model.SaveId);
            _mainSlot.Item.PlayLand();
        }
        else if (_main == cell.Model.SaveId)
            Choose(null);
        else
            ToggleIngredient(cell.Model.SaveId);
    }

    private void ToggleIngredient(string saveId)
    {
        if (!_ingredients.Remove(saveId))
        {
            if (!CanAdd(Find(saveId)))
                return;

            _ingredients.Add(saveId);
            _ingredientSlots[_ingredients.Count - 1].Item.PlayLand();
        }

        ShowStation();
        _grid.Rebind();
    }

    private bool CanAdd(RuneItemModel rune) =>
        _recipe != null && !CanComplete && !IsChosen(rune) && _recipe.Takes(Main.Data.id, rune.Data.id, rune.Grade);

    private bool IsChosen(RuneItemModel rune) => rune.SaveId == _main || _ingredients.Contains(rune.SaveId);

    // The upper half

    private void ShowStation()
    {
        var main = Main;
        var result = _recipe == null ? null : _bridge.GetMerged(main, _recipe);
        _mainSlot.Item.Bind(main);
        _resultSlot.Item.Bind(result);
        _resultSlot.Object.Active = _resultRays.Object.Active = result != null;
        _resultPlace.Active = result == null;
        if (result != null)
            _resultRays.Flash = _repository.GetRarityColor(result.Grade.rarity);
        if (_recipe != null && !_plusIcon.Active)
        {
            _plusIcon.Transform.LocalScale = new(1.35f);
            _plusIcon.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutCubic).Unscaled();
        }

        _plusIcon.Active = _recipe != null;
        _mergeInfo.Show(main, result);
        for (var i = 0; i < _ingredientSlots.Length; i++)
        {
            var isNeeded = i < _recipe?.amount;
            _ingredientSlots[i].SetVisible(isNeeded);
            if (isNeeded && i < _ingredients.Count)
                _ingredientSlots[i].Item.Bind(Find(_ingredients[i]));
            else if (isNeeded)
                _ingredientSlots[i].Item.BindRequirement(main, _recipe);
        }

        var row = (UiRect)_stationRow.Transform;
        row.KillTweens();
        row.MoveAnchoredXTo(StationShifts[_recipe?.amount ?? 0], GlideSeconds).Ease(Ease.OutCubic).Unscaled();
        Say(main == null ? rune_merge_bubble_welcome
            : _recipe == null ? rune_merge_bubble_no_recipe
            : _ingredients.Exists(rune => Find(rune).IsEquipped) ? rune_merge_bubble_worn
            : CanComplete ? rune_merge_bubble_ready
            : _recipe.isSame ? rune_merge_bubble_same_rune
            : rune_merge_bubble_same_rarity);

        _mergeButton.Object.Active = CanComplete;
        _quickMergeButton.Object.Active = !CanComplete && _runeManager.HasQuickMergeAvailable();
        _buttons.Active = _mergeButton.Object.Active || _quickMergeButton.Object.Active;
        _grid.At(32, 1052, 32, _buttons.Active ? 164 : 0);
    }

    private void Say(LocalizationKey speech)
    {
        if (_speech == speech)
            return;

        _speech = speech;
        _speechText.Text = LocalizationService.Get(speech);
        _smith.Speed = 1;
        _smith.KillTweens();
        if (speech == rune_merge_bubble_ready)
        {
            // He holds the hammer up until he may strike.
            _smith.Play("attack");
            _smith.After(LiftSeconds, () => _smith.Speed = 0).Unscaled();
        }
        else
        {
            _smith.Play("talk");
            _smith.After(TalkSeconds, () => _smith.Play("idle")).Unscaled();
        }
    }

    // The list

    private void ShowRunes()
    {
        _grid.Refresh(
            [
                .. _runes
                    .Where(rune => rune.Grade.rarity != Rarity.Mythical)
                    .Where(rune => _filter.Selected == RuneCategory.Undefined || rune.Data.runeCategory == _filter.Selected)
                    .OrderBy(rune => _main == null ? !rune.IsMergeable : !IsChosen(rune)).ThenBy(rune => _main != null && !CanAdd(rune))
                    .ThenBy(rune => _main != null && rune.IsEquipped),
            ],
            BindCell);
        _grid.ScrollToTop();
    }

    private void BindCell(RuneItemView cell, RuneItemModel rune)
    {
        var isChosen = IsChosen(rune);
        cell.Bind(_main == null ? rune : rune with { IsMergeable = false }, RuneItemMode.Merge);
        cell.Check.Active = isChosen;
        cell.Button.Interactable = _main == null || isChosen || CanAdd(rune);
        cell.IsBlackout = isChosen || !cell.Button.Interactable;
    }

    // Merging

    private void Merge()
    {
        var (before, power) = (Main, _runeManager.GetTotalPower());
        if (_runeManager.TryMerge(_main, [.. _ingredients]))
            ShowResult(power, popup => popup.ShowSingle(before, Find(before.SaveId)));
    }

    private void QuickMerge()
    {
        var power = _runeManager.GetTotalPower();
        var results = _runeManager.QuickMergeAll();
        ShowResult(power, popup => popup.ShowMultiple(_runes.FindAll(rune => results.Contains(rune.SaveId))));
    }

    private void ShowResult(int powerBefore, Action<RuneMergeResultPopup> show) => Scene.Popup<RuneMergeAnimationPopup>().Play(() =>
    {
        var popup = Scene.Popup<RuneMergeResultPopup>();
        popup.SetOnHide(() => Burst(powerBefore, _runeManager.GetTotalPower()));
        show(popup);
    });

    /// <summary>Shows for a moment how the power of the worn runes has changed.</summary>
    private void Burst(int from, int to)
    {
        if (from == to)
            return;

        _powerBar.SetImmediate(from);
        _powerBar.Transform.LocalScale = new(0.85f);
        _powerBar.AnimateTo(to)
            .Insert(0, _power.FadeTo(1, 0.2f))
            .Insert(0, _powerBar.Transform.ScaleTo(1, 0.2f).Ease(Ease.OutBack))
            .Wait(BurstHoldSeconds)
            .Append(_power.FadeTo(0, 0.3f));
    }
}
