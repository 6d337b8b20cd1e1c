using Sproutmere.Engine;
using Sproutmere.LuckyRoll;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The dice board of somebody who plays it every day.</summary>
internal sealed class LuckyRollShowcase : Showcase
{
    public override void Fill(Data data)
    {
        data.missions.luckyRollQuestStorage = new()
        {
            startedAt = GameLoop.Current.Clock.Today,
            missions =
            [
                Create(MissionType.RollDice, 5, 5, "Dice.Default=2"), Create(MissionType.KillEnemiesOnCampaign, 80, 64, "Dice.Default=2"),
                Create(MissionType.FarmCollectHarvest, 6, 6, "Dice.Default=2", isClaimed: true), Create(MissionType.WinPvPMatches, 2, 0, "Dice.Golden=1"),
                Create(MissionType.ArtifactDig, 2, 1, "BoardToken=15"),
            ],
        };
        data.luckyRoll = new()
        {
            currentTileIndex = 3,
            diceStorage = new() { isInitialized = true, lastGift = GameLoop.Current.Clock.Today, normalAmount = 12, goldenAmount = 2 },
            rewardResetStartedAt = GameLoop.Current.Clock.Today.AddDays(-2),
            diceRewardStorage = new() { diceProgressCount = 27, diceRewardClaimedIndex = 0 },
            luckyRollShopStorage = new() { purchases = { [ShopItemType.EpicHeroCard] = 3, [ShopItemType.RareHeroCard] = 1 } },
            treasuryStorage = new() { treasuryRewards = ["SeedToken=75", "BoardToken=20", "T1_Pack_Uncommon_Set=1", "Gem=10"] },
        };
    }

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<LuckyRollView>(null, Open),
        StateIn<LuckyRollView>("first-visit", game =>
        {
            game.Data.luckyRoll = new();
            game.Data.tutorial.areLessonsOff = false;
            Open(game);
            game.RunSeconds(1);
        }),
        StateIn<LuckyRollView>("move", game =>
        {
            Open(game);
            game.Click(game.Find<DiceGameContentView>().Object.FindAll<DiceButton>()[1]);
            game.Do(() => game.Find<DiceGoldenChooseView>().Choose(6));
            game.RunSeconds(1.8f);
        }),
        StateIn<LuckyRollView>("treasury", game =>
        {
            Open(game);
            game.Click(game.Find<TreasuryView>().Object.Find<BaseButton>());
            game.RunSeconds(0.5f);
        }),
        StateIn<QuestContentView>(null, game => Open(game, TabContentType.Quest)),
        StateIn<LuckyRoll.ShopContentView>(null, game => Open(game, TabContentType.Shop)),
        StateIn<DiceGoldenChooseView>(null, Open),
        StateIn<NeedMoreDiceDefaultPopup>(null, Open),
        StateIn<NeedMoreDiceGoldenPopup>(null, Open),
    ];

    private static void Open(SilentGame game, TabContentType page)
    {
        Open(game);
        game.Do(() => game.Find<LuckyRollView>().Object.Find<TabsUI>().ShowTabContent(page));
        game.RunSeconds(0.5f);
    }

    private static void Open(SilentGame game)
    {
        game.Data.chapters.endlessLevelIndex = 23;
        game.Open(LuckyRollScene.Entry.Template());
        game.RunSeconds(1);
    }

    private static LuckyRollQuestSave Create(MissionType type, int goal, int progress, string reward, bool isClaimed = false) =>
        new() { type = type, goal = goal, progress = progress, reward = reward, isClaimed = isClaimed };
}
