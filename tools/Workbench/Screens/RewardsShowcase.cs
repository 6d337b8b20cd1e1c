using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class RewardsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<PopupRewardsClaimed>(game => Claim(game, "Broccoli=4", "Carrot=6", "Fast=3", "Gem=50", "SeedToken=120", "Energy.Main=20")),
        State<PopupRewardsClaimed>("one", game => Claim(game, "Gem=500")),
        State<PopupRewardsClaimed>("many", game => Claim(
            game, "Lemon=4", "Carrot=6", "Basic=3", "Punch=1", "Gem=50", "SeedToken=12400", "Tool=30", "SkipIts=3", "SpeedUp.60=2", "Dice.Golden=1",
            "T2_Pack_Epic_Set=1", "UniversalCards.Rare=5")),
    ];

    public override void Fill(Data data) => data.currency.currencies =
    [
        new(CurrencyType.SeedToken, 12_400),
        new(CurrencyType.Tool, 340),
        new(CurrencyType.Gem, 356),
        new(CurrencyType.SkipIts, 3),
        new(CurrencyType.ArtifactKey, 12),
    ];

    private static void Claim(SilentGame game, params string[] rewards) =>
        game.Service<RewardManager>().ClaimWithPopup([.. rewards.Select(RewardData.FromText)], ResourceInfo.Undefined);
}
