using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.Ads.Local;

/// <summary>How the mediation service behaves that stands on this computer.</summary>
[Config("sdk-ads-local-network")]
public sealed class LocalNetworkConfig
{
    public Conduct Start;
    public Conduct Loads;
    public Conduct Shows;
    public float SecondsToLoad = 2;
    public float SecondsWhenSlow = 30;

    /// <summary>Dollars for an ad. Someone who bids more gets it.</summary>
    public double Price = 0.01;
    public double Bid = 0.02;

    /// <summary>Ads that players should not see.</summary>
    public List<string> BadAdUnits = [];
}

public enum Conduct
{
    Answers,
    Refuses,
    Slow,

    /// <summary>Answers only after the setting has changed.</summary>
    Silent,

    /// <summary>Reports what didn't happen, and everything twice.</summary>
    Lies,
}
