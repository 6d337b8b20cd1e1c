using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class BoardShowcase : Showcase
{
    private const string Plants =
        "Carrot5=O6;Tomato2=M6;Corn2=O7;Broccoli3=M7;Carrot3=I7 M5 I3;Garlic2=I5;Broccoli1=O4;Mushroom4=M4;Tomato=I1;Corn1=M2;Tomato3=O2;Garlic10=O1";

    private const string Blockers = "Standard3=O0;Surprise2=O3;Frozen2=M1;Golden3=M3";
    private const string Soils = "Upgrade2=M0;Water=O5;Dry=I4";

    public override IEnumerable<ScreenState> States =>
    [
        State<BoardSample>(game => Open(game)),
        State<BoardSample>("fight", game => Open(game).Fight(1.9f)),
        State<BoardSample>("heroes", game => BoardSample.Open(game, Plants, "Standard3=O0;Frozen2=M1", sprinkler: "Basic:3").Fight(8.4f)),
        State<BoardSample>("after-an-attack", game =>
        {
            var board = Open(game);
            board.Fight(1.9f);
            game.Do(() =>
            {
                foreach (var (number, plant) in board.Board.Plants.Index().ToArray())
                    plant.HealthTarget.ForceDamage(25 * (number % 4));
                board.Board.BaseController.HealthTarget.ForceDamage(600);
            });
        }),
        State<BoardSample>("plant-in-hand", game => Open(game).Drag("I3", "M5")),
        State<BoardSample>("sprinkler-in-hand", game =>
            Open(game).Drag(game.Service<PlaceableSettingsRepository>().GetSprinklerSettingsForData(SprinklerType.Basic), "I6")),
        State<BoardSample>("sprinkler-refused", game =>
        {
            Open(game).Drag(game.Service<PlaceableSettingsRepository>().GetSprinklerSettingsForData(SprinklerType.Fast), "I6");
            game.Loop.Input.Release();
            game.RunSeconds(0.4f);
        }),
        State<BoardSample>("merge", game =>
        {
            var board = Open(game);
            board.Drag("I3", "M5");
            game.Loop.Input.Release();
            game.RunSeconds(0.1f);
        }),
        .. from world in (string[])["orchard", "kitchen", "graveyard", "supermarket", "japan", "forest", "alien", "insect", "snow"]
           select State<BoardSample>(world, game => BoardSample.Open(game, Plants, "Lock2=O0;GoldMine3=M3;Frozen1=M1;Frozen3=O3", Soils, "Wine:3", world)),
        .. from type in (SprinklerType[])[SprinklerType.Fast, SprinklerType.Bladed, SprinklerType.Punch, SprinklerType.Clockwork, SprinklerType.Divine, SprinklerType.Electric]
           select State<BoardSample>($"{type}".ToLowerInvariant(), game => BoardSample.Open(game, "Leek=I1 M3 O6", sprinkler: $"{type}:3").Fight(2)),
    ];

    private static BoardSample Open(SilentGame game) => BoardSample.Open(game, Plants, Blockers, Soils);
}
