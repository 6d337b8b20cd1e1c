namespace Sproutmere;

/// <summary>Lets rewards fly from where they are shown to their counters.</summary>
internal static class CurrencyFlights
{
    private const float SecondsToSeeCount = 0.5f;

    /// <summary>Gives currencies that have a counter in this scene, each when its first coin lands there.</summary>
    /// <returns>Ends when the player has seen it. The other rewards are left to the caller.</returns>
    public static async Task FlyToCounters(
        this Component owner, RewardManager rewardManager, IEnumerable<(RewardCell Cell, PendingReward Promise)> rewards)
    {
        var flights = new List<CoinParticleController>();
        foreach (var (cell, promise) in rewards)
        {
            var reward = RewardData.FromText(promise.reward);
            if (reward.type != RewardType.Currency || CurrencyLabel.Find(owner.Scene, reward.currency.currency.type) is not { } counter)
                continue;

            var flight = Ui.CoinFlight(rewardManager.GetIcon(reward), counter.Attractor);
            owner.With(flight);
            flights.Add(flight);

            // Gems are few and precious: they burst out together.
            if (reward.currency.currency.type == CurrencyType.Gem)
                flight.PlayWithoutCurve(cell.Object, reward.GetAmount(), Grant);
            else
                flight.Play(cell.Object, reward.GetAmount(), Grant);

            void Grant()
            {
                rewardManager.Grant(promise);
                if (cell.Exists())
                    cell.State = RewardState.Claimed;
            }
        }

        if (flights.Count == 0)
            return;

        await owner.Loop.Waits.While(() => flights.Exists(flight => flight.IsAlive), owner);
        await owner.UnscaledSeconds(SecondsToSeeCount);
        foreach (var flight in flights)
            flight.Object.Destroy();
    }
}
