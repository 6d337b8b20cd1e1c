namespace Sproutmere;

/// <summary>
/// All that designers wrote about heroes, sprinklers, enemies and levels. It is read when someone first asks, and never changes.
/// </summary>
public sealed class GameData
{
    private static readonly Lazy<GameData> Shared = new(() => new());

    private GameData()
    {
        Placeables = new(Soldiers, Sprinklers);
        Chapters = new(Enemies, Placeables);
        Skins = new(Soldiers);
    }

    /// <summary>Any thread may ask.</summary>
    public static GameData OfTheGame => Shared.Value;

    public SoldierRepository Soldiers { get; } = new();
    public SprinklerRepository Sprinklers { get; } = new();
    public EnemyRepository Enemies { get; } = new();
    public PlaceableSettingsRepository Placeables { get; }
    public ChapterRepository Chapters { get; }
    public SkinVariantSettings Skins { get; }
}
