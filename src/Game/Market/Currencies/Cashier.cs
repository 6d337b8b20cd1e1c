using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Takes what something costs, and helps players who have too little of it. Views leave this to a <see cref="PayButton"/>.</summary>
public sealed class Cashier(CurrencyManager currencies, RewardManager rewards, SignalBus signalBus, GameLoop loop)
{
    public bool CanPay(Currency price) => currencies.Has(price);

    /// <param name="onGemsBought">Runs if the player lacked gems and has bought some at once.</param>
    /// <returns>Whether it is paid. If not, the player has been told what to do.</returns>
    public bool TryPay(Currency price, ResourceInfo sink, Action onGemsBought = null)
    {
        if (currencies.TrySpend(price, sink))
            return true;

        Refuse(price, sink, onGemsBought);
        return false;
    }

    /// <summary>Sells something in the shop, which asks first. Whoever has too little is told so instead.</summary>
    /// <param name="sink">What the price goes into, for reports.</param>
    /// <param name="onPaid">Gives the goods. The saved game then holds both the payment and the goods, or neither.</param>
    /// <param name="onDeclined">Runs if the player decides against it.</param>
    public void Sell(RewardData goods, Currency price, ResourceInfo sink, Action onPaid, Action onDeclined = null)
    {
        if (!CanPay(price))
        {
            Refuse(price, sink);
            return;
        }

        var amount = goods.type == RewardType.Currency ? GameUtilities.ChangeMoneyFormat(goods.GetAmount()) : RewardManager.GetAmountText(goods);
        signalBus.Fire(new ShowConfirmPurchasePopupSignal(
            rewards.GetTitle(goods), amount, price, rewards.GetLargeIcon(goods), isConfirmed =>
            {
                if (!isConfirmed)
                    onDeclined?.Invoke();
                else if (TryPay(price, sink)) // the balance may have changed while the player was thinking
                    onPaid();
            })
        { previewReward = goods });
    }

    private void Refuse(Currency price, ResourceInfo sink, Action onGemsBought = null)
    {
        if (price.type == CurrencyType.SeedToken)
            loop.Scene.Popup<ConversionPopup>().Show(price.amount);
        else if (price.type == CurrencyType.Gem)
        {
            var popup = loop.Scene.Popup<NotEnoughGemPopup>();
            popup.ConfigureForConversionOffer(sink.sink == ResourceSink.Conversion ? price.amount - currencies.Get(CurrencyType.Gem) : 0);
            popup.Show(_ => onGemsBought?.Invoke());
        }
        else
        {
            Toast.Show(LocalizationService.Get(not_enough_with_parameter, LocalizationService.Get(CurrencyManager.GetLocalizationKey(price.type))));
            CurrencyLabel.Find(loop.Scene, price.type)?.Highlight(); // its plus leads to more
        }
    }
}
