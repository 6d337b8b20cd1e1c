using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The opening of rune chests, rune by rune and in the end all together. Everything it shows already belongs to the player.
/// What is opened meanwhile joins a chest of its kind that is still full, or waits.
/// </summary>
public sealed class RunePackPopup : TapThroughPopup, IOnDemand
{
    private const float StoneScale = 2.15f;
    private const float SecondsBetweenRunes = 0.05f;

    private static readonly Vector2 StonePlace = new(540, Screen.Height - 540);

    private readonly List<Chest> _chests = [];

    private PointerArea _tapArea;
    private Image _background;
    private SceneObject _stage;
    private AnimatedRuneChest _chest;
    private SceneObject _rune;
    private RuneItemView _runeItem;
    private SceneObject _rays;
    private SceneObject _newTag;
    private Particles _revealParticle;
    private Particles _sparkle;
    private RarityTag _rarityTag;
    private Label _title;
    private SceneObject _allRunes;
    private Particles _leftConfetti;
    private Particles _rightConfetti;
    private BaseButton _skipAllButton;
    private RuneUIBridge _bridge;
    private RunesRepository _repository;
    private HapticManager _hapticManager;

    protected override float FadeDurationShow => 0.2f;

    protected override AudioType ShowSound => AudioType.RewardPopOut;

    public static SceneObject Template() => Ui.Overlay<RunePackPopup>(popup =>
    [
        Ui.Area(
            (popup._background = Ui.Image("ui/back-rare")).Fill(),
            Ui.Rays(2900, Color.White.WithAlpha(0.2f)).CentreAt(540, 820),
            popup._stage = Ui.Area(
                popup._chest = AnimatedRuneChest.Template(),
                (popup._revealParticle = Ui.Effect("card-reveal")).CentreAt(540, 540),
                popup._rune = Ui.Area(
                    popup._rays = Ui.Rays(1000).CentreAt(540, 540),
                    (popup._runeItem = Ui.RuneStone()).CentreAt(540, 540),
                    (popup._sparkle = Ui.Effect("rune-glitter")).CentreAt(540, 540),
                    popup._newTag = Ui.Scaled(1.4f, Ui.NewTag()).CentreAt(352, 384),
                    (popup._rarityTag = Ui.RarityTag()).Width(280).CentreAt(540, 876),
                    (popup._title = Ui.Label("", 84)).Width(1000).CentreAt(540, 975)).Hidden()),
            popup._allRunes = Ui.Area(),
            (popup.TapToContinue = Ui.Label(tap_to_continue, 56)).CentreAt(540, 1780).Hidden(),
            (popup._leftConfetti = Ui.Effect("confetti")).CentreAt(60, 1960).Turn(-14),
            (popup._rightConfetti = Ui.Effect("confetti")).CentreAt(1020, 1960).Turn(14)).Also(popup._tapArea = new PointerArea()),
        (popup._skipAllButton = Ui.Button(skip, ButtonColor.Blue, "icons/speed-fast")).Size(320, 110).At(top: 40, right: 40).Hidden(),
    ]);

    public void Construct(RuneUIBridge bridge, RunesRepository repository, HapticManager hapticManager) =>
        (_bridge, _repository, _hapticManager) = (bridge, repository, hapticManager);

    /// <param name="saveIds">What was in the chest.</param>
    public void Reveal(RuneChestType type, IReadOnlyCollection<string> saveIds)
    {
        var chest = _chests.Find(chest => chest.Type == type);
        if (chest == null)
            _chests.Add(chest = new(type, []));

        // The best come last. New are those of a kind that the player didn't have.
        var found = _bridge.GetOwnedRunes().ToLookup(rune => saveIds.Contains(rune.SaveId));
        var known = found[false].Select(rune => rune.Data.id).ToHashSet();
        chest.Runes.AddRange(found[true].Reverse().Select(rune => rune with { IsNew = known.Add(rune.Data.id) }));
        if (!Shown)
            Show();
    }

    protected override void OnInit()
    {
        HearTaps(_tapArea);
        _skipAllButton.Clicked += () => IsSkipping = true;
    }

    protected override void OnBeforeShow() => OpenAll().Forget();

    protected override void OnHide()
    {
        if (_chests.Count > 0)
            Show(); // they came while it was fading
    }

    private async Task OpenAll()
    {
        while (_chests.Count > 0)
        {
            var chest = _chests[0];
            IsSkipping = false;
            await ShowChest(chest.Type);
            for (var i = 0; i < chest.Runes.Count && !IsSkipping; i++)
            {
                _skipAllButton.Object.Active = chest.Runes.Count > 1;
                await ShowRune(chest.Runes[i]);
            }

            _chests.Remove(chest);
            _skipAllButton.Object.Active = _rune.Active = false;
            if (chest.Runes.Count > 1)
                await ShowAllRunes(chest.Runes);
        }

        Hide();
    }

    private async Task ShowChest(RuneChestType type)
    {
        _background.Picture = _background.Picture.Of(type == RuneChestType.Golden ? Rarity.Legendary : Rarity.Rare);
        _stage.Active = true;
        await FinishOrTap(_chest.FallIn(type));
        AudioManager.Instance.PlaySound(AudioType.CardPackRipping);
        _hapticManager.Vibrate(HapticType.Medium);
        await Finish(_chest.OpenChest(type));
    }

    private async Task ShowRune(RuneItemModel rune)
    {
        var isGreat = RarityPriority.GetPriority(rune.Grade.rarity) >= RarityPriority.GetPriority(Rarity.Epic);
        _rune.Active = true;
        _rays.Active = isGreat;
        _sparkle.Stop();
        _runeItem.Bind(rune);
        _newTag.Active = rune.IsNew;
        _rarityTag.Object.Active = _title.Object.Active = false;
        _chest.Squash();
        AudioManager.Instance.PlaySound(AudioType.CardProjectile);

        var place = _runeItem.Transform;
        place.KillTweens();
        (place.Point, place.LocalScale) = (_chest.Mouth.Transform.Point, new(0.3f));
        await FinishOrTap(this.Sequence()
            .Append(place.MoveTo(StonePlace, 0.4f).Ease(Ease.OutBack))
            .Join(place.ScaleTo(StoneScale, 0.4f).Ease(Ease.OutBack))
            .Append(Arrive)
            .Unscaled());
        await GoOn();

        void Arrive()
        {
            _revealParticle.Play();
            _rarityTag.SetGrade(rune.Grade);
            _title.Text = LocalizationService.Get(rune.Data.title);
            _rarityTag.Object.Active = _title.Object.Active = true;
            _title.Transform.LocalScale = Vector2.One;
            _title.Transform.PunchScale(0.2f, 0.3f, vibrato: 2).Unscaled();
            AudioManager.Instance.PlaySound(AudioType.CardReveal);
            _hapticManager.Vibrate(isGreat ? HapticType.Success : HapticType.Light);
            if (!isGreat)
                return;

            _sparkle.Tint = _repository.GetRarityColor(rune.Grade.rarity);
            _sparkle.Play();
            _stage.Transform.ShakePosition(18, 0.35f).Unscaled();
        }
    }

    private async Task ShowAllRunes(List<RuneItemModel> runes)
    {
        _stage.Active = false;
        var pops = this.Sequence().Unscaled();
        var cells = runes.AsEnumerable().Reverse().Select(CreateCell).ToList();
        var heap = Ui.RuneHeap(cells);
        HearTaps(heap);
        _allRunes.With(heap);
        foreach (var (i, cell) in cells.Index())
        {
            pops.Insert(i * SecondsBetweenRunes, () => AudioManager.Instance.PlaySound(AudioType.CardOpeningFx))
                .Insert(i * SecondsBetweenRunes, cell.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 2.5f));
        }

        _leftConfetti.Play();
        _rightConfetti.Play();
        AudioManager.Instance.PlaySound(AudioType.FinalConfetti);
        _hapticManager.Vibrate(HapticType.Success);
        IsSkipping = false;
        await FinishOrTap(pops);
        AudioManager.Instance.PlaySound(AudioType.RewardAllRevealed);
        await GoOn();
        _allRunes.DestroyChildren();
    }

    private static RuneItemView CreateCell(RuneItemModel rune)
    {
        var cell = Ui.RuneStone();
        cell.Bind(rune, RuneItemMode.Reveal);
        cell.Button.Interactable = false;
        cell.Transform.LocalScale = Vector2.Zero;
        return cell;
    }

    private sealed record Chest(RuneChestType Type, List<RuneItemModel> Runes);
}
