using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class FailOfferShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<FailOfferPowerPopup>(game => game.Data.soldier.unlockeds = [SoldierType.Carrot]),
        State<FailOfferPowerPopup>("legendary", game => game.Data.soldier.unlockeds = [SoldierType.Pineapple]),
    ];
}
