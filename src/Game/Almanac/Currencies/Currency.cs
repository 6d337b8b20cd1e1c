using Newtonsoft.Json;

namespace TobHelper;

/// <summary>An amount of something: a balance, a price or a gift.</summary>
public record struct Currency([property: JsonRequired] CurrencyType type, float amount = 0);
