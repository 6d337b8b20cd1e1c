using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Takes what something costs, and helps players who have too little of it. Views leave this to a <see cref="PayButton"/>.</summary>
public sealed class Cashier(CurrencyManager currencies, GameLoop loop)
{
    /// <returns>Whether it is paid. If not, the player has been told what to do.</returns>
    public bool TryPay(Currency price, ResourceInfo sink)
    {
        if (currencies.TrySpend(price, sink))
            return true;

        Refuse(price);
        return false;
    }

    private void Refuse(Currency price)
    {
        if (price.type == CurrencyType.SeedToken)
            loop.Scene.Popup<ConversionPopup>().Show(price.amount);
        else
            Toast.Show(LocalizationService.Get(not_enough_with_parameter, LocalizationService.Get(CurrencyManager.GetLocalizationKey(price.type))));
    }
}
