namespace TobHelper;

public sealed class DailyRewardsStorage
{
    /// <summary>Whose reward is next, from 1. After the last day it is one more, until the calendar begins anew.</summary>
    public int currentDay = 1;

    /// <summary>When the player took the last reward, in UTC.</summary>
    public DateTime claimedAt;
}

partial class Data
{
    [ChangesWithTime] public DailyRewardsStorage dailyRewards = new();
}
