using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What came out of the forge: one rune with what has changed about it, or all of a quick merge.</summary>
public sealed class RuneMergeResultPopup : TapThroughPopup, IOnDemand
{
    private const float StoneScale = 2.05f;
    private const float AppearSeconds = 0.3f;
    private const float SecondsBetweenRunes = 0.05f;

    private PointerArea _tapArea;
    private SceneObject _singleRoot;
    private RuneItemView _singleRune;
    private Image _rays;
    private Label _name;
    private RarityTag _grade;
    private SceneObject _baseStat;
    private Label _baseStatName;
    private Label _baseStatBefore;
    private Label _baseStatAfter;
    private SceneObject _newStat;
    private RuneStatRowView _newStatRow;
    private SceneObject _multipleRoot;
    private Func<Tween> _reveal;
    private RuneItemModel _chosen;
    private Action _onHide;
    private RunesRepository _repository;

    protected override AudioType ShowSound => AudioType.SuperMergeOpen;

    public static SceneObject Template() => Ui.Overlay<RuneMergeResultPopup>(popup =>
    [
        Ui.Area(
            (popup._rays = Ui.Rays(2600, Color.White.WithAlpha(0.4f))).CentreAt(540, 740),
            Ui.Ribbon(Ui.Label(fusion_successful, 76), width: 840).CentreAt(540, 226),
            popup._singleRoot = Ui.Area(
                (popup._singleRune = Ui.RuneStone()).CentreAt(540, 660),
                Ui.Column(22,
                    (popup._name = Ui.Label("", 84)).Width(1000),
                    (popup._grade = Ui.RarityTag()).Width(240),
                    popup._baseStat = Ui.TextRow(18,
                        (popup._baseStatName = Ui.Words("", 36)).Grow(),
                        popup._baseStatBefore = Ui.Label("", 44),
                        Ui.Image("icons/arrow-track-green").Size(40),
                        popup._baseStatAfter = Ui.Gain("", 54)).On("ui/panel", new(34, 0, 36, 8)).Size(826, 132),
                    popup._newStat = (popup._newStatRow = Ui.RuneStatRow("ui/panel")).Size(826, 132)
                        .With(Ui.Label(new_attribute_unlocked, 26).On("icons/ui/new-tag", new(18, 6, 30, 12)).Size(250, 60).At(left: -14, top: -34).Free()))
                    .At(top: 920)),
            popup._multipleRoot = Ui.Area(),
            (popup.TapToContinue = Ui.Label(tap_to_close, 60)).CentreAt(540, 1680).Hidden())
            .Also(popup._tapArea = new Veil { Color = Color.Parse("#2A1230D8") }),
    ]);

    public void Construct(RunesRepository repository) => _repository = repository;

    public void SetOnHide(Action onHide) => _onHide = onHide;

    public void ShowSingle(RuneItemModel before, RuneItemModel after)
    {
        (_singleRoot.Active, _multipleRoot.Active) = (true, false);
        _rays.Flash = _repository.GetRarityColor(after.Grade.rarity);
        _singleRune.Bind(after);
        _name.Text = LocalizationService.Get(after.Data.title);
        _grade.SetGrade(after.Grade);
        var stat = after.BaseStat.type;
        _baseStatName.Text = LocalizationService.Get(LocalizedStat.GetLocalizedStat(stat));
        _baseStatBefore.Text = LocalizedStat.FormatBonus(stat, before.BaseStat.value);
        _baseStatAfter.Text = LocalizedStat.FormatBonus(stat, after.BaseStat.value);
        var bonus = after.GetNewBonus(before);
        if (bonus is { } row)
            _newStatRow.Bind(row);
        _baseStat.Active = _newStat.Active = false;
        Show(() =>
        {
            var reveal = this.Sequence().Unscaled();
            _singleRune.Transform.LocalScale = new(StoneScale * 0.65f);
            reveal.Append(_singleRune.Transform.ScaleTo(StoneScale, AppearSeconds).Ease(Ease.OutBack));
            Append(reveal, _baseStat);
            if (bonus != null)
                Append(reveal, _newStat);
            return reveal;
        });
    }

    public void ShowMultiple(IReadOnlyList<RuneItemModel> runes)
    {
        (_singleRoot.Active, _multipleRoot.Active) = (false, true);
        _rays.Flash = Color.Parse("#FFE9A3");
        _multipleRoot.DestroyChildren();
        var cells = runes.Select(CreateCell).ToList();
        var heap = Ui.RuneHeap(cells);
        HearTaps(heap);
        _multipleRoot.With(heap);
        Show(() =>
        {
            var reveal = this.Sequence().Unscaled();
            foreach (var (i, cell) in cells.Index())
            {
                reveal.Insert(i * SecondsBetweenRunes, () => AudioManager.Instance.PlaySound(AudioType.CardOpeningFx))
                    .Insert(i * SecondsBetweenRunes, cell.Transform.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack, 2.5f));
            }

            return reveal;
        });
    }

    protected override void OnInit()
    {
        HearTaps(_tapArea);
        _singleRune.OnClicked += Choose;
    }

    protected override void OnBeforeShow() => Play().Forget();

    protected override void OnHide()
    {
        _onHide?.Invoke();
        if (_chosen != null)
            Scene.Popup<RuneInfoPopup>().Show(_chosen);
    }

    private static void Append(Sequence reveal, SceneObject panel) => reveal
        .Append(() =>
        {
            panel.Active = true;
            panel.Transform.LocalScale = new(1.4f);
        })
        .Append(panel.Transform.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack));

    /// <param name="reveal">Lets everything appear.</param>
    private void Show(Func<Tween> reveal)
    {
        _reveal = reveal;
        Show();
    }

    private async Task Play()
    {
        await FinishOrTap(_reveal());
        _chosen = null;
        await GoOn();
        Hide();
    }

    /// <summary>Closes the popup and tells about a rune.</summary>
    private void Choose(RuneItemView rune)
    {
        _chosen = rune.Model;
        CountTap();
    }

    private RuneItemView CreateCell(RuneItemModel rune)
    {
        var cell = Ui.RuneStone();
        cell.Bind(rune);
        cell.OnClicked += Choose;
        cell.Transform.LocalScale = Vector2.Zero;
        return cell;
    }
}
