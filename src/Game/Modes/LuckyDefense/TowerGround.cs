using Newtonsoft.Json.Linq;

namespace Sproutmere.LuckyDefense;

/// <summary>Where everything stands on the field and on the map, from content/art/tower/tower.json.</summary>
public sealed class TowerGround
{
    /// <summary>Ranges and speeds count in hundreds of units of the picture. World units.</summary>
    public const float Stride = 100 * BoardShape.Scale;

    private const float Corner = 84; // radius of the way round a corner of the road
    private const int StepsPerCorner = 6;
    private const float BossInset = 0.95f; // of the distance from the middle

    private readonly JObject _file = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/tower/tower.json")));

    public TowerGround()
    {
        Road = [.. Field["path"].Select(ToPoint)];
        Slots = [.. Field["slots"].Select(ToPoint)];
        HeroScales = Field["heroScale"].ToObject<float[]>();
        Way = [Road[0], .. Enumerable.Range(1, Road.Count - 2).SelectMany(RoundCorner), Road[^1]];
        BossWay = [.. Way.Select(point => point with { X = BossInset * point.X })];
    }

    /// <summary>The corners of the road, in the order in which enemies pass them. The last one is the first.</summary>
    public IReadOnlyList<Vector2> Road { get; }

    /// <summary>The line on which they walk.</summary>
    public Vector2[] Way { get; }

    /// <summary>Bosses are broad. They keep away from the edges of the screen.</summary>
    public Vector2[] BossWay { get; }

    /// <summary>The point of the way from which on enemies walk to the right.</summary>
    public int TurningPoint => Way.Length - 1 - StepsPerCorner;

    /// <summary>The same for bosses: one corner earlier, so that their weapons never reach over the edge of the screen.</summary>
    public int BossTurningPoint => TurningPoint - StepsPerCorner;

    public IReadOnlyList<Vector2> Slots { get; }

    /// <summary>What the player can touch of a slot.</summary>
    public static Vector2 SlotSize { get; } = new Vector2(230, 170) * BoardShape.Scale;

    /// <summary>By the rank of the hero.</summary>
    public IReadOnlyList<float> HeroScales { get; }
    public float EnemyScale => (float)Field["enemyScale"];
    public float BossScale => (float)Field["bossScale"];

    private JToken Field => _file["battle"];

    /// <summary>A point in the picture of the field, counted from its upper left corner, in the world.</summary>
    public static Vector2 PointAt(float x, float y) => new Vector2(x - Screen.Width / 2, Screen.Height / 2 - y) * BoardShape.Scale;

    /// <summary>What <see cref="SoldierFigure.SetSize"/> wants for a figure of this scale in the picture.</summary>
    public static float SizeOf(float scale) => scale * BoardShape.Scale / BattleField.FigureScale;

    /// <summary>Where the heroes of a slot stand, as seen from its middle.</summary>
    /// <param name="count">How many there are.</param>
    public Vector2 GetHeroPoint(int index, int count)
    {
        var point = Field["heroPoints"][count - 1][index];
        return new Vector2((float)point[0], -(float)point[1]) * BoardShape.Scale;
    }

    /// <summary>What stands beside the road.</summary>
    public IEnumerable<SceneObject> GetProps(string world) =>
        from prop in _file["props"][world]
        let place = PointAt((float)prop[1], (float)prop[2])
        select new Sprite { Picture = Art.Get($"board/{prop[0]}") }.Put(place.X, place.Y, (float)prop[3] * BoardShape.Scale).Object;

    /// <summary>A part of the map by its name, such as "badge", from its lower left corner.</summary>
    public Vector2 GetMapPoint(string piece, string part)
    {
        var point = _file["map"]["levels"][piece][part];
        return new((float)point[0], (float)point[1]);
    }

    private IEnumerable<Vector2> RoundCorner(int corner)
    {
        const float radius = Corner * BoardShape.Scale;
        var (point, before, after) = (Road[corner], Vector2.Normalize(Road[corner - 1] - Road[corner]), Vector2.Normalize(Road[corner + 1] - Road[corner]));
        var middle = point + (before + after) * radius;
        for (var i = 0; i < StepsPerCorner; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2 / (StepsPerCorner - 1));
            yield return middle - after * radius * cos - before * radius * sin;
        }
    }

    private static Vector2 ToPoint(JToken point) => PointAt((float)point[0], (float)point[1]);
}
