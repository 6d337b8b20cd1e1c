namespace Sproutmere.Garden;

/// <summary>Seeds for ads and for gems, each some times a day. The day begins with the first of them and ends at midnight.</summary>
partial class SeedManager
{
    private const int PopupGemCostMaxMultiplier = 5;

    public int PopupAdSeedGainAmount => Settings.PopupAdSeedGainAmount;
    public int PopupPurchaseSeedGainAmount => Settings.PopupPurchaseSeedGainAmount;
    public int PopupMaxAdClaimAmount => Settings.PopupMaxAdClaimAmount;

    /// <summary>Gems. Each purchase of a day costs more than the one before.</summary>
    public int PopupGemCost
    {
        get
        {
            RenewPopup();
            return Settings.PopupGemCost * Saved.popupGemCostMultiplierAmount;
        }
    }

    public int GetPopupAdRemainingAmount()
    {
        RenewPopup();
        return Math.Max(0, Settings.PopupMaxAdClaimAmount - Saved.popupAdClaimAmount);
    }

    public int GetPopupPurchaseRemainingAmount()
    {
        RenewPopup();
        return Math.Max(0, Settings.PopupMaxPurchaseAmount - Saved.popupPurchaseAmount);
    }

    /// <summary>The player has seen the ad.</summary>
    public void ClaimPopupAd()
    {
        BeginPopupDay();
        Saved.popupAdClaimAmount++;
        AddSeedOverflow(PopupAdSeedGainAmount);
    }

    /// <summary>The player has paid <see cref="PopupGemCost"/>.</summary>
    public void ClaimPopupPurchase()
    {
        BeginPopupDay();
        Saved.popupPurchaseAmount++;
        Saved.popupGemCostMultiplierAmount = Math.Min(Saved.popupGemCostMultiplierAmount + 1, PopupGemCostMaxMultiplier);
        AddSeedOverflow(PopupPurchaseSeedGainAmount);
    }

    private void BeginPopupDay()
    {
        RenewPopup();
        if (Saved.popupStartedAt == default)
            Saved.popupStartedAt = clock.Today;
    }

    private void RenewPopup()
    {
        if (Saved.popupStartedAt == default || Saved.popupStartedAt >= clock.Today)
            return;

        (Saved.popupAdClaimAmount, Saved.popupPurchaseAmount, Saved.popupGemCostMultiplierAmount) = (0, 0, 1);
        Saved.popupStartedAt = default;
        storage.SaveSoon();
    }
}
