namespace Sproutmere;

/// <summary>
/// Gives something to the player. The <see cref="IRewardTaker"/> of this kind adds it within the call. Only <see cref="RewardManager"/>
/// fires it: it knows what was promised and not yet given.
/// </summary>
public readonly record struct RewardClaimedSignal(RewardData reward, ResourceInfo resourceInfo);
