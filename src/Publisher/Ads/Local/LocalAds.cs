using Pelico.Sdk.MediationMax;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Loads ads of one kind.</summary>
internal abstract class LocalAds(LocalAdNetwork network) : IMaxAds
{
    private readonly Dictionary<string, double> _bids = [];

    public event Action<string, MaxAdInfo>? OnAdLoadedEvent;
    public event Action<string, MaxErrorInfo?>? OnAdLoadFailedEvent;
    public event Action<string, MaxAdInfo>? OnAdClickedEvent;

    /// <summary>The ads that can be shown.</summary>
    protected HashSet<string> Ready { get; } = [];

    public void SetExtraParameter(string adUnitId, string key, string value) { }

    public void SetLocalExtraParameter(string adUnitId, string key, object? value)
    {
        if (value is double bid)
            _bids[adUnitId] = bid;
    }

    protected async Task LoadSoon(string adUnitId)
    {
        var seconds = LocalAdNetwork.Settings.SecondsToLoad;
        var conduct = await network.Decide(settings => settings.Loads, seconds);
        if (conduct == Conduct.Refuses || !network.IsInitialized)
        {
            OnAdLoadFailedEvent?.Invoke(adUnitId, new(204, "No fill", Describe("FAILED_TO_LOAD", seconds)));
            return;
        }

        if (conduct != Conduct.Lies)
            Ready.Add(adUnitId);
        OnAdLoadedEvent?.Invoke(adUnitId, Describe(adUnitId));
    }

    protected void Click(string adUnitId, string? placement) => OnAdClickedEvent?.Invoke(adUnitId, Describe(adUnitId, placement));

    /// <summary>The one who pays most.</summary>
    protected MaxAdInfo Describe(string adUnitId, string? placement = null)
    {
        var price = LocalAdNetwork.Settings.Price;
        var bid = _bids.GetValueOrDefault(adUnitId);
        return new(
            adUnitId, bid > price ? "Highest bidder" : "Neighbour", placement, Math.Max(bid, price), "exact",
            Describe("AD_LOADED", LocalAdNetwork.Settings.SecondsToLoad));
    }

    private static MaxWaterfallInfo Describe(string state, float seconds)
    {
        var milliseconds = (long)(seconds * 1000);
        return new("Village", "Control", milliseconds, [new("Neighbour", state, milliseconds, null)]);
    }
}
