using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// What a defeat says about the next try: how far the player has come, and one thing that would help. That is a hero who waits with
/// enough cards and can grow right here, or else a word of advice.
/// </summary>
public sealed class NextTry : Component
{
    private const float FigureWidth = 110;
    private const float FigureHeight = 128;
    private const float CheerSeconds = 1.6f; // for a hero who has just grown

    private Label _reached;
    private SceneObject _figurePlace;
    private Label _text;
    private PriceButton _upgradeButton;
    private IReadOnlyList<SoldierType> _heroes = [];
    private Advice _advice;
    private SoldierType _hero; // who can grow here
    private string _figure;
    private bool _isCheering;
    private SoldierManager _soldierManager;
    private ChapterManager _chapterManager;
    private FirstLevels _firstLevels;
    private SignalBus _signalBus;

    public static NextTry Template() => Ui.View<NextTry>(view => Ui.Area(
        (view._reached = Ui.Pill(Ui.Label(""), 72)).CentreAt(540, 368),
        Ui.TextRow(22,
            view._figurePlace = Ui.Area().Size(FigureWidth, FigureHeight).Hidden(),
            (view._text = Ui.Words("", 36)).Grow(),
            (view._upgradeButton = Ui.PriceButton(upgrade)).Size(280, 140))
            .On("icons/ui/bubble", new(40, 18, 34, 32)).Size(910, 190).CentreAt(540, 518)));

    public void Construct(SoldierManager soldierManager, ChapterManager chapterManager, FirstLevels firstLevels, SignalBus signalBus) =>
        (_soldierManager, _chapterManager, _firstLevels, _signalBus) = (soldierManager, chapterManager, firstLevels, signalBus);

    /// <param name="reached">How far the player has come; null if that says nothing.</param>
    /// <param name="heroes">Who fought, the best first.</param>
    /// <param name="advice">For a player whose heroes can't grow yet.</param>
    public void Show(string reached, IEnumerable<SoldierType> heroes, Advice advice)
    {
        _reached.Text = reached ?? "";
        _reached.Object.Active = reached != null;
        (_heroes, _advice) = ([.. heroes], advice);
        Advise();
    }

    protected override void OnCreated() => _upgradeButton.Clicked += Upgrade;

    protected override void OnEnabled() => _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    // What the battle has paid may be enough for one more.
    private void OnCurrencyChanged(CurrencyChangedSignal _)
    {
        if (!_isCheering)
            Advise();
    }

    private void Advise()
    {
        _hero = _chapterManager.EndlessLevelIndex < _firstLevels.UpgradeAfterDefeat
            ? SoldierType.Undefined
            : _heroes.FirstOrDefault(type => _soldierManager.IsUnlocked(type) && _soldierManager.IsUpgradable(type));
        var canGrow = _hero != SoldierType.Undefined;
        ShowFigure(canGrow ? _soldierManager.GetVariantInfo(_hero).path : _advice.Figure);
        _upgradeButton.Object.Active = canGrow;
        _text.Text = canGrow ? LocalizationService.Get(defeat_upgrade_info, NameOf(_hero)) : LocalizationService.Get(_advice.Text);
        if (canGrow && _soldierManager.GetCurrentUpgradeCost(_hero).currencyCost is var cost)
            _upgradeButton.SetPrice(cost.type, cost.amount);
    }

    private void ShowFigure(string character)
    {
        if (character == _figure)
            return;

        _figure = character;
        _figurePlace.DestroyChildren();
        _figurePlace.Active = character != null;
        if (character != null)
            _figurePlace.With(Ui.FigureBesideText(character, FigureWidth, FigureHeight).CentreAt(FigureWidth / 2, FigureHeight));
    }

    private void Upgrade()
    {
        _isCheering = true; // the price is a change of currency too
        if (_soldierManager.Upgrade(_hero, nameof(NextTry), out _))
        {
            _text.Text = $"{NameOf(_hero)}: {LocalizationService.Get(level_with_number, _soldierManager.GetLevel(_hero))}";
            _upgradeButton.Object.Active = false;
            _figurePlace.Transform.PunchScale(0.25f, 0.5f).Unscaled();
        }

        this.After(CheerSeconds, () =>
        {
            _isCheering = false;
            Advise();
        }).Unscaled();
    }

    private string NameOf(SoldierType hero) => LocalizationService.Get(_soldierManager.GetInfo(hero).title);
}

/// <summary>What would help after a defeat.</summary>
/// <param name="Figure">The character of whom it speaks, or null.</param>
public readonly record struct Advice(LocalizationKey Text, string Figure = null);
