namespace Sproutmere.LuckyRoll;

/// <summary>The dice board in the saved game. Days are local midnights.</summary>
public sealed class LuckyRollStorage : IOlderUnlock
{
    // Only games of older versions have them; the unlocking of features reads them once.
    public bool isActivated;
    public bool isActivationPopupPending;

    /// <summary>The pawn went straight on when it left the direction tile last, so next time it goes up.</summary>
    public bool isFirstDirectionPassCompleted;

    /// <summary>Where the pawn stands; -1 before the first visit.</summary>
    public int currentTileIndex = -1;

    public DiceStorage diceStorage = new();
    public TreasuryStorage treasuryStorage = new();

    /// <summary>The first day of the present week. With the next one, the following two begin anew.</summary>
    public DateOnly rewardResetStartedAt;

    public DiceProgressRewardStorage diceRewardStorage = new();
    public LuckyRollShopStorage luckyRollShopStorage = new();

    FeatureUnlockSave IOlderUnlock.Unlock => new()
    {
        feature = GameFeature.LuckyRoll,
        isUnlocked = isActivated,
        isRecentlyUnlocked = isActivationPopupPending,
        isPopupPending = isActivationPopupPending,
    };
}

public sealed class DiceStorage
{
    /// <summary>The player has got his first dice.</summary>
    public bool isInitialized;

    /// <summary>The day of the latest free dice.</summary>
    public DateOnly lastGift;

    public int normalAmount;
    public int goldenAmount;
}

/// <summary>The rolls of the week.</summary>
public sealed class DiceProgressRewardStorage
{
    public int diceProgressCount;

    /// <summary>The last milestone whose dice the player has; -1 for none.</summary>
    public int diceRewardClaimedIndex = -1;
}

public sealed class LuckyRollShopStorage
{
    /// <summary>How often something was bought this week.</summary>
    public Dictionary<ShopItemType, int> purchases = [];
}

public sealed class TreasuryStorage
{
    /// <summary>As designers write them: "SeedToken=30". One entry a kind, in the order in which they came.</summary>
    public List<SavedReward> treasuryRewards = [];
}
