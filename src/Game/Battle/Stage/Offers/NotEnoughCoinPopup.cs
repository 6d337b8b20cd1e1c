namespace Sproutmere;

/// <summary>Offers other ways to pay for a reroll.</summary>
/// <param name="onHide">Hears how the player paid. It stays silent when they did not.</param>
public readonly record struct ShowNotEnoughCoinPopupSignal(
    Action<RerollType> onHide, CurrencyType requiredCurrencyType, int requiredCurrencyAmount, int rewardedAdLimit, int rewardedAdUsedCount);
