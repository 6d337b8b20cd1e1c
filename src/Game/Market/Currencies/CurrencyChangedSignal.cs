namespace Sproutmere;

/// <param name="value">The change; below zero when something was spent.</param>
/// <param name="total">What the player has now.</param>
public readonly record struct CurrencyChangedSignal(CurrencyType type, float value, float total, ResourceInfo resourceInfo);
