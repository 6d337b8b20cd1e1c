using System.Numerics;

namespace Sproutmere.Engine.Tests;

public class CastTests
{
    [Fact]
    public void PartsHangOnEachOtherAndTurnTheWayTheyWereDrawn()
    {
        // Files have y down and turn clockwise; several of them may tell something about one figure.
        using var cast = new TestCast(
            """{"characters": {"leek": {"muzzle": {"slot": "weapon", "x": 0, "y": -30}, "motions": {"idle": "lean"}}}}""",
            """
            {
              "characters": {"leek": {"height": 200, "parts": [
                {"slot": "shadow", "part": "shared/shadow", "x": 0, "y": 0},
                {"slot": "weapon", "part": "weapon/fork", "x": 10, "y": 0, "rot": 90, "parent": "hand"},
                {"slot": "hand", "part": "shared/hand-glove", "x": 50, "y": -40, "scale": 2}
              ]}},
              "motions": {"lean": {"length": 1, "loop": true, "tracks": {"all": {"y": [[0, -7]], "sx": [[0, 0.5]]}}}}
            }
            """);
        var figure = new SceneObject();
        var rig = figure.Add(new Rig { Character = cast.Find("leek") });
        figure.Transform.Point = new(1000, 500);
        figure.Transform.LocalScale = new(-1, 1); // faces left

        Assert.Equal(new(1000 - 50, 540), rig.PlaceOf("hand").Translation);
        AssertNear(new(1000 - 50 - 20 - 60, 540), rig.Muzzle);

        using var loop = new GameLoop(seed: 1);
        figure.Add<Animator>();
        loop.Open(new("field", () => [figure]));
        loop.Step(0);
        AssertNear(new(1000 - 130 / 2, 547), rig.Muzzle);
        AssertNear(new(1000, 500), rig.PlaceOf("shadow").Translation);
    }

    [Fact]
    public void AllFaultsOfTheFilesAreFoundInOneRun()
    {
        using var cast = new TestCast(
            """
            {
              "parts": {"body/leek": {"size": [10, 10], "pivot": [5, 5]}, "body/lost": {"size": [1, 1], "pivot": [0, 0]}},
              "characters": {
                "leek": {
                  "team": "hero", "height": "tall", "boos": true, "muzzle": {"slot": "gun", "x": 0, "y": 0}, "motions": {"walk": "wlak"},
                  "parts": [
                    {"slot": "body", "part": "body/leek", "x": 0, "y": 0, "parent": "belly"},
                    {"slot": "top", "part": "top/leek", "x": 0, "y": 0, "colour": 1}
                  ]
                }
              },
              "motions": {
                "idle": {"length": 1, "tracks": {"tpo": {"x": [[0, 1]]}, "top": {"z": [[0, 1]], "y": [[0.5, 1], [0.2, 1]]}}},
                "walk": {"length": 0, "mood": "hapy"}, "attack": {"length": 1}, "hurt": {"length": 1, "hits": [2]}, "death": {"length": 1},
                "dance": {"length": 1}
              }
            }
            """,
            """{"characters": {"leek": {"team": "foe"}, "corn": {"team": "heor"}}, "figures": {}}""",
            """{"parts": """);
        File.WriteAllText(Path.Combine(cast.Folder, "art/rig/body/leek.svg"), """<svg viewBox="-5 -5 10 12"/>""");

        var faults = Cast.Check(cast.Folder).Select(fault => $"{fault.File[8..]} {fault.Field}").Order(StringComparer.Ordinal);

        Assert.Equal(
        [
            "0.json characters.leek.boos",
            "0.json characters.leek.height",
            "0.json characters.leek.motions.walk",
            "0.json characters.leek.muzzle",
            "0.json characters.leek.parts[0].parent",
            "0.json characters.leek.parts[1].colour",
            "0.json characters.leek.parts[1].part",
            "0.json motions.attack", // an attack without a hit
            "0.json motions.dance", // nobody plays it
            "0.json motions.death", // a death after which it gets up again
            "0.json motions.hurt", // a hit after its end
            "0.json motions.idle.tracks.top.y[1]",
            "0.json motions.idle.tracks.top.z",
            "0.json motions.idle.tracks.tpo",
            "0.json motions.walk.length",
            "0.json motions.walk.mood",
            "0.json parts.body/leek", // another size than the picture
            "0.json parts.body/lost",
            "1.json characters.corn.team",
            "1.json characters.leek.team", // said twice
            "1.json figures",
            "2.json ", // cut short
        ], faults);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.InRange(Vector2.Distance(expected, actual), 0, 0.01f);
}
