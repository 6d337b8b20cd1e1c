namespace Sproutmere;

/// <summary>What the player pays for seed tokens that an upgrade lacks.</summary>
public sealed record ConversionSettings
{
    public float SeedTokenGemValue { get; init; } = 0.1f; // gems for one token

    /// <summary>Tokens for each that is missing.</summary>
    public float FirstOfferMultiplier { get; init; } = 1;
    public float SecondOfferMultiplier { get; init; } = 2;

    /// <summary>The share of its price that the second offer leaves out.</summary>
    public float SecondOfferDiscountRate { get; init; } = 0.2f;
}

/// <param name="rewardAmount">Seed tokens.</param>
/// <param name="cost">Gems.</param>
public readonly record struct ConversionOffer(float rewardAmount, float cost)
{
    private const float MinimumOfferGemCost = 1;

    /// <summary>Just what is missing, or more of it at a better price.</summary>
    public static ConversionOffer[] GetOffers(float missing, ConversionSettings settings)
    {
        var (first, second) = (missing * settings.FirstOfferMultiplier, missing * settings.SecondOfferMultiplier);
        var reducedCost = MathF.Floor(settings.SeedTokenGemValue * second * (1 - settings.SecondOfferDiscountRate));
        return
        [
            new(first, MathF.Max(MinimumOfferGemCost, missing * settings.SeedTokenGemValue)),
            new(second, MathF.Max(MinimumOfferGemCost, reducedCost)),
        ];
    }
}
