using LevelEditor;

namespace Sproutmere;

/// <summary>The level that a designer works on. It lies here while he tries it, and until the game ends.</summary>
internal sealed class LevelDesk(LevelTables tables)
{
    private readonly Stack<LevelDraft> _before = new();

    /// <summary>Something is different. Also called when another level lies here.</summary>
    public event Action Changed;

    public LevelDraft Draft { get => field ??= tables.Levels[0]; private set; }

    public int LevelCount => tables.Levels.Count;

    public bool IsSaved => tables.Levels.ElementAtOrDefault(Draft.Level.Level - 1) == Draft;

    public bool CanUndo => _before.Count > 0;

    /// <summary>Its own world, or that of its chapter.</summary>
    public string World => Draft.Level.World ?? GameTables.OfTheGame.Chapters.GetChapter(Draft.Level.Chapter - 1).World;

    public LevelLayout Layout => Draft.Level.ToLayout(World);

    /// <param name="number">From 1.</param>
    public void Open(int number)
    {
        _before.Clear();
        Show(tables.Levels[Math.Clamp(number, 1, LevelCount) - 1]);
    }

    /// <summary>Begins a level with an empty field. Waves and strength are those of the level that lay here, as a start.</summary>
    public void BeginNew()
    {
        var number = LevelCount + 1;
        var level = Draft.Level with
        {
            Level = number, Chapter = 0, World = World, Farms = [new(RingType.Middle, Vector2.Zero)], Sprinklers = [new(0, false, SprinklerType.Basic, 1)],
            Soils = [], Blockers = [], PrePlants = [], Gifts = [],
        };
        _before.Clear();
        Show(new(level, [.. Draft.Waves.Select(wave => wave with { Level = number })]));
    }

    public void Change(LevelRow level) => Change(Draft with { Level = level });

    public void Change(LevelDraft draft)
    {
        _before.Push(Draft);
        Show(draft);
    }

    public void Undo()
    {
        if (_before.TryPop(out var before))
            Show(before);
    }

    /// <returns>What is still wrong with the campaign, or null.</returns>
    public string Save()
    {
        try
        {
            tables.Save(Draft);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return $"The tables can't be written: {exception.Message}";
        }

        Changed?.Invoke();
        return ContentCheck.Run(CampaignCheck.FindFaults).Select(fault => $"{fault}").FirstOrDefault();
    }

    /// <summary>The level as battles know it.</summary>
    public LevelData ToLevel()
    {
        var game = GameTables.OfTheGame;
        return new(Layout, Draft.Level.ToStage(game.Chapters.Settings, Draft.Waves, game.Enemies, game.Placeables));
    }

    private void Show(LevelDraft draft)
    {
        Draft = draft;
        Changed?.Invoke();
    }
}
