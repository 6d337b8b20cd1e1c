/*
 * Brings the popups for claimed rewards, chests and pack drops into chosen states, and gives the
 * played farm its currencies, heroes and sprinklers. Fill changes the save before the game starts.
 * The actions in States run later, once the popup has been found or built, and SilentGame then
 * shows it if it is still closed. They go through RewardManager or the signal bus, then let time
 * pass and click, so the waits decide which moment is seen.
 */
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class RewardsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<PopupRewardsClaimed>(game => Claim(game, "Broccoli=4", "Carrot=6", "Fast=3", "Gem=50", "SeedToken=120", "Energy.Main=20")),
        State<PopupRewardsClaimed>("flying", game =>
        {
            Claim(game, "Broccoli=4", "Gem=900", "SeedToken=2000");
            game.RunSeconds(1);
            // Throws if no active label has these words, so the second before it must be long
            // enough for them to appear.
            game.Click(LocalizationKey.tap_to_continue);
        }),
        State<PopupRewardsClaimed>("one", game => Claim(game, "Gem=500")),
        State<PopupRewardsClaimed>("kept", game =>
        {
            game.Service<RewardManager>().Keep([RewardData.FromText("SkinVariant.Carrot.1"), RewardData.FromText("Gem=60")], ResourceInfo.Undefined);
            game.Service<RewardManager>().ShowKept();
        }),
        State<PopupRewardsClaimed>("heroes", game => Claim(game, "Broccoli=4", "Carrot=6", "Lemon=2", "Pear=1", "Gem=50")),
        State<PopupRewardsClaimed>("many", game =>
        {
            Claim(
                game, "Lemon=4", "Carrot=6", "Basic=3", "Punch=1", "Gem=50", "SeedToken=12400", "Tool=30", "SkipIts=3", "SpeedUp.60=2",
                "Dice.Golden=1", "T2_Pack_Common_Set=1", "UniversalCards.Rare=5");
            game.RunSeconds(0.6f); // until the last one has popped up
        }),
        State<ChestPopup>(game => Open(game, "T3_Pack_Epic_Set=3", taps: 0)),
        State<ChestPopup>("torn", game => Open(game, "T3_Pack_Legendary_Set=1", taps: 1, seconds: 0.1f)),
        State<ChestPopup>("known", game => Open(game, "T3_Pack_Epic_Set=1", taps: 1)),
        State<ChestPopup>("new", game => Open(game, "L3_Pack_Rare_Set.Inherit.Starfruit.4=1", taps: 2)),
        State<ChestPopup>("all", game => Open(game, "T3_Pack_Epic_Set=1", taps: 1, skips: true)),
        State<ChestPopup>("bonus", game => Open(game, "T2_Pack_Common_Set=1", taps: 1, skips: true)),
        State<ChestPopup>("bonus-taken", game =>
        {
            Open(game, "T2_Pack_Common_Set=1", taps: 1, skips: true);
            // Looks for the ad button inside the bonus view, so that no other ad button on the
            // screen is clicked.
            game.Click(game.Find<ChestBonusRewardsView>().Object.Find<RewardedAdButton>());
            game.RunSeconds(0.6f);
        }),
        State<PopupPackDropInfo>(game => ShowDrops(game, "T3_Pack_Epic_Set")),
        State<PopupPackDropInfo>("few", game => ShowDrops(game, "T1_Pack_Common_Set")),
    ];

    public override void Fill(Data data)
    {
        // Replaces the whole collection: what another showcase's Fill put there earlier is lost,
        // and a currency not listed here has no entry.
        data.currency.currencies =
        [
            new(CurrencyType.SeedToken, 12_400),
            new(CurrencyType.Tool, 340),
            new(CurrencyType.Gem, 356),
            new(CurrencyType.SkipIts, 3),
            new(CurrencyType.ArtifactKey, 12),
        ];

        (data.chapters.endlessChapterIndex, data.chapters.currentChapterIndex) = (5, 4);

        // Most heroes and sprinklers, at different levels
        for (var i = 1; i <= 20; i++)
        {
            data.soldier.Unlock((SoldierType)i);
            // Levels run from 1 to 5 and card amounts from 0 to 16: hero 1 gets level 3 and 5
            // cards, hero 5 level 1 and 8 cards, hero 17 no cards.
            data.soldier.GetSave((SoldierType)i).level = 1 + i * 7 % 5;
            data.card.Get((SoldierType)i).amount = i * 5 % 17;
        }

        for (var i = 1; i <= 6; i++)
        {
            data.sprinkler.Unlock((SprinklerType)i);
            data.card.Get((SprinklerType)i).amount = i * 3;
        }
    }

    private static void ShowDrops(SilentGame game, string packs) =>
        game.Signals.Fire(new ShowPackDropInfoPopupSignal(ChestSettingsSetRepository.OfTheGame.GetById(packs).GetSettings()));

    /// <summary>
    /// Waits three seconds before each tap, and lets the given seconds pass after the last one.
    /// SilentGame adds half a second when it opens the state, so "torn" is seen about 0.6 seconds
    /// after its tap, not 0.1.
    /// </summary>
    private static void Open(SilentGame game, string packs, int taps, bool skips = false, float seconds = 2.2f)
    {
        game.Service<RewardManager>().Claim(RewardData.FromText(packs), ResourceInfo.Undefined);
        for (var i = 0; i < taps; i++)
        {
            game.RunSeconds(3);
            game.Click(game.Find<ChestPopup>());
        }

        game.RunSeconds(seconds);
        if (!skips)
            return;

        // Needs a visible label with the word for skipping, otherwise the click throws; hence it
        // comes after the taps and the wait.
        game.Click(LocalizationKey.skip);
        game.RunSeconds(3);
    }

    private static void Claim(SilentGame game, params string[] rewards) =>
        game.Service<RewardManager>().ClaimWithPopup([.. rewards.Select(RewardData.FromText)], ResourceInfo.Undefined);
}
