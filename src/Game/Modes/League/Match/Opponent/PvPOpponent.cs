using LevelEditor;

namespace Sproutmere;

/// <summary>
/// The other player. He plays the moves of his set on his own board, with pauses as if he thought, and has to keep the same rules:
/// a move that they don't allow is lost.
/// </summary>
public sealed class PvPOpponent(PvPManager manager, PvPMoveRepository moves, PlaceableSettingsRepository placeables)
{
    private SlotsManager _board;

    /// <summary>What he is going to do.</summary>
    public PvPOpponentMoveSet MoveSet { get; set; } =
        moves.GetOpponentMoveSet(manager.LeagueManager.CurrentLeague, manager.CurrentOpponentProfile.difficulty);

    public void TakeSeat(SlotsManager board)
    {
        _board = board;
        TobLogger.LogAlways(
            $"FOUND OPPONENT'S : League => {manager.LeagueManager.CurrentLeague}, "
            + $"Difficulty => {manager.CurrentOpponentProfile.difficulty}, Moveset => {MoveSet.Name}");
        Play(new SprinklerMove(MoveSet.StartSprinkler, 0));
    }

    /// <param name="round">From 1.</param>
    public async Task PlayRound(int round)
    {
        if (!MoveSet.Rounds.TryGetValue(round, out var plan))
            return;

        foreach (var move in plan.Moves)
        {
            await _board.Seconds(_board.Loop.Random.Range(plan.ShortestPause, plan.LongestPause));
            Play(move);
        }

        TobLogger.LogAlways("Opponent moves finished");
    }

    /// <returns>Whether the rules allowed it.</returns>
    internal bool Play(PvPOpponentMove move) => move switch
    {
        SprinklerMove(var kind, var index) => _board.GetSprinklerSlot(index).TryTake(placeables.GetSprinklerSettingsForData(kind)),
        PlantMove(var hero, var place) => Find(place).TryTake(placeables.GetSoldierSettingsForData(hero, mergeLevel: 0)),
        MergeMove(var from, var to) => TryMove(Find(from), Find(to)),
        _ => throw new ArgumentOutOfRangeException(nameof(move), move, "Unknown move"),
    };

    private static bool TryMove(PlantSlot from, PlantSlot to)
    {
        if (!from.IsOccupied() || !to.TryTake(from.SlottedPlaceable.Settings))
            return false;

        from.Empty();
        return true;
    }

    private PlantSlot Find(SlotPlace place) => _board.GetPlantSlot(place.Ring, place.Index);
}
