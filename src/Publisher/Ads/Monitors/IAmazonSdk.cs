namespace Pelico.Sdk.MediationMax.Amazon;

/// <summary>A buyer who says what he would pay for an ad before it is loaded.</summary>
public interface IAmazonSdk
{
    /// <param name="isTest">With its own log and without real bids.</param>
    void Initialize(string appId, bool isTest);

    /// <summary>Asks for a bid of this size, in units of the mediation service.</summary>
    Task<AmazonBid> LoadAd(string slotId, int width, int height, bool isVideo);
}

/// <summary>What came back. The mediation service knows how to read it.</summary>
public sealed record AmazonBid(object? AdResponse, object? AdError = null);
