using Sproutmere.Engine;
using Sproutmere.LuckyDefense;
using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;
using TobHelper;
using LevelManager = Sproutmere.LuckyDefense.LevelManager;

namespace Sproutmere.Workbench;

/// <summary>An ad doubles what a battle has brought.</summary>
internal sealed class DoubledRewards(GameMode mode) : Deal
{
    public override GameMode Mode => mode;

    public override void Enter(SilentGame game)
    {
        game.Reach(mode, stage: 2);
        var player = new ScriptedPlayer(game) { SkipsLoading = true };
        player.Start(mode, stage: 2);
        player.PlayWhile(() => game.Service<StageManager>().ActiveStage is EndlessMatchController { IsFighting: false });
        game.Do(game.Service<StageManager>().ActiveStage.ForceFinishLevel);
        game.RunSeconds(10);
    }

    public override void Pay(SilentGame game) => game.Click(
        game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<SideResultPanel>()).First(panel => panel.IsActive).Object.Find<RewardedAdButton>());
}

/// <summary>A battle that is paid with energy and brings what the map gives.</summary>
internal sealed class TowerBattle : Deal
{
    public override GameMode Mode => GameMode.LuckyDefense;

    public override void Enter(SilentGame game)
    {
        var player = new TowerPlayer(game);
        player.Enter(level: 1 + game.Loop.Random.Range(0, 3));
        var start = game.Loop.Time.Seconds;
        player.PlayWhile(() => game.Loop.Time.Seconds - start < 30);
    }

    public override void Pay(SilentGame game) => game.Do(() => game.Service<LevelManager>().CompleteLevel(LuckyDefenseLevelResult.Success));

    public override void Take(SilentGame game)
    {
        game.Do(() => SceneLoader.LoadAsync(Scenes.LuckyDefenseMainMenuScene));
        game.RunFrames(2);
        game.SkipLoading();
        for (var second = 0; second < 20; second++)
        {
            game.RunSeconds(1);
            if (game.GetFront() != null)
                game.Leave();
        }
    }
}

/// <summary>Balls that roll may come back, if they have brought nothing.</summary>
internal sealed class PinballVolley : Deal
{
    public override GameMode Mode => GameMode.Pinball;

    public override void Enter(SilentGame game) => PinballShowcase.Open(game);

    public override void Pay(SilentGame game) => PinballShowcase.LaunchVolley(game);

    public override void Take(SilentGame game) => PinballShowcase.FinishRound(game);

    public override void Return(SilentGame game)
    {
        game.Open(PinballScene.Entry.Template());
        game.RunSeconds(2);
        Take(game);
    }

    public override Dictionary<string, string> Look(SilentGame game)
    {
        var (seen, pinball) = (base.Look(game), game.Data.pinball);
        (seen["balls"], seen["wheat"], seen["eggs"], seen["sickles"]) =
            ($"{pinball.currentBall}", $"{pinball.score}", $"{pinball.collectedEggs}", $"{pinball.collectedSickles}");
        seen["targets"] = string.Join(' ', pinball.tokenFills.OrderBy(fill => fill.Key).Select(fill => $"{fill.Key}={fill.Value}"));
        return seen;
    }

    public override string FindFault(Dictionary<string, string> before, Dictionary<string, string> after, Dictionary<string, string> found)
    {
        var isPaid = found["balls"] != before["balls"]; // some balls win others
        return isPaid != IsSame(found, before) ? null : isPaid ? "Balls are gone for nothing." : $"For nothing: {Compare(before, found)}";
    }
}

/// <summary>The daily run of the second board.</summary>
internal sealed class ConveyorRun : Deal
{
    public override GameMode Mode => GameMode.Pinball;

    public override void Enter(SilentGame game) => PinballShowcase.OpenConveyor(game, balls: 8);

    public override void Pay(SilentGame game)
    {
        game.Loop.Input.Press(Key.Space);
        game.RunSeconds(2.5f);
        game.Loop.Input.Release(Key.Space);
    }

    public override void Take(SilentGame game) => game.RunSeconds(20);

    public override void Return(SilentGame game)
    {
        game.Open(PinballScene.Conveyor.Template());
        Take(game);
    }

    public override Dictionary<string, string> Look(SilentGame game)
    {
        var (seen, run) = (base.Look(game), game.Data.pinball.pcStorage);
        (seen["balls"], seen["wave"], seen["landed"]) = ($"{run.balls}", $"{run.waveIndex}", string.Join(' ', run.landed));
        return seen;
    }

    public override string FindFault(Dictionary<string, string> before, Dictionary<string, string> after, Dictionary<string, string> found) =>
        int.Parse(found["balls"]) < int.Parse(before["balls"]) != IsSame(found, before) ? null : $"Balls or rewards are missing: {Compare(before, found)}";
}

/// <summary>Where the pawn stops is decided when the die is thrown.</summary>
internal sealed class DiceRoll : Deal
{
    private const float LongestRound = 12; // seconds

    public override GameMode Mode => GameMode.LuckyRoll;

    public override void Enter(SilentGame game)
    {
        game.Data.luckyRoll = new()
        {
            currentTileIndex = 3, diceStorage = new() { isInitialized = true, normalAmount = 12, goldenAmount = 2 }, rewardResetStartedAt = game.Loop.Clock.Today,
        };
        Open(game);
    }

    public override void Pay(SilentGame game) => game.Click(
        game.Find<DiceGameContentView>().Object.FindAll<DiceButton>().Find(button => button.Type == DiceType.Default));

    public override void Take(SilentGame game)
    {
        game.RunSeconds(LongestRound);
        while (game.GetFront() != null)
        {
            game.Leave();
            game.RunSeconds(1);
        }
    }

    public override void Return(SilentGame game)
    {
        Open(game);
        Take(game);
    }

    public override Dictionary<string, string> Look(SilentGame game)
    {
        var (seen, roll) = (base.Look(game), game.Data.luckyRoll);
        (seen["dice"], seen["golden dice"], seen["tile"]) = ($"{roll.diceStorage.normalAmount}", $"{roll.diceStorage.goldenAmount}", $"{roll.currentTileIndex}");
        (seen["rolls"], seen["treasury"]) = ($"{roll.diceRewardStorage.diceProgressCount}", string.Join(' ', roll.treasuryStorage.treasuryRewards));
        return seen;
    }

    private static void Open(SilentGame game)
    {
        game.Open(SceneList.Template(Scenes.LuckyRollScene));
        game.RunSeconds(1.5f);
    }
}
