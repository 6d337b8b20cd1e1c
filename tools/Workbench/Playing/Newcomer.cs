using Sproutmere.Engine;
using TobHelper;
using TobTutorial;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>
/// Somebody who plays for the first time: does just what the guide shows, and goes on alone with what was learnt when the guide is
/// silent.
/// </summary>
public sealed class Newcomer(SilentGame game)
{
    private const float LongestWay = 1800; // seconds
    private const float LongestLesson = 120;

    private ScriptedPlayer _player = new(game);

    private TutorialPanel Guide => game.Loop.Scene.Find<TutorialPanel>();

    /// <summary>A new game, or one that goes on, with all its lessons.</summary>
    public static SilentGame Open(string savedGame = null, int seed = 1)
    {
        var newGame = new SilentGame(data => data.tutorial.areLessonsOff = false, savedGame, seed);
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
        var end = game.Loop.Time.UnscaledSeconds + LongestLesson;
        do
        {
            _player.Wait(0.3f);
            Obey();
            if (game.Loop.Time.UnscaledSeconds > end)
                throw new TimeoutException($"After {LongestLesson} seconds the guide still says '{Guide.BubbleText}'.");
        }
        while (Guide.IsTaken && until?.Invoke() != true);
    }

    private void Look()
    {
        if (_player.IsOver)
            _player = new(game);
        if (game.Loop.Scene.Name == "Loading")
            game.Do(() => game.Loop.Open(SceneList.Template(SceneLoader.SceneToLoad))); // the pictures would take real time
        _player.Wait(0.3f);
    }

    private void Act(bool canPrepare)
    {
        if (Guide is { IsTaken: true })
            Obey();
        else if (canPrepare)
            _player.PrepareWave();
        else if (!_player.TryClick(claim, next_level, continue_, tap_to_continue, tap_to_close))
            Leave();
    }

    // From where a lesson has led back to the menu, and on into the next battle.
    private void Leave()
    {
        var hasPopup = false;
        game.Do(() => hasPopup = PopupManager.Instance.Front is not (null or PlaceableSelectionPopup) && game.Loop.Back.GoBack());
        if (!hasPopup)
            _player.TryClick(play, battle);
    }

    private void Obey()
    {
        if (Guide.WaitsForTap)
            _player.Click(Guide.TapPoint);
        else if (Guide.Hand is { IsShown: true, To: null } tapping)
            _player.Click(tapping.From);
        else if (Guide.Hand is { IsShown: true } dragging)
            _player.Drag(() => dragging.From, () => dragging.To.Value);
        else if (!_player.TryClick(tap_to_continue)) // a gift that the lesson waits for
            _player.Wait(0.2f);
    }
}
