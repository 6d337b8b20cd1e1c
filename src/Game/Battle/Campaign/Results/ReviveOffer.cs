namespace Sproutmere;

/// <summary>A revive for play money, which also helps in the rest of the battle.</summary>
public sealed class ReviveOffer(
    FailOfferController offers, StageStateSaver battle, HammerManager hammers, ShovelManager shovels, StageManager stages)
{
    public bool IsAvailable => offers.IsAvailable(FailOfferType.Revive);

    public FailOfferData Data => offers.GetData(FailOfferType.Revive);

    /// <param name="revive">Called when it is paid: the battle goes back to the beginning of the wave, and the player's coins with it.</param>
    public void Buy(Action revive) => offers.BuyRevive(offer =>
    {
        revive();
        battle.AddCoins(offer.coin, ResourceInfo.Source(ResourceFrom.FailOffer, "Revive"));
        hammers.AddFree(offer.hammer);
        shovels.AddFree(offer.shovel);
        stages.ActiveStage.Save();
    });
}
