namespace Sproutmere;

/// <summary>
/// Everything that designers wrote about heroes, sprinklers, enemies and levels. It is read on first use and never changes.
/// </summary>
public sealed class GameTables
{
    private static readonly Lazy<GameTables> Shared = new(() => new());

    private GameTables()
    {
        // In parallel, because the start of the game waits for them.
        IReadOnlyList<LevelRow> levels = [];
        IReadOnlyList<WaveRow> waves = [];
        Parallel.Invoke(
            () => Soldiers = new(),
            () => Sprinklers = new(),
            () => Enemies = new(),
            () => levels = Table.Read<LevelRow>("levels.csv"),
            () => waves = Table.Read<WaveRow>("waves.csv"));

        Placeables = new(Soldiers, Sprinklers);
        Chapters = new(levels, waves, Enemies, Placeables);
        Skins = new(Soldiers);
    }

    /// <summary>Can be called on any thread.</summary>
    public static GameTables OfTheGame => Shared.Value;

    public SoldierRepository Soldiers { get; private set; }
    public SprinklerRepository Sprinklers { get; private set; }
    public EnemyRepository Enemies { get; private set; }
    public PlaceableSettingsRepository Placeables { get; }
    public ChapterRepository Chapters { get; }
    public SkinVariantSettings Skins { get; }
}
