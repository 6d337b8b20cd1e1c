namespace Sproutmere;

/// <summary>After which battle an offer shows itself. Levels are those of the player.</summary>
public sealed record ShopBundleOfferTriggerSettings
{
    public ShopBundleOfferTriggerType type { get; init; }

    /// <summary>For the first three types.</summary>
    public int triggerLevel { get; init; }

    /// <summary>The others look only at levels from here</summary>
    public int rangeStartLevel { get; init; }

    /// <summary>up to here.</summary>
    public int rangeEndLevel { get; init; } = int.MaxValue;

    /// <summary>Lets a first loss that never comes end with the range.</summary>
    public bool fallbackOnRangeEnd { get; init; }

    /// <summary>How many losses or wins in a row.</summary>
    [AtLeast(1)] public int requiredCount { get; init; } = 1;

    /// <summary>Whether the battle that has just ended lets the offer come.</summary>
    /// <param name="state">Remembers the battles before.</param>
    internal bool IsMet(bool win, int level, ShopBundleOfferTriggerState state)
    {
        var isInRange = level >= rangeStartLevel && level <= rangeEndLevel;
        return type switch
        {
            ShopBundleOfferTriggerType.LevelSuccess => win && level == triggerLevel,
            ShopBundleOfferTriggerType.LevelFail => !win && level == triggerLevel,
            ShopBundleOfferTriggerType.LevelEnd => level == triggerLevel,
            ShopBundleOfferTriggerType.FirstFailInRange =>
                isInRange && !state.rangeEventOccurred && (IsFirst(!win) || fallbackOnRangeEnd && level == rangeEndLevel),
            ShopBundleOfferTriggerType.FirstSuccessInRange => isInRange && !state.rangeEventOccurred && IsFirst(win),
            ShopBundleOfferTriggerType.ConsecutiveFails => IsLastInRow(isInRange && !win),
            ShopBundleOfferTriggerType.ConsecutiveSuccesses => IsLastInRow(isInRange && win),
            _ => false,
        };

        bool IsFirst(bool hasOccurred) => state.rangeEventOccurred = hasOccurred;

        bool IsLastInRow(bool continues)
        {
            state.consecutiveCount = continues ? state.consecutiveCount + 1 : 0;
            if (state.consecutiveCount < requiredCount)
                return false;

            state.consecutiveCount = 0;
            return true;
        }
    }
}

public enum ShopBundleOfferTriggerType
{
    None = 0,
    LevelSuccess = 1,
    LevelFail = 2,
    LevelEnd = 3,
    FirstFailInRange = 4,
    FirstSuccessInRange = 5,
    ConsecutiveFails = 6,
    ConsecutiveSuccesses = 7,
}
