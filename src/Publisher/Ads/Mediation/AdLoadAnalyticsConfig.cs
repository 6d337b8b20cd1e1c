using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.MediationMax;

/// <summary>What the publisher hears of ads being loaded.</summary>
[Config("sdk-max-ad-load-event")]
public sealed class AdLoadAnalyticsConfig
{
    public bool IsSendingAllowed = true;

    /// <summary>Also which networks were asked, and how long each took.</summary>
    public bool ShouldSendDiagnosticData;
}
