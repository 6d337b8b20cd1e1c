namespace Sproutmere;

/// <summary>The move sets of all opponents.</summary>
public sealed class PvPMoveRepository(Randomness random)
{
    private const string MoveFile = "league-moves.csv";

    private readonly Dictionary<(PvPLeagueType, DifficultyType), int> _lastPickedIndex = [];

    // Read when somebody asks for an opponent, because most starts of the game don't need them.
    private ILookup<(PvPLeagueType League, DifficultyType Difficulty), PvPOpponentMoveSet> _moveSets;

    public IEnumerable<PvPOpponentMoveSet> MoveSets => Read().SelectMany(sets => sets);

    /// <summary>Another set than the last time. A league without any for this difficulty lends those of the nearest one.</summary>
    public PvPOpponentMoveSet GetOpponentMoveSet(PvPLeagueType league, DifficultyType difficulty)
    {
        var sets = Read().MinBy(sets => (sets.Key.League != league, Math.Abs(sets.Key.Difficulty - difficulty))).ToArray();
        var last = _lastPickedIndex.GetValueOrDefault((league, difficulty));
        var next = (last + random.Range(1, sets.Length)) % sets.Length;
        _lastPickedIndex[(league, difficulty)] = next;
        return sets[next];
    }

    internal static IEnumerable<ContentFault> FindFaults()
    {
        var (draftTime, placeables) = (PvPRepository.Read().draftTime, new PlaceableSettingsRepository(new(), new()));
        foreach (var set in Table.Read<PvPOpponentMoveSet>(MoveFile))
        {
            foreach (var fault in set.FindFaults(draftTime, placeables))
                yield return new($"data/{MoveFile}", set.Name, fault);
        }
    }

    private ILookup<(PvPLeagueType League, DifficultyType Difficulty), PvPOpponentMoveSet> Read() =>
        _moveSets ??= Table.Read<PvPOpponentMoveSet>(MoveFile).ToLookup(set => (set.League, set.Difficulty));
}
