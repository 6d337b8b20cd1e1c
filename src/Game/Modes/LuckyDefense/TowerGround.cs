namespace Sproutmere.LuckyDefense;

/// <summary>Where everything stands on the field and on the map, from "ground" in content/art/tower/tower.json.</summary>
public sealed class TowerGround
{
    /// <summary>Ranges and speeds count in hundreds of units of the picture. World units.</summary>
    public const float Stride = 100 * BoardShape.Scale;

    private const float Corner = 84; // radius of the way round a corner of the road
    private const int StepsPerCorner = 6;
    private const float BossInset = 0.95f; // of the distance from the middle

    private readonly Drawing _drawing = Drawing.Read();

    public TowerGround()
    {
        Road = [.. _drawing.Path.Select(ToPoint)];
        Slots = [.. _drawing.Slots.Select(ToPoint)];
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
    public IReadOnlyList<float> HeroScales => _drawing.HeroScales;
    public float EnemyScale => _drawing.EnemyScale;
    public float BossScale => _drawing.BossScale;

    /// <summary>A point in the picture of the field, counted from its upper left corner, in the world.</summary>
    public static Vector2 PointAt(float x, float y) => new Vector2(x - Screen.Width / 2, Screen.Height / 2 - y) * BoardShape.Scale;

    /// <summary>What <see cref="SoldierFigure.SetSize"/> wants for a figure of this scale in the picture.</summary>
    public static float SizeOf(float scale) => scale * BoardShape.Scale / BattleField.FigureScale;

    /// <summary>Where the heroes of a slot stand, as seen from its middle.</summary>
    /// <param name="count">How many there are.</param>
    public Vector2 GetHeroPoint(int index, int count)
    {
        var point = _drawing.HeroPoints[count - 1][index];
        return new Vector2(point.X, -point.Y) * BoardShape.Scale;
    }

    /// <summary>What stands beside the road.</summary>
    public IEnumerable<SceneObject> GetProps(string world) =>
        from prop in _drawing.Props[world]
        let place = PointAt(prop.X, prop.Y)
        select new Sprite { Picture = Art.Get($"board/{prop.Picture}") }.Put(place.X, place.Y, prop.Scale * BoardShape.Scale).Object;

    /// <summary>A part of the map by its name, such as "badge", from its lower left corner.</summary>
    public Vector2 GetMapPoint(string piece, string part) => _drawing.Map[piece][part];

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

    private static Vector2 ToPoint(Vector2 point) => PointAt(point.X, point.Y);

    // Points of the picture, but for those of the heroes: they count from the middle of their slot.
    private sealed record Drawing
    {
        public IReadOnlyList<Vector2> Path { get; init; } = [];
        public IReadOnlyList<Vector2> Slots { get; init; } = [];
        public IReadOnlyList<IReadOnlyList<Vector2>> HeroPoints { get; init; } = [];
        [Between(0.1, 1)] public IReadOnlyList<float> HeroScales { get; init; } = [];
        [Between(0.1, 1)] public float EnemyScale { get; init; } = 0.4f;
        [Between(0.1, 1)] public float BossScale { get; init; } = 0.4f;
        public IReadOnlyDictionary<string, IReadOnlyList<Prop>> Props { get; init; } = new Dictionary<string, IReadOnlyList<Prop>>();
        public IReadOnlyDictionary<string, Dictionary<string, Vector2>> Map { get; init; } = new Dictionary<string, Dictionary<string, Vector2>>();

        public static Drawing Read() => Settings.ReadArt<Drawing>("tower/tower.json", "ground");
    }
}
