namespace TobHelper;

/// <summary>Where the whole game asks for ads.</summary>
public sealed class Advertisement
{
    /// <summary>Earns the player something: for a skip-it at once, otherwise after an ad.</summary>
    /// <param name="unitId">One of <see cref="RewardedAdUnits"/>.</param>
    /// <param name="from">Where in the game it is asked for.</param>
    /// <param name="onRewardedResult">Runs exactly once, and says why when nothing was earned.</param>
    public void ShowRewarded(string unitId, string from, Action<bool, string> onRewardedResult) =>
        onRewardedResult?.Invoke(false, "Advertisement is not initialized yet");
}
