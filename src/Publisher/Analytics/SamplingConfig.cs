using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Pelico.Sdk.Configuration;

namespace PelicoGames.PelicoNest;

/// <summary>Frequent events need not come from every player.</summary>
public abstract class SamplingConfig
{
    /// <summary>The share of players, from 0 to 1, who report an event, by its name. All others are reported by everybody.</summary>
    public Dictionary<string, float> Shares = [];

    /// <summary>The same player always reports an event, or never.</summary>
    internal bool Includes(string eventName, string playerId)
    {
        if (!Shares.TryGetValue(eventName, out var share))
            return true;

        var lot = SHA256.HashData(Encoding.UTF8.GetBytes(eventName + playerId));
        return BinaryPrimitives.ReadUInt32LittleEndian(lot) < share * uint.MaxValue;
    }
}

[Config("sdk-analytics-sampling")]
public sealed class AnalyticsSamplingConfig : SamplingConfig;

[Config("sdk-attribution-sampling")]
public sealed class AttributionSamplingConfig : SamplingConfig;
