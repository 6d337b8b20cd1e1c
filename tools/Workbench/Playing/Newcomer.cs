using System.Numerics;
using Sproutmere.Engine;
using TobHelper;
using TobTutorial;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>
/// Somebody who plays for the first time: does just what the guide shows, and goes on alone with what was learnt when the guide is
/// silent.
/// </summary>
/// <param name="known">
/// Makes him curious: in the menu he presses each kind of button once in his life, and in battle he fights with whatever is offered.
/// </param>
public sealed class Newcomer(SilentGame game, HashSet<string> known = null)
{
    public const float FrameSeconds = 1 / 30f;

    private static readonly Vector2 BesideFarm = new(540, 1500);

    private const float LongestWay = 1800; // seconds
    private const float LongestLesson = 120;
    private const float LongestSilence = 3;
    private const int MostPresses = 10; // of one button

    private ScriptedPlayer _player = new(game);
    private Scene _scene;
    private double _silentSince;
    private Component _pressed;
    private int _insistence;

    private TutorialPanel Guide => game.Loop.Scene.Find<TutorialPanel>();

    /// <summary>Whether a popup is open beside the tray of the battle.</summary>
    public bool HasPopup
    {
        get
        {
            using var _ = game.Loop.Enter();
            return PopupManager.Instance.Front is not (null or PlaceableSelectionPopup);
        }
    }

    /// <summary>A new game, or one that goes on, with all its lessons.</summary>
    /// <param name="now">What the clock shows at first; it goes on with the game.</param>
    public static SilentGame Open(string savedGame = null, int seed = 1, DateTime? now = null)
    {
        var newGame = new SilentGame(
            data =>
            {
                data.tutorial.areLessonsOff = false;
                if (now is { } moment)
                    GameLoop.Current.Clock.SetUtc(moment);
            },
            savedGame, seed);
        newGame.Loop.Open(SceneList.Template(Scenes.MainMenu));
        return newGame;
    }

    /// <summary>Plays until the player has come to a level, or sees something else.</summary>
    public void Reach(int level, Func<bool> until = null)
    {
        while (game.Service<ChapterManager>().EndlessLevelIndex < level)
        {
            var canPrepare = _player.CanPrepare; // a lesson begins a moment later
            Look();
            if (until?.Invoke() == true)
                return;

            Act(canPrepare);
            if (game.Loop.Time.UnscaledSeconds > LongestWay)
                throw new TimeoutException($"After {LongestWay} seconds the newcomer is still in level {game.Service<ChapterManager>().EndlessLevelIndex}.");
        }
    }

    /// <summary>Does what the guide shows in the present scene, until it has nothing more to say or the player has seen enough.</summary>
    public void FinishLesson(Func<bool> until = null)
    {
        _silentSince = game.Loop.Time.UnscaledSeconds;
        var end = _silentSince + LongestLesson;
        do
        {
            _player.Wait(0.3f);
            Obey();
            if (game.Loop.Time.UnscaledSeconds > end)
                throw new TimeoutException($"After {LongestLesson} seconds the guide still says '{Guide.BubbleText}'.");
        }
        while (Guide.IsTaken && until?.Invoke() != true);
    }

    /// <summary>Does the next thing that leads on.</summary>
    public void TakeStep()
    {
        var canPrepare = _player.CanPrepare;
        Look();
        Act(canPrepare);
    }

    private void Look()
    {
        if (_player.IsOver)
            _player = new(game);
        game.SkipLoading();
        _player.Wait(game.Loop.Scene == _scene ? 0.3f : 1);
        _scene = game.Loop.Scene;
    }

    private void Act(bool canPrepare)
    {
        if (Guide is { IsTaken: true } or { IsHeld: true })
        {
            Obey();
            return;
        }

        _silentSince = game.Loop.Time.UnscaledSeconds;
        if (canPrepare && !HasPopup)
            Prepare();
        else if (!TryPress(claim, continue_, tap_to_continue, tap_to_close))
            Leave();
    }

    private void Prepare()
    {
        if (game.Service<HammerManager>().IsActive || game.Service<ShovelManager>().IsActive)
        {
            _player.Click(BesideFarm); // puts the tool away
            return;
        }

        if (known == null)
        {
            _player.PrepareWave();
            return;
        }

        _player.PlaceOffer();
        _player.Wait(0.4f); // there may have been nothing to place, and the cards have only just come
        TryPress(continue_anyways, fight);
    }

    // From where a lesson has led back to the menu, and on into the next battle.
    private void Leave()
    {
        if (game.Loop.Persistent.Find<DummyRewardedAd>() is { Shown: true })
            return; // who closes it too early gets nothing
        if (known != null && game.Service<StageManager>().ActiveStage == null && FindUnknown() is { } button)
            _player.Click(button.ScreenPoint);
        else if (HasPopup)
            GoBack();
        else if (TryPress(play))
            return;
        else if (game.Loop.Scene.Find<TabsNavigator>()?.FindTab(TabContentType.MainMenu) is { } tab)
            _player.Click(tab.ScreenPoint);
        else if (game.Service<StageManager>().ActiveStage == null)
            GoBack();
    }

    private void GoBack() => game.Do(() => game.Loop.Back.GoBack());

    private Button FindUnknown() => game.Loop.Display.Canvases.Reverse().SelectMany(canvas => canvas.Object.FindAll<Button>())
        .FirstOrDefault(button => button.IsActive && !known.Contains(KindOf(button)) && game.Loop.Pointer.AreaAt(button.ScreenPoint) == button
            && game.FindWords(play)?.Object.IsBelow(button.Object) != true && known.Add(KindOf(button)));

    // All cards of a list are alike, all tabs and places of the menu are not.
    private static string KindOf(Button button) =>
        $"{button.Object} {button.Object.SiblingIndex} {(button as TabButtonUI)?.Index} {button.Object.FindAbove<MenuButton>()?.GetType()}";

    // Words that fade away would lead to what lies behind them, grey buttons lead nowhere, and ads take long.
    private bool TryPress(params ReadOnlySpan<LocalizationKey> words)
    {
        foreach (var word in words)
        {
            if (game.FindWords(word) is not { } label || CanvasOf(game.Loop.Pointer.AreaAt(label.ScreenPoint)) != CanvasOf(label)
                || label.Object.FindAbove<Button>() is { IsGrey: true } or RewardedAdButton)
                continue;

            _insistence = label == _pressed ? _insistence + 1 : 0;
            _pressed = label;
            if (_insistence >= MostPresses)
                continue; // it leads nowhere

            _player.Click(label.ScreenPoint);
            return true;
        }

        return false;

        static Canvas CanvasOf(Component part) => part?.Object.FindAbove<Canvas>();
    }

    private void Obey()
    {
        var isSilent = false;
        if (Guide.WaitsForTap)
            _player.Click(Guide.TapPoint);
        else if (Guide.Hand is not { IsShown: true } hand || !Screen.Box.Contains(hand.From)) // nobody can press beside the screen
            isSilent = true;
        else if (hand.To == null)
            _player.Click(hand.From);
        else
            _player.Drag(() => hand.From, () => hand.To.Value);

        if (!isSilent)
            _silentSince = game.Loop.Time.UnscaledSeconds;
        else if (game.Loop.Time.UnscaledSeconds - _silentSince > LongestSilence && HasPopup)
            GoBack(); // it waits for the end of what is open
        else if (!HasPopup && !Guide.IsHeld && _player.CanPrepare)
            _player.PlaceOffer(); // it goes on when he has used his cards
        else if (!TryPress(tap_to_continue)) // or for a gift
            _player.Wait(0.2f);
    }
}
