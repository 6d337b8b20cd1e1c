namespace TobHelper;

/// <summary>A rewarded ad was watched. Not fired for skip-its.</summary>
/// <param name="unitId">One of <see cref="RewardedAdUnits"/>.</param>
/// <param name="from">Where in the game it was asked for.</param>
public readonly record struct RewardedAdCompletedSignal(bool isSuccess, string unitId, string from);
