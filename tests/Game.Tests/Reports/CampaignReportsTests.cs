using Newtonsoft.Json.Linq;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CampaignReportsTests : IDisposable
{
    private const int Level = 10;

    private readonly TestGame _game = new(data => data.energyStorage.mainEnergy.currentEnergy = 30);

    public CampaignReportsTests() => _game.Reach(Level);

    private StageController Stage => (StageController)_game.Service<StageManager>().ActiveStage;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AWonBattleIsReportedWithEachOfItsWaves()
    {
        var player = new ScriptedPlayer(_game);
        player.PlayTo(1);
        player.PrepareWave();
        player.Wait(1);
        _game.Do(Stage.ForceFinishLevel);
        var settings = Stage.Settings;

        var log = ReadLog();
        Assert.Equal(
            ["level_started", "mission_started", "mission_completed", "mission_started", "level_completed", "level_first_completion"],
            log.Select(report => report.Name));
        Assert.Equal(["10_w1", "10_w1", "10_w2"], log.Where(report => report.Name.StartsWith("mission")).Select(report => (string)report["mission_id"]));

        var wave = log[1];
        Assert.Equal((1, "regular", 0), ((int)wave["wave_index"], (string)wave["wave_type"], (int)wave["ease_loss_count"]));
        Assert.Equal(settings.waves[0].spawns.Sum(spawn => spawn.enemies.Count), wave["unit_composition"].Count());
        Assert.True((float)log[2]["duration"] > 1);
        Assert.NotEmpty(log[2]["units_on_field"]);
        Assert.Equal(wave["unit_composition"].Count(), ((JObject)log[2]["enemy_counts"]).PropertyValues().Sum(count => (int)count));

        var end = log[4];
        Assert.Equal(("Win", 1, "1_Base_3_Ring"), ((string)end["status"], (int)end["attempt_number"], (string)end["area_type"]));
        Assert.Equal(2, end["damage_sprinklers"].Count());
        Assert.InRange((float)end["percent_enemy_hp_remaining"], 0.01f, 0.99f);
        Assert.Equal(settings.waves.Count, end["wave_scales"].Count());
        Assert.NotEmpty(end["loadout"]["equipped"]);
    }

    /// <summary>What was cleared stays so, and the wave that is being prepared is the lost one.</summary>
    [Fact]
    public void AttemptsAreCountedUntilTheWin()
    {
        new ScriptedPlayer(_game).PlayTo(1);
        _game.Do(() => _game.Signals.Fire(new StageEndedSignal(false, -1, "Quit"))); // as the settings do
        _game.Do(_game.Service<GameManager>().ClearSavedGame);
        for (var battle = 0; battle < 2; battle++)
        {
            new ScriptedPlayer(_game).Start();
            _game.Do(Stage.ForceFinishLevel);
        }

        var log = ReadLog();
        Assert.Equal([("Quit", 0.0, "10_w2")], log.Where(report => report.Name == "mission_failed").Select(report =>
            ((string)log.Single(end => end.Name == "level_failed")["reason"], (double)report["duration"], (string)report["mission_id"])));
        Assert.Equal([1, 2, 1], log.Where(report => report["attempt_number"] != null).Select(report => (int)report["attempt_number"]));
    }

    /// <summary>What the publisher was told of levels and waves.</summary>
    private Report[] ReadLog()
    {
        _game.Close();
        return [.. File.ReadLines(Path.Combine(_game.Loop.Folders.Data, "events.jsonl")).Select(JObject.Parse)
            .Where(line => (string)line["target"] == "PelicoNest")
            .Select(line => new Report((string)line["name"], line["value"]))
            .Where(report => report.Name.StartsWith("level") || report.Name.StartsWith("mission"))];
    }

    private sealed record Report(string Name, JToken Fields)
    {
        public JToken this[string field] => Fields[field];
    }
}
