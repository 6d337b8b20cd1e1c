using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PopupTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Note _note;

    public PopupTests() => _note = _game.Find<Note>();

    private bool HasOpenPopups
    {
        get
        {
            using var _ = _game.Loop.Enter();
            return PopupManager.Instance.HasOpenPopups;
        }
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void APopupOpensAndClosesInItsOrderWhileTheGameIsPaused()
    {
        _game.Loop.Time.Scale = 0;
        _game.Do(() => _note.Show(() => _note.Story += "told "));
        Assert.Equal("init before ", _note.Story);

        _game.RunSeconds(0.3f);
        _game.Do(_note.Hide);
        Assert.Equal((false, true), (HasOpenPopups, _note.Shown));
        _game.RunSeconds(0.2f);
        Assert.Equal((false, false), (_note.Shown, _note.Object.Active));
        Assert.Equal("init before shown told hidden ", _note.Story);

        // The callback stays for every later time.
        _game.Do(_note.Show);
        _game.Do(_note.Hide);
        _game.RunSeconds(0.2f);
        Assert.EndsWith("before told hidden ", _note.Story);
    }

    [Fact]
    public void ShowingAPopupThatHidesCallsTheHidingOff()
    {
        _game.Open<Note>();
        _game.Do(_note.Hide);
        _game.RunFrames(3);
        _game.Do(_note.Show);
        _game.RunSeconds(0.5f);

        Assert.True(HasOpenPopups && _note.Shown);
        Assert.DoesNotContain("hidden", _note.Story);
    }

    [Fact]
    public void EscapeLeavesWhatStandsInFrontAndAnswersAQuestionWithBack()
    {
        var answer = "";
        _game.Open<Note>();
        _game.Find<WarningPopup>();
        _game.Do(() => _game.Signals.Fire(new ShowWarningPopupSignal(() => answer += "continue", () => answer += "back", "Leave?", "")));
        _game.RunSeconds(0.3f);
        PressEscape();
        Assert.Equal(("back", true), (answer, _note.Shown));

        PressEscape();
        Assert.Equal(("back", false), (answer, _note.Shown));
    }

    [Fact]
    public void PopupsThatAreGoneAreNotOpen()
    {
        _game.Open<Note>().Object.Destroy();
        Assert.False(HasOpenPopups);

        var warning = _game.Open<WarningPopup>();
        _game.Do(() => PopupManager.Instance.CloseAllPopups());
        _game.RunSeconds(0.2f);
        Assert.False(HasOpenPopups || warning.Shown);
    }

    [Fact]
    public void ASceneMakesAPopupOnceAndAgainWhenItIsGone()
    {
        using var _ = _game.Loop.Enter();
        Assert.Same(_note, _game.Loop.Scene.Popup<Note>());
        _note.Object.Destroy();
        var next = _game.Loop.Scene.Popup<Note>();
        Assert.NotSame(_note, next);
        Assert.Same(next, _game.Loop.Scene.Popup<Note>());
    }

    [Theory]
    [InlineData(LocalizationKey.continue_anyways, "continued")]
    [InlineData(LocalizationKey.back, "went back")]
    public void AWarningHearsOneAnswer(LocalizationKey button, string answer)
    {
        var answers = "";
        var warning = _game.Find<WarningPopup>();
        _game.Do(() => _game.Signals.Fire(new ShowWarningPopupSignal(
            () => answers += "continued", () => answers += "went back", "Leave?", "All is lost.")));
        _game.RunSeconds(0.3f);

        _game.Click(button);
        _game.RunSeconds(0.2f);
        Assert.Equal((answer, false), (answers, warning.Shown));
    }

    [Theory]
    [InlineData(GameState.Playing, true)]
    [InlineData(GameState.Fail, false)]
    public void AWarningGoesWithTheGameItWasAbout(GameState state, bool stays)
    {
        var warning = _game.Open<WarningPopup>();
        _game.Do(() => _game.Service<GameManager>().ChangeState(state));
        _game.RunSeconds(0.2f);
        Assert.Equal(stays, warning.Shown);
    }

    [Fact]
    public void AnInfoBubbleGoesWithTheNextPress()
    {
        var info = _game.Find<MiniInfoPopup>();
        _game.Do(() => _game.Signals.Fire(new ShowMiniInfoPopupSignal("Seeds", "They grow.", new(400, 1800))));
        _game.RunSeconds(0.3f);
        Press(info.Window.WorldBox.Centre);
        Assert.False(info.Shown);

        _game.Do(() => _game.Signals.Fire(new ShowMiniInfoPopupSignal("Seeds", "They grow.", new(400, 1800))));
        _game.Do(() => _game.Signals.Fire(new HideInfoSignal()));
        _game.RunSeconds(0.3f);
        Assert.False(info.Shown);
    }

    [Fact]
    public void ATooltipDoesWhatItAsksOnlyWhenItsButtonIsPressed()
    {
        var bought = 0;
        var tooltip = _game.Find<ConfirmTooltip>().SetButtonText("20").PointAt(new(540, 960));
        _game.Do(() => tooltip.Pop(() => bought++));
        _game.RunSeconds(0.3f);
        Press(new(100, 100));
        Assert.Equal((0, false), (bought, tooltip.Shown));

        _game.Do(() => tooltip.Pop(() => bought++));
        _game.RunSeconds(0.3f);
        _game.Click(tooltip.Object.Find<BaseButton>());
        _game.RunSeconds(0.3f);
        Assert.Equal((1, false), (bought, tooltip.Shown));
    }

    [Fact]
    public void AMessageTakesThePlaceOfTheLastAndGoesByItself()
    {
        _game.Do(() => Toast.Show("One"));
        _game.Do(() => Toast.Show("Two"));
        _game.RunSeconds(1);
        var toasts = _game.Loop.Persistent.Objects.SelectMany(thing => thing.FindAll<Toast>());
        Assert.Equal("Two", Assert.Single(toasts).Object.Find<Label>().Text);
        _game.RunSeconds(2);
        Assert.Null(_game.Loop.Persistent.Find<Toast>());
    }

    private void Press(System.Numerics.Vector2 point)
    {
        _game.Loop.Input.MovePointer(point);
        _game.Loop.Input.Press();
        _game.RunFrames(1);
        _game.Loop.Input.Release();
        _game.RunSeconds(0.3f);
    }

    private void PressEscape()
    {
        _game.Loop.Input.Press(Key.Escape);
        _game.Loop.Input.Release(Key.Escape);
        _game.RunSeconds(0.3f);
    }

    private sealed class Note : IPopup, IOnDemand
    {
        public string Story { get; set; } = "";

        public static SceneObject Template() => Ui.Popup<Note>(note => [Ui.Title(LocalizationKey.info)]);

        protected override void OnInit() => Story += "init ";
        protected override void OnBeforeShow() => Story += "before ";
        protected override void OnShow() => Story += "shown ";
        protected override void OnHide() => Story += "hidden ";
    }
}
