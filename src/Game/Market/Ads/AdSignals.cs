namespace TobHelper;

/// <summary>The player has earned what a rewarded ad gives, or has left it too early.</summary>
/// <param name="unitId">One of <see cref="RewardedAdUnits"/>.</param>
/// <param name="from">Where in the game it was asked for.</param>
/// <param name="isSkipped">A skip-it took the place of the ad.</param>
public readonly record struct RewardedAdCompletedSignal(bool isSuccess, string unitId, string from, bool isSkipped = false);

/// <summary>An ad has filled the screen, or the player was told that there are ads now.</summary>
public readonly record struct AdCameUpSignal;
