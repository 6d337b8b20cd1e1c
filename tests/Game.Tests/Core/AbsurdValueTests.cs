using System.Globalization;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Garden;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>
/// Every number and date of a grown farm becomes absurd, one after the other. The menu and the scenes of the modes open all the same, and
/// the rest of the farm stays as it is. As that takes long, only some of the values are tried, unless the variable names another share.
/// </summary>
public sealed class AbsurdValueTests
{
    private const string ShareVariable = "SPROUTMERE_ABSURD_VALUES"; // "1" tries all, "10" every tenth, "10/3" every tenth from the third on

    private static readonly string[] Consequences = ["rewards.pending", "shop.dailyOffer", "shop.offerManager.menuOffers"]; // what is owed, and what fits the farm

    private static SceneTemplate[] ModeScenes =>
    [
        GardenScene.Entry.Template(),
        .. ((Scenes[])
        [
            Scenes.LuckyRollScene, Scenes.LuckyDefenseMainMenuScene, Scenes.PinballScene, Scenes.PinballConveyorScene,
            Scenes.EndlessGameScene, Scenes.PvPScene,
        ]).Select(SceneList.Template),
    ];

    [Fact]
    public void OneShutsAtMostItsOwnPlace()
    {
        var parts = (Environment.GetEnvironmentVariable(ShareVariable) ?? "211").Split('/');
        var (share, first) = (int.Parse(parts[0], CultureInfo.InvariantCulture), parts.Length < 2 ? 0 : int.Parse(parts[1], CultureInfo.InvariantCulture));
        var farm = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedGames", "next.json"));
        var cases = GrownFarm.Parse(farm).Descendants().OfType<JValue>().SelectMany(AbsurdValues).Where((_, index) => index % share == first % share).ToArray();
        var sound = Play(farm);
        sound.IntersectWith(GrownFarm.ReadValues(farm)); // what a game adds may differ: much of it is drawn by lot
        var faults = cases.AsParallel().Select(wrong =>
        {
            var damaged = GrownFarm.Parse(farm);
            damaged.SelectToken(wrong.Path).Replace(wrong.Value);
            try
            {
                var changed = sound.Except(Play($"{damaged}")).Where(value => !value.StartsWith(Top(wrong.Path), StringComparison.Ordinal)).ToArray();
                return changed.Length == 0 ? null : $"{wrong}: {string.Join(", ", changed.Take(3))}";
            }
            catch (Exception fault)
            {
                return $"{wrong}: {fault.GetType().Name} {fault.Message}";
            }
        }).Where(fault => fault != null).ToArray();
        Assert.True(faults.Length == 0, $"{faults.Length} of {cases.Length}:\n{string.Join("\n", faults)}");
    }

    private static IEnumerable<(string Path, JValue Value)> AbsurdValues(JValue value) => value switch
    {
        { Type: JTokenType.Integer } => new[] { 0, -1, 99, int.MaxValue }.Select(number => (value.Path, new JValue(number))),
        { Value: string text } when text.Length >= 10 && DateTime.TryParse(text, CultureInfo.InvariantCulture, out _) && text[4] == '-' =>
            new[] { "0001-01-01", "9999-12-31" }.Select(day => (value.Path, new JValue(day + text[10..]))),
        _ => [],
    };

    /// <returns>What is left of the farm, but for what follows from other values.</returns>
    private static HashSet<string> Play(string savedGame)
    {
        using var game = new SilentGame(data =>
        {
            data.localization.language = LocalizationLanguage.en; // it holds for the whole program
            GameLoop.Current.FaultHandler = _ => { }; // as for players
        }, savedGame);
        game.OpenMenu();
        Assert.Equal($"{Scenes.MainMenu}", game.Loop.Scene.Name);
        game.Do(game.Service<PvPManager>().StartMatchmaking);
        foreach (var scene in ModeScenes)
        {
            game.Open(scene);
            game.RunFrames(10);
        }

        return [.. GrownFarm.ReadValues(game.Close()).Where(value => !Consequences.Any(value.StartsWith))];
    }

    // What belongs together may change together.
    private static string Top(string path) => path.Split('.')[0];
}
