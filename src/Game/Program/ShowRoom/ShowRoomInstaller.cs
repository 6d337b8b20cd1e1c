namespace Sproutmere;

/// <summary>The services of this scene alone. They are made with it, in this order, and end with it.</summary>
public sealed class ShowRoomInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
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

/// <summary>Keeps the coins that fly in the show room: a service as plain as most.</summary>
public sealed class CoinJar(SignalBus signalBus)
{
    public int Coins { get; private set; }

    public void Add(int coins)
    {
        Coins += coins;
        signalBus.Fire(new CoinsAddedSignal(Coins));
    }
}

/// <param name="Coins">All that are in the jar now.</param>
public readonly record struct CoinsAddedSignal(int Coins);
