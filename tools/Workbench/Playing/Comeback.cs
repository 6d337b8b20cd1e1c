using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// A player who closes the game in the middle of a battle and continues it at the next start. Whatever is then different from the
/// moment in which the wave could be prepared is a fault.
/// </summary>
public static class Comeback
{
    private const float LongestWave = 40; // seconds after which the player leaves at the latest

    /// <summary>Plays a battle with a break in any wave.</summary>
    public static PlayReport Play(int level, int seed, PlayStyle style = PlayStyle.Sensible)
    {
        using var game = new SilentGame(seed: seed);
        game.Reach(level);
        var waves = game.Service<ChapterManager>().GetCurrentLevelData().stageSettings.waves.Count;
        var quitWave = new Randomness(seed).Range(0, waves);
        var player = new ScriptedPlayer(game, style);
        if (!player.PlayTo(quitWave))
            return player.Report;

        var before = Look(game);
        FightForAWhile(game, player);
        if (player.IsOver)
            return player.Report;

        using var next = new SilentGame(savedGame: game.Close(), seed: seed);
        var comeback = new ScriptedPlayer(next, style);
        comeback.Start();
        var after = Look(next);
        comeback.Report.quitWave = quitWave;
        comeback.Report.differences = [.. before.Keys.Union(after.Keys)
            .Where(key => !Equals(before.GetValueOrDefault(key), after.GetValueOrDefault(key)))
            .Select(key => $"{key}: {before.GetValueOrDefault(key)} -> {after.GetValueOrDefault(key)}")];
        return comeback.PlayOn();
    }

    // Some leave while they place, some in the fight, some right after it.
    private static void FightForAWhile(SilentGame game, ScriptedPlayer player)
    {
        var cleared = player.Report.wavesCleared;
        var seconds = game.Loop.Random.Range(-LongestWave / 4, LongestWave);
        if (seconds < 0)
            player.PlaceOffer();
        else
            player.PrepareWave();
        for (; seconds > 0 && player.Report.wavesCleared == cleared && !player.IsOver; seconds--)
            player.Wait(1);
    }

    /// <summary>All that the player owns in the battle.</summary>
    internal static Dictionary<string, object> Look(SilentGame game)
    {
        var stage = game.Service<StageManager>().ActiveStage;
        var (exp, perks) = (game.Service<ExpManager>(), game.Service<PerkSceneManager>());
        var seen = new Dictionary<string, object>
        {
            ["wave"] = stage.WaveIndex,
            ["coins"] = game.Service<CurrencyManager>().Get(CurrencyType.Coin),
            ["free rerolls"] = game.Service<RerollController>().FreeCount,
            ["run level"] = exp.CurrentLevel,
            ["experience"] = exp.CurrentExp,
            ["perks"] = string.Join(' ', perks.AppliedPerks.Keys.Order()),
            ["working perks"] = string.Join(' ', perks.GetActivePerksForSaving().Keys.Order()),
            ["offered perks"] = string.Join(' ', perks.SuggestedPerks),
            ["cards"] = string.Join(' ', Enumerable.Range(0, PlaceableSelectionPopup.CardCount)
                .Select(card => game.Loop.Scene.Find<PlaceableSelectionPopup>().GetView(card).Settings.path)),
            ["revives"] = game.Service<ReviveController>().UseCount,
        };
        foreach (var (farm, board) in stage.SlotsManagers.Index())
        {
            seen[$"health of farm {farm}"] = stage.Bases[farm].HealthTarget.CurrentHealth;
            foreach (var slot in board.Slots)
                seen[$"{farm}.{slot.Id}"] = Describe(slot);
        }

        return seen;
    }

    private static string Describe(Slot slot)
    {
        var thing = slot.SlottedPlaceable.Exists() && slot.SlottedPlaceable.Settings is var settings
            ? $"{settings.path} {settings.mergeLevel}"
            : "empty";
        return slot switch
        {
            SprinklerSlot sprinkler => $"{thing}, pipes {sprinkler.PipeCount}",
            PlantSlot plant when plant.IsBlocked() => $"{thing}, {plant.Blocker.BlockerType} {plant.Blocker.Level}",
            _ => thing,
        } + (slot.TakesDrops ? "" : ", closed");
    }
}
