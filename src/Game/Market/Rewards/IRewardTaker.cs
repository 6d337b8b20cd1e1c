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

/// <summary>One that knows what is in a closed pack, which can then be given without opening it.</summary>
public interface IRewardDrawer : IRewardTaker
{
    /// <returns>What is in it; the reward itself if there is nothing to draw.</returns>
    List<RewardData> Draw(RewardData reward);
}

/// <summary>Shows a kind of reward on a card of its own. Others get a cell.</summary>
public interface IRewardCard
{
    RewardType Kind { get; }

    /// <param name="count">How often it is among the rewards: equal ones share a card.</param>
    /// <returns>The card, and what fills it once it stands in its place.</returns>
    (SceneObject View, Action Fill) Create(RewardData reward, int count);
}
