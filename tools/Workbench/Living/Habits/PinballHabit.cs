using Sproutmere.Engine;
using Sproutmere.Pinball;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays the balls of the farm in the barn, two with each launch, and then the daily run of the second board.</summary>
public sealed class PinballHabit : IHabit
{
    private const int BallsWorthAVisit = 40;
    private const int BallsOfVolley = 20;

    private readonly TrailHabit<PinballTrailManager> _trail = new(); // only the barn leads to it

    public string Activity => "pinball";

    public bool Follow(LivingPlayer player)
    {
        var pinball = player.Service<PinballManager>();
        if (!pinball.IsUnlocked || pinball.CurrentBallCount < BallsWorthAVisit && !pinball.HasConveyorRun)
            return false;

        player.Do(() => player.Service<GameManager>().StartLevel(GameMode.Pinball));
        while (IsIn<PinballView>(player) && _trail.Follow(player))
        {
        }

        while (IsIn<PinballView>(player) && player.HasTime && player.Service<PinballManager>().CurrentBallCount >= BallsOfVolley)
            player.Do(() => PlayRound(player.Game));
        if (IsIn<PinballView>(player) && player.HasTime && player.Service<PinballManager>().HasConveyorRun)
        {
            player.Do(() => player.Service<GameManager>().LoadScene(Scenes.PinballConveyorScene));
            if (IsIn<ConveyorView>(player))
                player.Do(() => DropBalls(player.Game));
        }

        if (IsIn<PinballView>(player) || IsIn<ConveyorView>(player))
            player.Do(player.Service<GameManager>().LoadMainMenu);
        return true;
    }

    /// <summary>He may have closed the game on the way.</summary>
    private static bool IsIn<TView>(LivingPlayer player) where TView : Component => player.Game.Loop.Scene.Find<TView>() != null;

    private static void PlayRound(SilentGame game)
    {
        if (game.Service<BallManager>() is { CurrentMultiplier: 1 } balls)
            balls.ChooseNextMultiplier();
        PinballShowcase.LaunchVolley(game);
        PinballShowcase.FinishRound(game);
    }

    private static void DropBalls(SilentGame game)
    {
        var board = game.Service<ConveyorBoard>();
        game.Loop.Input.Press(Key.Space);
        while (board.State is LauncherStateType.Ready or LauncherStateType.CooldownRed or LauncherStateType.WaitingClearGray)
            game.RunFrames(1);
        game.Loop.Input.Release(Key.Space);
    }
}
