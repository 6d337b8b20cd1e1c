using LevelEditor;

namespace Sproutmere;

/// <summary>How an opponent builds his farm, round by round: a row of "data/league-moves.csv".</summary>
public sealed record PvPOpponentMoveSet
{
    private const int MostRounds = 5; // of a match
    private const int MostSprinklersInSlot = 2;

    /// <summary>What reports call it.</summary>
    [RowKey] public string Name { get; init; } = "";

    public PvPLeagueType League { get; init; }
    public DifficultyType Difficulty { get; init; }

    /// <summary>Stands in the first slot when the match begins.</summary>
    public SprinklerType StartSprinkler { get; init; }

    /// <summary>How much more health and attack his heroes have: 0.1 is a tenth.</summary>
    public float OpponentStatAddFactor { get; init; }

    /// <summary>By their numbers, from 1.</summary>
    public IReadOnlyDictionary<int, PvPOpponentRound> Rounds { get; init; } = new Dictionary<int, PvPOpponentRound>();

    private IEnumerable<PvPOpponentMove> Moves => Rounds.OrderBy(round => round.Key).SelectMany(round => round.Value.Moves);

    /// <summary>The heroes that he plants, in the order in which they first appear.</summary>
    public IEnumerable<SoldierType> GetDeckSoldiers() => Moves.OfType<PlantMove>().Select(move => move.Hero).Distinct();

    /// <param name="draftTime">Seconds that the player has in each round.</param>
    internal IEnumerable<string> FindFaults(float draftTime, PlaceableSettingsRepository placeables)
    {
        if (Enumerable.Range(1, MostRounds).Any(round => !Rounds.ContainsKey(round)))
            yield return $"It needs {MostRounds} rounds.";

        var board = new PvPMoveTrial(placeables);
        foreach (var (number, round) in Rounds.OrderBy(round => round.Key))
        {
            if (round.Moves.Count(move => move is not MergeMove) > PvPDraft.PresentationsPerRound)
                yield return $"Round {number}: the player has only {PvPDraft.PresentationsPerRound} cards.";
            foreach (var (index, move) in round.Moves.Index())
            {
                if (!board.Play(move))
                    yield return $"Round {number}, move {index + 1}: it plants no hero, begins without a plant, or ends where another one stands.";
            }

            foreach (var place in round.Moves.SelectMany(move => move.Places).Where(place => place.Ring > RingType.Middle || place.Index >= BoardShape.Sectors))
                yield return $"Round {number}: there is no slot {place}, only I0 to I{BoardShape.Sectors - 1} and M0 to M{BoardShape.Sectors - 1}.";
            if (round.LongestPause * round.Moves.Count is var seconds && seconds > draftTime)
                yield return $"Round {number}: its pauses can take {seconds:0.#} seconds. Keep them below {draftTime}, or the player waits.";
        }

        var sprinklers = Moves.OfType<SprinklerMove>().Prepend(new(StartSprinkler, 0)).GroupBy(move => move.Index);
        foreach (var slot in sprinklers)
        {
            if (slot.Key is < 0 or >= SlotsManager.SprinklerSlotsInDuel)
                yield return $"There is no slot {slot.Key} for sprinklers.";
            if (slot.Count() > MostSprinklersInSlot)
                yield return $"Slot {slot.Key} has room for {MostSprinklersInSlot} sprinklers.";
            if (slot.Select(move => move.Kind).Distinct().Count() > 1)
                yield return $"Slot {slot.Key} takes only sprinklers of one kind.";
        }
    }
}

/// <param name="ShortestPause">Seconds before each move.</param>
/// <param name="LongestPause">The same.</param>
public sealed record PvPOpponentRound(float ShortestPause, float LongestPause, IReadOnlyList<PvPOpponentMove> Moves)
{
    /// <summary>"2.2-4.5: Corn I3; Fast:0; I3>M4".</summary>
    public static PvPOpponentRound Parse(string text)
    {
        var (pause, moves) = text.SplitIn(' ');
        var (shortest, longest) = pause.TrimEnd(':').SplitIn('-');
        return new(ShortForm.Amount(shortest), ShortForm.Amount(longest), [.. moves.Split(';', StringSplitOptions.TrimEntries).Select(PvPOpponentMove.Parse)]);
    }
}

/// <summary>Something that the opponent does on his board.</summary>
public abstract record PvPOpponentMove
{
    /// <summary>The slots for plants that it is about.</summary>
    internal virtual IEnumerable<SlotPlace> Places => [];

    /// <summary>"Corn I3" plants, "Fast:0" adds a sprinkler to a slot, "I3>M4" takes a plant to another one.</summary>
    internal static PvPOpponentMove Parse(string text)
    {
        if (text.SplitIn(':') is (var sprinkler, { Length: > 0 } slot))
            return new SprinklerMove(Written.Kind<SprinklerType>(sprinkler), ShortForm.Number(slot));
        if (text.SplitIn('>') is (var from, { Length: > 0 } to))
            return new MergeMove(SlotPlace.Parse(from), SlotPlace.Parse(to));

        var (hero, place) = text.SplitIn(' ');
        return new PlantMove(Written.Kind<SoldierType>(hero), SlotPlace.Parse(place));
    }
}

/// <summary>On an equal plant it merges with that.</summary>
internal sealed record PlantMove(SoldierType Hero, SlotPlace Place) : PvPOpponentMove
{
    internal override IEnumerable<SlotPlace> Places => [Place];
}

internal sealed record SprinklerMove(SprinklerType Kind, int Index) : PvPOpponentMove;

internal sealed record MergeMove(SlotPlace From, SlotPlace To) : PvPOpponentMove
{
    internal override IEnumerable<SlotPlace> Places => [From, To];
}
