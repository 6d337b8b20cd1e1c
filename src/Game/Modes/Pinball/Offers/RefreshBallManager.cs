namespace Sproutmere.Pinball;

/// <summary>Sells balls, also to whoever wants to launch one and has none.</summary>
public sealed class RefreshBallManager(
    PinballOfferSettings settings, LauncherStateManager launcher, RewardManager rewards,
    PurchaseService store, SignalBus signalBus, GameLoop loop) : IInitializable
{
    public IReadOnlyList<RefreshBallData> Offers => settings.RefreshBalls;

    /// <summary>Not while balls roll, or the player sees what they have won.</summary>
    public bool CanShowPopup => !launcher.IsBusy;

    public void Initialize() => signalBus.Subscribe<ShowRefreshBallPopupSignal>(_ => ShowPopup());

    public void ShowPopup()
    {
        if (CanShowPopup)
            loop.Scene.Popup<RefreshBallPopup>().Show();
    }

    public string GetPrice(RefreshBallData offer) => store.GetPriceText(offer.product);

    public void Purchase(RefreshBallData offer, Action onBought)
    {
        var balls = new RewardData { type = RewardType.Pinball, pinball = new(PinballRewardType.Ball, offer.amount + offer.bonus) };
        store.Buy(offer.product, "refresh_ball", OnResult, rewards.GetTitle(balls), [balls]);

        void OnResult(Result result)
        {
            if (!result.IsSuccess)
                return;

            rewards.ClaimWithPopup(balls, ResourceInfo.Source(ResourceFrom.InAppPurchase, $"{offer.product}"), isPurchase: true);
            onBought();
        }
    }
}
