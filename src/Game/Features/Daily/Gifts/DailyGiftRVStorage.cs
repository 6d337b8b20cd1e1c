namespace TobHelper;

/// <summary>Times are UTC, and the zero date for what has not happened.</summary>
public sealed class DailyGiftRVStorage
{
    public DateTime startedAt;

    /// <summary>The player's level when he first saw them, or 0. It decides what the gifts are until they are there again.</summary>
    public int level;

    /// <summary>How many the player has taken for an ad. That is also the index of the next one.</summary>
    [Between(0, DailyGiftsManager.REWARD_COUNT)] public int currentIndex;

    public DateTime freeClaimedAt;
}

partial class Data
{
    [ChangesWithTime] public DailyGiftRVStorage dailyGiftRv = new();
}
