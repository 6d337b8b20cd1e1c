namespace TobHelper;

/// <summary>How far the player has come on a pass, and what he has taken of it.</summary>
public sealed class BattlePassStorage
{
    public int currentXp;

    /// <summary>Indices of steps whose rewards were taken.</summary>
    public List<int> claimedFreeLevels = [];
    public List<int> claimedPremiumLevels = [];
    public List<int> claimedUltimateLevels = [];

    public bool isPremiumPurchased;
    public bool isUltimatePurchased;
    public bool completionBonusClaimed;

    /// <summary>Universal time. The zero date until somebody has looked at the pass.</summary>
    public DateTime cycleStartDate;

    internal void Begin(DateTime now, bool keepsTickets)
    {
        currentXp = 0;
        claimedFreeLevels.Clear();
        claimedPremiumLevels.Clear();
        claimedUltimateLevels.Clear();
        isPremiumPurchased &= keepsTickets;
        isUltimatePurchased &= keepsTickets;
        completionBonusClaimed = false;
        cycleStartDate = now;
    }

    internal List<int> GetClaimedLevels(PassTrack track) => track switch
    {
        PassTrack.Premium => claimedPremiumLevels,
        PassTrack.Ultimate => claimedUltimateLevels,
        _ => claimedFreeLevels,
    };

    internal bool Has(PassTrack track) => track switch
    {
        PassTrack.Premium => isPremiumPurchased,
        PassTrack.Ultimate => isUltimatePurchased,
        _ => true,
    };
}

partial class Data
{
    [ChangesWithTime] public BattlePassStorage battlePass = new();
    [ChangesWithTime] public BattlePassStorage pvpPass = new();
}
