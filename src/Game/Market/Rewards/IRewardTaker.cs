namespace Sproutmere;

/// <summary>
/// A service that adds rewards of some kinds to what the player has, as soon as it hears <see cref="RewardClaimedSignal"/>.
/// To take a kind, name it in <see cref="Takes"/>; binding the service is enough. Rewards of kinds that nobody takes stay promised,
/// and are given when the game has somebody who does. Currencies are taken already, all of them.
/// </summary>
public interface IRewardTaker
{
    IReadOnlyList<RewardType> Takes { get; }

    /// <summary>Whether the player gains anything from it: not from more of what he has without end.</summary>
    bool CanUse(RewardData reward) => true;
}

/// <summary>One that shows what it took, such as the cards of a pack. One opening never covers another.</summary>
public interface IRewardOpener : IRewardTaker
{
    /// <summary>Ends when the player has seen everything.</summary>
    Task Showing { get; }
}
