using Sproutmere.Farm;
using Sproutmere.Garden;
using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;

namespace Sproutmere;

/// <summary>
/// Where the menu leads to each feature: one line for a feature, in which its button is made. The buttons know by themselves
/// when to show.
/// </summary>
internal static class MenuPlaces
{
    public static SceneObject Template() => Ui.Area(
        MenuSides.Template(
            left: // what each day brings, and passes
            [
                new MissionsMenuButton(),
                new DailyRewardsMenuButton(),
                new DailyGiftsMenuButton(),
                new BattlePassShopButton(),
                new ShopButton(),
            ],
            right: // offers, then places to go
            [
                .. ShopBundleOffersSectionSettings.Read().settings.Select(bundle => new BundleMenuButton(bundle.type)),
                new FirstChainOfferButton(),
                new SecondChainOfferButton(),
                new FarmTrailMenuButton(),
                new HeroCardOffersButton(),
                new MiniMidiMaxiButton(),
                new OneOrAllButton(),
                new LuckyRollButton(),
                new GardenMenuButton(),
                new PinballButton(),
                new PinballTrailMenuButton(),
            ]),
        new NoAdsMainMenuButton().At(top: 140, right: 24), // below the settings
        new FarmMenuButton().CentreAt(140, 1575), // beside PLAY
        new GameModeMenuButton().CentreAt(940, 1575));
}
