namespace Sproutmere;

/// <summary>The services of this scene alone. They are made with it, in this order, and end with it.</summary>
public sealed class ShowRoomInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<UpgradeManager>();
        bindings.Single<CoinJar>();
        bindings.Instance(new RewardedOfferSettings
        {
            PopupOfferStartLevel = 0,
            ButtonMainMenuStartLevel = 0,
            ButtonInGameStartLevel = 0,
            PopupOffers = RewardedOfferTypeSettings.All,
            MainMenuOffers = RewardedOfferTypeSettings.All,
            InGameOffers = [.. RewardedOfferTypeSettings.All.Reverse()],
        });
        bindings.Single<RewardedOfferManager>();
    }
}
