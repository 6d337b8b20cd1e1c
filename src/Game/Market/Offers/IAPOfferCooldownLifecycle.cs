namespace Sproutmere;

/// <summary>The one rule for offers that are shown for some time, rest for some time, and then come back.</summary>
public static class IAPOfferCooldownLifecycle
{
    /// <summary>All times are of one clock. The zero date stands for what is not known yet.</summary>
    /// <param name="cooldownUntilUtc">The end of the present rest. Once it is known, it decides alone.</param>
    public static IAPOfferCooldownLifecycleResult Evaluate(
        DateTime activeStartUtc, DateTime cooldownUntilUtc, float durationHours, float cooldownHours, DateTime nowUtc)
    {
        var activeEnd = (activeStartUtc == default ? nowUtc : activeStartUtc).AddHours(Math.Max(0, durationHours));
        var isResting = cooldownUntilUtc != default;
        var cooldownEnd = isResting ? cooldownUntilUtc : activeEnd.AddHours(Math.Max(0, cooldownHours));
        var state = isResting
            ? nowUtc < cooldownUntilUtc ? IAPOfferCooldownLifecycleState.Cooldown : IAPOfferCooldownLifecycleState.CooldownComplete
            : nowUtc < activeEnd ? IAPOfferCooldownLifecycleState.Active : IAPOfferCooldownLifecycleState.Expired;
        return new(state, activeEnd, cooldownEnd);
    }
}

public enum IAPOfferCooldownLifecycleState
{
    Active = 0,

    /// <summary>Its time is over, and the end of its rest has to be noted.</summary>
    Expired = 1,
    Cooldown = 2,
    CooldownComplete = 3,
}

public readonly record struct IAPOfferCooldownLifecycleResult(
    IAPOfferCooldownLifecycleState State, DateTime ActiveEndUtc, DateTime CooldownEndUtc);
