namespace Sproutmere;

/// <summary>
/// A service that adds rewards of some kinds to what the player has, as soon as it hears <see cref="RewardClaimedSignal"/>.
/// To take a kind, name it in <see cref="Takes"/>; binding the service is enough. Rewards of kinds that nobody takes stay promised,
/// and are given when the game has somebody who does. Currencies are taken already, all of them.
/// </summary>
public interface IRewardTaker
{
    IReadOnlyList<RewardType> Takes { get; }

    /// <summary>Ends when the player has seen all that the service shows for its rewards, such as the opening of a pack.</summary>
    Task Showing => Task.CompletedTask;
}
