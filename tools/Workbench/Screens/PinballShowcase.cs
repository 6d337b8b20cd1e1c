/*
 * Lists the states of the pinball barn and its conveyor, and offers public helpers that open, play
 * and finish a round. Each opening helper puts a fresh save in place before it opens its scene, so
 * a state does not inherit changes from another. LaunchVolley and FinishRound play through the
 * game's input, one frame at a time, and need an open pinball scene.
 */
using Sproutmere.Engine;
using Sproutmere.Pinball;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The barn, still and in the middle of a round.</summary>
public sealed class PinballShowcase : Showcase
{
    public override void Fill(Data data)
    {
        data.pinball = CreateSave();
        data.pinball.pcStorage = new() { waveIndex = 1, lastRun = new(2026, 1, 5), balls = 3, landed = [2, 0, 4, 1] };
    }

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<PinballView>(null, game => Open(game)),
        StateIn<PinballView>("volley", game =>
        {
            Open(game);
            LaunchVolley(game);
            game.RunSeconds(2.5f);
        }),
        StateIn<PinballView>("no-balls", game => Open(game, pinball => pinball.currentBall = 0)),
        StateIn<PinballRewardPopup>(null, game => ShowReward(game, PinballRewardType.Egg, 15, multiplier: 1, seconds: 2)),
        StateIn<PinballRewardPopup>("multiplied", game => ShowReward(game, PinballRewardType.Egg, 15, multiplier: 3, seconds: 1.5f)),
        StateIn<ConveyorView>(null, game => OpenConveyor(game, balls: 5)),
        StateIn<ConveyorView>("falling", game =>
        {
            OpenConveyor(game, balls: 5);
            game.Loop.Input.Press(Key.Space);
            // The key stays down for the whole run and is released only afterwards, so the state
            // is caught with it held until the end.
            game.RunSeconds(3.6f);
            game.Loop.Input.Release(Key.Space);
        }),
        StateIn<ConveyorView>("over", game => OpenConveyor(game, balls: 0)),
        StateIn<PinballInfoPopup>(null, game => Open(game)),
        StateIn<RefreshBallPopup>(null, game => Open(game)),
        StateIn<ChickenOfferPopup>(null, game => Open(game)),
    ];

    public static void Open(SilentGame game, Action<PinballStorage> prepare = null)
    {
        game.Data.pinball = CreateSave();
        // The caller's changes are made on the fresh save before the scene opens; null leaves it
        // as created.
        prepare?.Invoke(game.Data.pinball);
        // Completed beforehand, so that this step of the tutorial does not start over the scene.
        game.Data.tutorial.Get(PinballInfoButton.TutorialChainId, 1).Complete();
        game.Open(PinballScene.Entry.Template());
        game.RunSeconds(1);
    }

    public static void OpenConveyor(SilentGame game, int balls, int wave = 0)
    {
        // The run is dated today by the game's clock, so it counts as the current one. With balls:
        // 0 it is already over.
        game.Data.pinball = CreateSave();
        game.Data.pinball.pcStorage = new() { balls = balls, waveIndex = wave, lastRun = game.Loop.Clock.Today };
        game.Open(PinballScene.Conveyor.Template());
        game.RunSeconds(0.5f);
    }

    /// <summary>All balls of a volley are on the board, and each that falls comes back.</summary>
    public static SilentGame OpenFull()
    {
        var game = new SilentGame();
        Open(game);
        var board = game.Service<PinballBoard>();
        // Attached before the volley starts, so even the first ball that falls is launched again.
        board.Fell += (_, _) => board.Launch();
        LaunchVolley(game);
        return game;
    }

    /// <summary>Holds the button until the board has all balls of a round.</summary>
    public static void LaunchVolley(SilentGame game)
    {
        var launcher = game.Service<LauncherStateManager>();
        // The pointer must be over the button before the press, or the press would land elsewhere.
        game.Loop.Input.MovePointer(game.Find<PushButtonUI>().Button.Object.ScreenPoint);
        game.Loop.Input.Press();
        // The button is held frame by frame and let go as soon as the launcher leaves Ready.
        // Nothing else ends the loop, so call this only when there are balls to launch.
        while (launcher.State == LauncherStateType.Ready)
            game.RunFrames(1);
        game.Loop.Input.Release();
    }

    /// <summary>Takes every reward of the round, as soon as that is possible, until the next can begin.</summary>
    /// <returns>How many frames that took.</returns>
    public static int FinishRound(SilentGame game, int mostFrames = int.MaxValue)
    {
        var launcher = game.Service<LauncherStateManager>();
        var frames = 0;
        // A launcher that is not busy gives 0 at once. Otherwise the count stops at mostFrames,
        // even if the round is still going on.
        for (; launcher.IsBusy && frames < mostFrames; frames++)
        {
            // Pressed and released around each single frame, so every frame brings a new key press
            // rather than one long hold.
            game.Loop.Input.Press(Key.Escape);
            game.RunFrames(1);
            game.Loop.Input.Release(Key.Escape);
        }

        return frames;
    }

    private static void ShowReward(SilentGame game, PinballRewardType type, int amount, int multiplier, float seconds)
    {
        Open(game);
        // The reward's task is not awaited; the run below moves it on, and its length picks the
        // moment shown.
        game.Do(() => game.Loop.Scene.Popup<PinballRewardPopup>()
            .ShowReward(new() { type = RewardType.Pinball, pinball = new(type, amount) }, multiplier).Forget());
        game.RunSeconds(seconds);
    }

    /// <summary>
    /// Builds a new object on each call, dictionary included, so callers may change it freely.
    /// </summary>
    private static PinballStorage CreateSave() => new()
    {
        currentBall = 86, score = 620, paidScore = 620, collectedEggs = 64, collectedSickles = 30,
        tokenFills = { ["Token_SeedToken"] = 4, ["Token_Tool"] = 2 },
    };
}
