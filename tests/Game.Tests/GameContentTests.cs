using System.Globalization;
using Sproutmere.Engine;
using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public sealed class GameContentTests
{
    // What a file holds, what a designer could write in its place, and the field that the check then has to name.
    private static readonly (string File, string Text, string Slip, string Field)[] Slips =
    [
        ("data/artifacts.csv", "MoveSpeed,Heroes", "MoveSpeed,Base", "lonely-welly"),
        ("data/artifacts.json", ", \"upgrades\": [\"300+1\", \"600+1\", \"1050+1\", \"1600+2\"]", "", "Mythical"),
        ("data/artifacts.json", ", \"cost\": {\"type\": \"ArtifactKey\", \"amount\": 9}", "", "PullBatchOptions"),
        ("data/bundles.json", "\"T1_Pack_Rare_Set\": 1 }", "\"T1_Pack_Rare_Set\": 1, \"ArtifactKey\": 5 }", "StarterPack"),
        ("data/chain-offers.json", "{ \"T1_Pack_Common_Set\": 1 }", "{}", "ChainOffers.barRewards[0]"),
        ("data/garden.json", "\"Third\", \"rarity\": \"Rare\"", "\"Second\", \"rarity\": \"Rare\"", "Vases, Second"),
        ("data/league-moves.csv", "2.2-4.5: ", "2.2-4.5: I0>I1; ", "BronzeEasy"),
        ("data/lucky-defense.json", "\"Summoning\": {", "\"Summoning\": { \"Rates\": [{ \"Rarities\": [\"Common\"], \"Base\": 1.4 }],", "Summoning.Rates"),
        ("data/lucky-roll.json", "\"Dice.Default\": 20", "\"Gem\": 20", "InitialDice"),
        ("data/lucky-roll.json", "\"Dice.Default\": 6", "\"Gem\": 6", "Milestones"),
        ("data/mastery.json", "\"MoveSpeed\"], \"percent\": 10", "\"Attack\"], \"percent\": 10", "Mandrake, level 4"),
        ("data/missions.json", "\"Daily\": {", "\"MissionCountForPooledSets\": 1, \"Daily\": {", "Daily.Pool"),
        ("data/packs.json", """
            "economyGroups": [
                {},
                { "seed": 1.25, "tool": 1.25 },
                { "seed": 1.25, "tool": 1.25, "card": 1.25 }
              ]
            """, "\"economyGroups\": []", "economyGroups"),
        ("data/packs.json", "\"tool\": 6,", "\"tool\": 6, \"rewards\": [{ \"reward\": { \"T1_Pack_Common_Set\": 1 } }],", "Common, rewards"),
        ("data/enemies.csv", "4.2,0.63,,,,1,", "4.2,0.63,,,,,", "Granedier, Stats.AreaOfEffect"),
        ("data/enemies.csv", "EngineSound", "MeleeHitParticle", "FarmerTruck, MeleeHitParticle"),
        ("data/rune-chests.json", "\"Rare\": 72", "\"Rare\": 71", "Golden"),
        ("data/rune-chests.json", "\"batchSize\": 10, ", "", "Normal"),
        ("data/slot-tutorials.json", "\"targetLevel\": 7", "\"targetLevel\": 5", "level 5"),
        ("data/sprinklers.csv", "10.5,6,,0.8,", "10.5,6,,,", "Clockwork, Stats.HealingDone"),
        ("data/timed-offers.json", "26, \"offerDurationHours\": 48", "26", "MiniMidiMaxi.offerDurationHours"),
        ("data/timed-offers.json", "OneOrAllAll", "None", "OneOrAll.allProduct"),
        ("data/timed-offers.json", "\"product\": \"MiniMidiMaxi1\", ", "", "MiniMidiMaxi.packs"),
    ];

    [Fact]
    public void AllContentIsSound()
    {
        Assert.Empty(GameContent.Check().Concat(UnusedTexts.Find()));
        using var game = new TestGame();
        Assert.Empty(game.Ask(() => GameContent.Check(game.Service<GameModeManager>(), game.Service<MissionTrackers>()).ToList()));
    }

    [Fact]
    public void AllContentIsSoundOnArabicComputersToo()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("ar"); // puts a sign of its own before negative numbers
        Assert.Empty(GameContent.Check());
    }

    [Fact]
    public void ALevelThatStandsInTwoFilesIsNamed()
    {
        const string File = "data/features.csv";
        ContentCheck.Draft(File, System.IO.File.ReadAllText(Path.Combine(AppFolders.Content, File)).Replace("PvP,,", "PvP,9,"));
        using var game = new TestGame();
        var faults = game.Ask(() => GameContent.Check(game.Service<GameModeManager>(), game.Service<MissionTrackers>()).ToList());
        Assert.Equal("PvP, unlockAtLevel", faults.Single().Field);
    }

    [Fact]
    public void SlipsThatCanBeReadAreNamed()
    {
        Assert.Empty(GameContent.Check()); // some of it is read once for all tests: not from a draft, then
        foreach (var file in Slips.GroupBy(slip => slip.File))
            ContentCheck.Draft(file.Key, file.Aggregate(File.ReadAllText(Path.Combine(AppFolders.Content, file.Key)), Write));

        var faults = GameContent.Check();
        Assert.All(Slips, slip => Assert.Contains(faults, fault => fault.File == slip.File && fault.Field.Contains(slip.Field)));

        static string Write(string text, (string File, string Text, string Slip, string Field) slip)
        {
            var place = text.IndexOf(slip.Text, StringComparison.Ordinal);
            Assert.True(place >= 0, $"{slip.File} has no {slip.Text}");
            return text[..place] + slip.Slip + text[(place + slip.Text.Length)..];
        }
    }
}
