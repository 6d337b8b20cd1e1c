namespace Sproutmere.LuckyRoll;

/// <summary>Knows where the pawn stands, and which way it goes.</summary>
public sealed class BoardController(LuckyRollSettings settings, LuckyRollMap map, IStorage storage)
{
    private const float Tolerance = 0.01f; // units by which a tile above another one may stand beside it

    // Each direction tile with the tile above it. Between them in the order of the road lies the way straight on. One with nothing above
    // is as good as any other tile.
    private readonly (int Place, int Above)[] _directions =
    [
        .. from place in FindDirections(settings)
           let above = FindTileAbove(map.Tiles, place)
           where above != null
           select (place, above.Value),
    ];

    /// <summary>Where the pawn stands. It begins on the first tile.</summary>
    public int CurrentTileIndex
    {
        get => Saved.currentTileIndex >= 0 && Saved.currentTileIndex < map.Tiles.Count ? Saved.currentTileIndex : 0;
        private set => Saved.currentTileIndex = value;
    }

    /// <summary>The pawn has never moved.</summary>
    public bool IsNew => Saved.currentTileIndex < 0;

    /// <summary>Whether the pawn goes up when it leaves a direction tile, and not straight on.</summary>
    public bool GoesUpNext => Saved.isFirstDirectionPassCompleted;

    private LuckyRollStorage Saved => storage.Data.luckyRoll;

    /// <summary>Direction tiles that lead nowhere but straight on.</summary>
    public static IEnumerable<int> FindBlindDirections(LuckyRollSettings settings, LuckyRollMap map) =>
        FindDirections(settings).Where(place => place < map.Tiles.Count && FindTileAbove(map.Tiles, place) == null);

    /// <summary>Moves the pawn so many steps.</summary>
    /// <returns>The tiles on which it steps, in their order.</returns>
    public IReadOnlyList<int> GetNextTiles(int amount)
    {
        var route = new int[amount];
        for (var i = 0; i < amount; i++)
        {
            (CurrentTileIndex, Saved.isFirstDirectionPassCompleted) = Step((CurrentTileIndex, GoesUpNext));
            route[i] = CurrentTileIndex;
        }

        return route;
    }

    /// <summary>Where so many steps would lead.</summary>
    public int FindTarget(int amount) =>
        Enumerable.Range(0, amount).Aggregate((Tile: CurrentTileIndex, GoesUpNext), (place, _) => Step(place)).Tile;

    private (int Tile, bool GoesUpNext) Step((int Tile, bool GoesUpNext) from)
    {
        var (current, goesUp) = from;
        foreach (var (place, above) in _directions)
        {
            if (current == place)
                return (goesUp ? above : Follow(current), !goesUp);

            if (current == above - 1 && FindTileAbove(map.Tiles, current) is { } meeting)
                return (meeting, goesUp); // where the way straight on meets the other one
        }

        return (Follow(current), goesUp);
    }

    private int Follow(int current) => (current + 1) % map.Tiles.Count;

    private static IEnumerable<int> FindDirections(LuckyRollSettings settings) =>
        from tile in settings.Tiles.Index() where tile.Item.type == TileType.Direction select tile.Index;

    private static int? FindTileAbove(IReadOnlyList<Vector2> tiles, int below) => Enumerable.Range(0, tiles.Count)
        .Where(tile => MathF.Abs(tiles[tile].X - tiles[below].X) <= Tolerance && tiles[tile].Y < tiles[below].Y - Tolerance)
        .Select(tile => (int?)tile)
        .MaxBy(tile => tiles[tile.Value].Y);
}
