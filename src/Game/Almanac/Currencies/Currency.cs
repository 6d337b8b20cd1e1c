namespace TobHelper;

/// <summary>An amount of something: a balance, a price or a gift.</summary>
public record struct Currency(CurrencyType type, float amount = 0);
