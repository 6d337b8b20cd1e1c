namespace Sproutmere.LuckyRoll;

/// <summary>
/// Plays a round as soon as the die is thrown: its face, the way of the pawn and all that they bring are saved together, before the
/// player sees anything of it. What is shown afterwards only tells it, so the game may be closed at any moment.
/// </summary>
public sealed class BoardMatchController(
    BoardController board, TileManager tiles, TreasuryManager treasury, DiceManager dice, DiceProgress progress, IStorage storage,
    SignalBus signalBus, Randomness random) : IInitializable
{
    private const int Faces = 6;

    public void Initialize() => dice.SetInitialDices();

    public bool HasDice(DiceType type) => dice.GetDiceAmount(type) > 0;

    /// <param name="face">What a golden die shall show; 0 for any.</param>
    /// <returns>Null if the player has no such die.</returns>
    public BoardRound PlayRound(DiceType type, int face = 0)
    {
        if (!HasDice(type))
            return null;

        dice.ChangeDiceAmount(-1, type, ResourceInfo.Sink(ResourceSink.LuckyRoll, $"Button_{type}"));
        if (face == 0)
            face = Roll();
        var start = board.CurrentTileIndex;
        var route = board.GetNextTiles(face);
        var round = new BoardRound(
            face, start, route,
            // First, so that what the last tile gives stays in the treasury.
            route.Any(tile => tiles.GetData(tile).type == TileType.Multiplier) ? treasury.QueueRewardsForMovementEnd() : [],
            treasury.TryStoreRewardFromTile(route[^1]),
            progress.CountRoll());
        signalBus.Fire(new DiceRolledSignal(type, face));
        storage.SaveNow();
        return round;
    }

    // The first roll of all brings something, or the player would wonder what it is good for.
    private int Roll() => random.Pick(Enumerable.Range(1, Faces)
        .Where(face => !board.IsNew || tiles.GetData(board.FindTarget(face)).type == TileType.Reward).ToArray());
}

/// <summary>What has happened in a round, for those who show it.</summary>
/// <param name="Route">The tiles on which the pawn steps.</param>
/// <param name="Released">What left the treasury at the first multiplier tile on the way.</param>
/// <param name="Prize">What the last tile has put into the treasury; null for nothing.</param>
/// <param name="Milestones">Those that the roll has reached, with their dice.</param>
public sealed record BoardRound(
    int Face, int Start, IReadOnlyList<int> Route, List<PendingReward> Released, RewardData? Prize,
    List<(int Milestone, PendingReward Dice)> Milestones);
