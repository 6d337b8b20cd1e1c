using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class EnergyShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<MainEnergyPopup>(null, OpenMenuWithoutEnergy),
        State<MainEnergyPopup>("used-up", game => UseUp(game, game.Data.energyStorage.mainEnergy)),
        State<GameModesEnergyPopup>(_ => { }),
        State<GameModesEnergyPopup>("used-up", game => UseUp(game, game.Data.energyStorage.modesEnergy)),
    ];

    private static void OpenMenuWithoutEnergy(SilentGame game)
    {
        game.Data.energyStorage.mainEnergy = new() { currentEnergy = 3, startedAt = game.Loop.Clock.UtcNow.AddSeconds(-78) };
        game.Open(MainMenuScene.Template());
    }

    private static void UseUp(SilentGame game, BaseEnergyStorage energy)
    {
        energy.lastAdUsedAt = game.Loop.Clock.Today;
        (energy.energyAdClaimAmount, energy.energyPurchaseAmount, energy.energyCostMultiplierAmount) = (5, 10, 5);
    }
}
