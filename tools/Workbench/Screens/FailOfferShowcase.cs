using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class FailOfferShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<FailOfferPowerPopup>(game => Deck(game, SoldierType.Carrot)),
        State<FailOfferPowerPopup>("legendary", game => Deck(game, SoldierType.Pineapple)),
        State<FailOfferPowerPopup>("mythical", game => Deck(game, SoldierType.Leek)),
    ];

    private static void Deck(SilentGame game, SoldierType hero)
    {
        game.Data.soldier.unlockeds = [hero];
        game.Service<DeckManager>().SetSlot(hero, 0);
    }
}
