namespace Sproutmere;

/// <summary>The price of seed tokens that are missing for an upgrade.</summary>
public sealed record ConversionRepository
{
    public float SeedTokenGemValue { get; init; } = 0.075f; // gems for one token

    /// <summary>Tokens for each that is missing.</summary>
    public float FirstOfferMultiplier { get; init; } = 1;
    public float SecondOfferMultiplier { get; init; } = 2;

    /// <summary>The discount of the second offer, as a share of its price.</summary>
    public float SecondOfferDiscountRate { get; init; } = 0.1f;

    public static ConversionRepository Read() => Settings.Read<ConversionRepository>("conversion");
}

/// <param name="rewardAmount">Seed tokens.</param>
/// <param name="cost">Gems.</param>
public readonly record struct ConversionOffer(float rewardAmount, float cost)
{
    /// <summary>The missing amount, or more at a better price. Gems are only taken whole, so one buys at least what it is worth.</summary>
    public static ConversionOffer[] GetOffers(float missing, ConversionRepository repository)
    {
        missing = MathF.Max(missing, 1 / repository.SeedTokenGemValue);
        var (first, second) = (missing * repository.FirstOfferMultiplier, missing * repository.SecondOfferMultiplier);
        var cost = MathF.Round(missing * repository.SeedTokenGemValue);
        var reducedCost = MathF.Floor(repository.SeedTokenGemValue * second * (1 - repository.SecondOfferDiscountRate));
        return [new(first, cost), new(second, MathF.Max(cost + 1, reducedCost))];
    }
}
