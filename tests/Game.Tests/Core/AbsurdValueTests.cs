using System.Globalization;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Garden;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>
/// Every number and date of a grown farm becomes absurd, one after the other. The menu and the scenes of the modes open all the same, without
/// an error, and the rest of the farm stays as it is. As that takes long, only some of the values are tried, unless the variable names others.
/// </summary>
public sealed class AbsurdValueTests
{
    // "1" tries all, "10" every tenth, "10/3" every tenth from the third on, "missions" those of the missions.
    private const string ChoiceVariable = "SPROUTMERE_ABSURD_VALUES";

    // What follows from another value, and from no fault.
    private static readonly (string Cause, string Effect)[] Consequences =
    [
        ("", "rewards.pending"), ("", "shop.dailyOffer"), ("", "shop.offerManager.menuOffers"), // what is owed, and what fits the farm
        ("chapters", "shop"), ("chapters", "dailyGiftRv.level"), // so do offers and gifts
        ("chapters", "featureUnlock"), ("chapters", "gameModes"), ("chapters", "luckyRoll"), // farther on, more is open
        ("featureUnlock", "farm.afk"), // animals begin to work when the player gets to know them
        ("missions", "battlePass.currentXp"),
        ("pinball", "currency"), ("pinball", "runeChests"), ("pinball", "luckyRoll.diceStorage"), // milestones pay
    ];

    private static SceneTemplate[] ModeScenes =>
    [
        GardenScene.Entry.Template(),
        .. ((Scenes[])
        [
            Scenes.LuckyRollScene, Scenes.LuckyDefenseMainMenuScene, Scenes.PinballScene, Scenes.PinballConveyorScene,
            Scenes.EndlessGameScene, Scenes.PvPScene,
        ]).Select(SceneList.Template),
    ];

    /// <param name="isInBattle">Whether the values are those of a battle that the player has left. Then he comes back to it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OneStopsNothing(bool isInBattle)
    {
        var farm = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedGames", "next.json"));
        var values = GrownFarm.Parse(farm).Descendants().OfType<JValue>().Where(value => Top(value.Path) == "levelProgress" == isInBattle);
        var cases = Choose(values.SelectMany(AbsurdValues)).ToArray();
        var sound = Play(farm, isInBattle);
        sound.IntersectWith(GrownFarm.ReadValues(farm)); // what a game adds may differ: much of it is drawn by lot
        var faults = cases.AsParallel().Select(wrong =>
        {
            var damaged = GrownFarm.Parse(farm);
            damaged.SelectToken(wrong.Path).Replace(wrong.Value);
            try
            {
                var troubles = new List<Exception>();
                var now = Play($"{damaged}", isInBattle, troubles);
                var changed = sound.Except(now).Where(value => !Explains(Top(wrong.Path), value)).ToArray();
                return changed.Length == 0 && troubles.Count == 0
                    ? null
                    : $"{wrong}: {string.Join(", ", changed.Take(3).Select(value => $"{value} -> {Find(now, value)}"))} {troubles.FirstOrDefault()}";
            }
            catch (Exception fault)
            {
                return $"{wrong}: {fault.GetType().Name} {fault.Message}";
            }
        }).Where(fault => fault != null).ToArray();
        Assert.True(faults.Length == 0, $"{faults.Length} of {cases.Length}:\n{string.Join("\n", faults)}");
    }

    private static IEnumerable<(string Path, JValue Value)> Choose(IEnumerable<(string Path, JValue Value)> cases)
    {
        var choice = (Environment.GetEnvironmentVariable(ChoiceVariable) ?? "211").Split('/');
        if (!int.TryParse(choice[0], out var share))
            return cases.Where(wrong => wrong.Path.StartsWith(choice[0], StringComparison.Ordinal));

        var first = choice.Length > 1 ? int.Parse(choice[1], CultureInfo.InvariantCulture) % share : 0;
        return cases.Where((_, index) => index % share == first);
    }

    private static IEnumerable<(string Path, JValue Value)> AbsurdValues(JValue value) => value switch
    {
        { Type: JTokenType.Integer } => new[] { 0, -1, 99, int.MaxValue }.Select(number => (value.Path, new JValue(number))),
        { Value: string text } when text.Length >= 10 && DateTime.TryParse(text, CultureInfo.InvariantCulture, out _) && text[4] == '-' =>
            new[] { "0001-01-01", "9999-12-31" }.Select(day => (value.Path, new JValue(day + text[10..]))),
        _ => [],
    };

    /// <returns>What is left of the farm.</returns>
    private static HashSet<string> Play(string savedGame, bool isInBattle, List<Exception> troubles = null)
    {
        using var game = new SilentGame(data =>
        {
            data.localization.language = LocalizationLanguage.en; // it holds for the whole program
            GameLoop.Current.FaultHandler = fault => troubles?.Add(fault); // as for players
        }, savedGame);
        game.OpenMenu();
        Assert.Equal($"{Scenes.MainMenu}", game.Loop.Scene.Name);
        game.Do(game.Service<PvPManager>().StartMatchmaking);
        foreach (var scene in isInBattle ? [GameScene.Entry.Template()] : ModeScenes)
        {
            game.Open(scene);
            game.RunFrames(10);
        }

        return [.. GrownFarm.ReadValues(game.Close())];
    }

    // What stands there now.
    private static string Find(HashSet<string> values, string old)
    {
        var place = old[..(old.IndexOf(": ", StringComparison.Ordinal) + 2)];
        return values.FirstOrDefault(value => value.StartsWith(place, StringComparison.Ordinal))?[place.Length..] ?? "nothing";
    }

    private static bool Explains(string cause, string changed) =>
        Consequences.Append((Cause: cause, Effect: cause)).Any(known =>
            cause.StartsWith(known.Cause, StringComparison.Ordinal) && changed.StartsWith(known.Effect, StringComparison.Ordinal));

    // What belongs together may change together.
    private static string Top(string path) => path.Split('.')[0];
}
