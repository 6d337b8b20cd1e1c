using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PanelTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Menu _menu = Menu.Template().Get<Menu>();
    private readonly Battle _battle = Battle.Template().Get<Battle>();

    public PanelTests()
    {
        var panels = new SceneObject("panels");
        panels.Add(_menu.Object);
        panels.Add(_battle.Object);
        panels.Add(new PanelsController(new(GameState.StandBy, _menu), new(GameState.Playing, _battle)));
        _game.Do(() => _game.Loop.Scene.Add(panels));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheStateOfTheGameBringsItsPanel()
    {
        ChangeState(GameState.Playing);
        Assert.True(_menu.Object.Active); // until the other one stands there
        _game.RunFrames(1);
        Assert.Equal((false, true), (_menu.Object.Active, _battle.Object.Active));
        _game.RunFrames(1);
        Assert.Equal("init before visible open ", _battle.Story);

        ChangeState(GameState.Fail); // has no panel of its own
        _game.RunFrames(2);
        Assert.True(_battle.Object.Active);
    }

    [Fact]
    public void OfTwoQuickChangesTheLastCounts()
    {
        ChangeState(GameState.Playing);
        ChangeState(GameState.StandBy);
        ChangeState(GameState.Playing);
        _game.RunFrames(3);
        Assert.Equal((false, true), (_menu.Object.Active, _battle.Object.Active));
    }

    [Fact]
    public void APanelFadesWhileTheGameIsPaused()
    {
        _game.Loop.Time.Scale = 0;
        IPanel closed = null;
        _menu.OnClosed += panel => closed = panel;
        _game.Do(() => _menu.Close(0.3f));
        _game.RunSeconds(0.25f);
        Assert.Null(closed);
        _game.RunSeconds(0.1f);
        Assert.Same(_menu, closed);
    }

    [Fact]
    public void TheGameStandsByWheneverTheMenuComesUp()
    {
        var heard = "";
        _game.Signals.Subscribe<GameStateSignal>(signal => heard += $"{signal.state} ");
        _game.Signals.Subscribe<MainMenuPanelOpenedSignal>(_ => heard += "menu ");
        var tabs = Ui.TabBar(0, new TabButtonContentPair(Ui.MenuTab("icons/sword", LocalizationKey.battle), null));
        var menu = Ui.Canvas(0, tabs).Also(new Group()).Also(new MainMenuPanel { Tabs = tabs }).Object;
        _game.Do(() => _game.Loop.Scene.Add(menu));
        _game.Do(() => menu.Active = false);
        _game.Do(() => menu.Active = true);
        Assert.Equal("StandBy menu StandBy menu ", heard);
    }

    private void ChangeState(GameState state) => _game.Do(() => _game.Service<GameManager>().ChangeState(state));

    private sealed class Menu : IPanel
    {
        public override bool IsDefaultOpen => true;

        public static SceneObject Template() => Ui.Panel<Menu>(_ => []);
    }

    private sealed class Battle : IPanel
    {
        public string Story { get; private set; } = "";

        public static SceneObject Template() => Ui.Panel<Battle>(_ => []);

        protected override void OnInit() => Story += "init ";
        protected override void BeforeOpen() => Story += "before ";
        protected override void AfterOpen() => Story += "open ";
        protected override void AfterVisible() => Story += "visible ";
    }
}
