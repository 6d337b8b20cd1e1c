using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>The scene of the dice board: its pages, the counters above them and the way home.</summary>
public sealed class LuckyRollView : Component
{
    private const string ScreenName = "lucky_roll";
    private const float LockedAlpha = 0.5f;

    private readonly BaseButton _homeButton = Ui.IconButton("icons/home");
    private Group _home;
    private TabsUI _tabs;
    private GameManager _gameManager;
    private Analytics _analytics;
    private DailyDice _dailyDice;

    /// <param name="quests">The page between the board and the token shop.</param>
    public static SceneObject Template(params ReadOnlySpan<TabButtonContentPair> quests)
    {
        var (settings, map) = (LuckyRollSettings.Read(), LuckyRollMap.Read());
        TabButtonContentPair[] tabs =
        [
            new(Ui.MenuTab("icons/dice", lucky_roll_board), DiceGameContentView.Template(settings, map)),
            .. quests,
            new(Ui.MenuTab("icons/shop", lucky_roll_shop).Also(new ShopTabButton()), ShopContentView.Template(settings.Shop)),
        ];
        var view = new LuckyRollView();
        return Ui.Canvas(CanvasOrder.Panels,
            Ui.Image("dice/scene").Fill(),
            Ui.Area([.. tabs.Select(tab => tab.content.Object)]),
            view._home = Ui.Group(view._homeButton.CentreAt(74, 70)),
            Ui.Row(48, DiceLabel.Template(DiceType.Default), DiceLabel.Template(DiceType.Golden)).At(top: 38, right: 48),
            view._tabs = Ui.TabBar(0, tabs)).Also(view);
    }

    /// <summary>A page in a wooden frame. Its parts are measured from the upper edge of the frame.</summary>
    public static SceneObject Page(LocalizationKey title, params ReadOnlySpan<SceneObject> content) => Ui.Area(
        Ui.Area(Ui.Image("ui/popup").Fill()).With(content).With(Ui.Ribbon(Ui.Label(title, 60), width: 620).At(top: -66)).At(28, 178, 28, 100));

    public void Construct(GameManager gameManager, Analytics analytics, DailyDice dailyDice, SignalBus signalBus)
    {
        (_gameManager, _analytics, _dailyDice) = (gameManager, analytics, dailyDice);
        signalBus.Subscribe<BoardRoundStartedSignal>(_ => SetNavigationEnabled(false));
        signalBus.Subscribe<BoardRoundFinishedSignal>(_ => SetNavigationEnabled(true));
    }

    protected override void OnEnabled() => Loop.Back.EnterBehind(this, _homeButton.Click);

    protected override void OnStarted()
    {
        _homeButton.Clicked += Leave;
        AudioManager.Instance.PlayMusic(AudioType.LuckyRollBGMusic);
        _analytics.MenuOpened(ScreenName);
    }

    protected override void OnUpdate()
    {
        if (_homeButton.Interactable && Loop.Input.IsInHand) // not while the pawn moves, or where nobody is
            _dailyDice.Take();
    }

    private void SetNavigationEnabled(bool isEnabled)
    {
        _homeButton.Interactable = isEnabled;
        _home.Alpha = isEnabled ? 1 : LockedAlpha;
        _tabs.SetNavigationEnabled(isEnabled);
    }

    private void Leave()
    {
        _analytics.MenuClosed(ScreenName);
        _gameManager.LoadMainMenu();
    }
}
