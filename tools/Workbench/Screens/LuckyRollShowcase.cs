using Sproutmere.Engine;
using Sproutmere.LuckyRoll;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The dice board of somebody who plays it every day.</summary>
internal sealed class LuckyRollShowcase : Showcase
{
    public override void Fill(Data data) => data.luckyRoll = new()
    {
        currentTileIndex = 3,
        diceStorage = new() { isInitialized = true, normalAmount = 12, goldenAmount = 2 },
        rewardResetStartedAt = GameLoop.Current.Clock.Today.AddDays(-2),
        diceRewardStorage = new() { diceProgressCount = 27, diceRewardClaimedIndex = 0 },
        luckyRollShopStorage = new() { purchases = { [ShopItemType.EpicHeroCard] = 3, [ShopItemType.RareHeroCard] = 1 } },
        treasuryStorage = new() { treasuryRewards = ["SeedToken=75", "BoardToken=20", "T1_Pack_Uncommon_Set=1", "Gem=10"] },
    };

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<LuckyRollView>(null, Open),
        StateIn<LuckyRollView>("first-visit", game =>
        {
            game.Data.luckyRoll = new();
            Open(game);
        }),
        StateIn<LuckyRollView>("move", game =>
        {
            Open(game);
            game.Do(() => game.Find<DiceGameContentView>().Object.FindAll<DiceButton>()[0].Object.Find<BaseButton>().Click());
            game.RunSeconds(1.4f);
        }),
        StateIn<LuckyRoll.ShopContentView>(null, Open),
        StateIn<DiceGoldenChooseView>(null, Open),
        StateIn<NeedMoreDiceDefaultPopup>(null, Open),
        StateIn<NeedMoreDiceGoldenPopup>(null, Open),
    ];

    private static void Open(SilentGame game)
    {
        game.Data.chapters.endlessLevelIndex = 23;
        game.Open(LuckyRollScene.Template());
        game.RunSeconds(1);
    }
}
