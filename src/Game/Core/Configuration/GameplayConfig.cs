using Pelico.Sdk.Configuration;
using TobHelper;

[Config("gameplay")]
public sealed class GameplayConfig
{
    [LiveOpsValue("revive_currency_option_enabled")] public bool reviveCurrencyOptionEnabled;
    [LiveOpsValue("ease_mech_delay")] public int easeDifficultyDelay;
}

public sealed class GameplayConfigProvider() : ConfigProvider<GameplayConfig>(new() { reviveCurrencyOptionEnabled = true })
{
    /// <summary>Whether a revive can be paid for.</summary>
    public bool ReviveCurrencyOptionEnabled => Values.reviveCurrencyOptionEnabled;

    /// <summary>Losses in a row before enemies get weaker.</summary>
    public int EaseDifficultyDelay => Math.Max(1, Values.easeDifficultyDelay);
}
