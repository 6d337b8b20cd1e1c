using System.CommandLine;
using Sproutmere.LuckyDefense;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Compares what defeats, victories and repetitions pay in all modes. Nobody should lose on purpose.</summary>
internal static class RewardsCommand
{
    private const int FirstTowerLevel = 30; // of the player; from there on he climbs a level of the tower with every other one

    public static Command Create()
    {
        var levels = new Option<int[]>("--level")
        {
            Description = "Levels of the player.", DefaultValueFactory = _ => [20, 45, 70], AllowMultipleArgumentsPerToken = true,
        };
        var command = new Command("rewards", "Show what defeat, blitz and victory of each mode pay for a point of energy.") { levels };
        command.SetAction(result => Run(result.GetValue(levels)));
        return command;
    }

    private static int Run(int[] levels)
    {
        var isUpsideDown = false;
        Console.WriteLine($"{"level",-7}{"mode",-19}{"end",-10}{"energy",6}{"tokens",9}{"tools",8}{"gems",8}{"packs",8}");
        foreach (var level in levels)
        {
            using var game = new SilentGame();
            game.Reach(level);
            foreach (var mode in game.Ask(() => FindEnds(game).ToArray()))
            {
                var before = 0f;
                foreach (var (end, rewards) in mode.Ends)
                {
                    var tokens = Sum(rewards, CurrencyType.SeedToken);
                    var packs = rewards.Where(reward => reward.type == RewardType.Chest).Sum(reward => reward.GetAmount());
                    var isWorse = tokens < before;
                    Console.WriteLine($"{level,-7}{mode.Name,-19}{end,-10}{mode.Energy,6}{tokens / mode.Energy,9:0.0}{Sum(rewards, CurrencyType.Tool) / mode.Energy,8:0.0}"
                        + $"{Sum(rewards, CurrencyType.Gem) / mode.Energy,8:0.0}{(float)packs / mode.Energy,8:0.0}{(isWorse ? "  worse than the line above" : "")}");
                    (before, isUpsideDown) = (tokens, isUpsideDown | isWorse);
                }
            }
        }

        return isUpsideDown ? 1 : 0;
    }

    private static float Sum(IEnumerable<RewardData> rewards, CurrencyType type) =>
        rewards.Where(reward => reward.type == RewardType.Currency && reward.currency.currency.type == type).Sum(reward => reward.GetAmount());

    /// <summary>The ends of each mode, the worst first. A defeat is one in the last wave.</summary>
    private static IEnumerable<(string Name, int Energy, (string, IReadOnlyList<RewardData>)[] Ends)> FindEnds(SilentGame game)
    {
        var (rewards, rules, level) = (game.Service<RewardManager>(), game.Service<SideModeConfigService>(), game.Service<ChapterManager>().EndlessLevelIndex);
        var stage = game.Service<ChapterManager>().GetCurrentLevelData().stageSettings;
        var last = stage.waves[^1];
        RewardData[] earned =
        [
            rewards.Grow(RewardData.Of(CurrencyType.SeedToken, last.rewardToken)),
            rewards.Grow(RewardData.Of(CurrencyType.Tool, last.rewardTool)),
        ];
        var consolation = stage.packRewards.Where(pack => pack.level < stage.waves.Count - 1).Select(pack => pack.reward).TakeLast(1);
        yield return ($"{GameMode.Default}", EnergySettings.Read().Main.EnergyToPlay,
            [("defeat", [.. earned, .. consolation]), ("victory", [.. earned, stage.packRewards[^1].reward])]);

        foreach (var mode in game.Service<GameModeManager>().Modules.OfType<StagedGameMode>().Where(mode => mode.IsUnlocked))
        {
            var next = Enumerable.Range(0, mode.StageCount).Last(index => mode.GetPlayerLevel(index) <= level);
            for (var index = 0; index < next; index++)
                mode.SetCompleted(index);
            IReadOnlyList<RewardData> defeat = mode is EndlessManager
                ? rewards.Grow(game.Service<EndlessStageRepository>().Stages[next].failRewards)
                : [];
            (string, IReadOnlyList<RewardData>)[] blitz = next > 0 ? [("blitz", mode.GetStage(next - 1).PreviewRewards)] : [];
            yield return ($"{mode.Mode}", mode.Settings.EnergyCost,
                [("defeat", defeat), .. blitz, ("victory", mode.GetStage(next).PreviewRewards)]);
        }

        if (level >= rules.Get(GameMode.PvP).UnlockLevel)
        {
            var league = PvPRepository.Read().leagues.Last(league => league.type == PvPLeagueType.Bronze || MatchPlayer.PlayerLevels[league.type] <= level);
            yield return ($"{GameMode.PvP}", rules.Get(GameMode.PvP).EnergyCost,
                [("defeat", [rewards.Grow(RewardData.Of(CurrencyType.SeedToken, league.seedTokenAtLose))]),
                    ("victory", [rewards.Grow(RewardData.Of(CurrencyType.SeedToken, league.seedTokenAtWin))])]);
        }

        if (level >= rules.Get(GameMode.LuckyDefense).UnlockLevel)
        {
            var levels = LevelRepository.Read();
            var tower = levels.Levels[Math.Min((level - FirstTowerLevel) / 2, levels.Levels.Count - 1)];
            RewardData[] waves = [.. Enumerable.Range(1, tower.Waves.Count).Select(wave => rewards.Grow(levels.GetReward(tower, wave)))];
            yield return ($"{GameMode.LuckyDefense}", rules.Get(GameMode.LuckyDefense).EnergyCost,
                [("defeat", waves[..^1]), ("victory", [.. waves, rewards.Grow(tower.MainMenuReward)])]);
        }
    }
}
