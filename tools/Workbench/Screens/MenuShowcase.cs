/*
 * Lists the menu's screen states with the steps that bring a SilentGame to each of them. Most
 * entries use a helper that changes the save, opens a scene or fires a signal, and then runs the
 * game for a set time, so that the wanted moment is on screen. The order of those steps matters:
 * the save is written before the scene that reads it opens, and a click comes only after the view
 * it aims at is there. Entries made with StateIn open the menu themselves, while those made with
 * State only act on the game they are given.
 */
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The menu as players of different levels find it.</summary>
internal sealed class MenuShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<MainMenuPanel>(null, OpenWithoutNews),
        .. from level in (int[])[2, 3, 4, 5, 6, 7, 9, 11, 17, 60]
           select StateIn<MainMenuPanel>($"level-{level}", game =>
           {
               // The new save has to be in place before the menu opens, or the menu would be built
               // from the old progress.
               BeginAnew(game, level);
               OpenWithoutNews(game);
           }),
        StateIn<MainMenuProgressViewer>(null, game =>
        {
            OpenWithoutNews(game);
            // The viewer can be found only once the menu is open, so the scrolling comes last.
            game.Do(() => game.Find<MainMenuProgressViewer>().Object.Find<ScrollView>().NormalizedPosition = new(0, 1));
        }),
        StateIn<MapJourney>(null, game => Travel(game, level: 7, seconds: 4)),
        StateIn<MapJourney>("boss", game => Travel(game, level: 7, seconds: 0.7f)),
        StateIn<MapJourney>("clouds", game => Travel(game, level: 7, seconds: 1)),
        StateIn<MapJourney>("level", game => Travel(game, level: 5, seconds: 0.7f)),
        StateIn<MainMenuPanel>("runes", game =>
        {
            OpenWithoutNews(game);
            game.Click(LocalizationKey.runes);
        }),
        StateIn<DeckContentView>(null, OpenCollection),
        StateIn<DeckContentView>("end", game =>
        {
            OpenCollection(game);
            // A vertical position of 0 is the opposite end from the 1 that the progress viewer is
            // scrolled to.
            game.Do(() => game.Find<TroopsContentView>().Object.Find<ScrollView>().NormalizedPosition = new(0, 0));
        }),
        StateIn<SprinksContentView>(null, game => OpenCollection(game, TabContentType.Sprinklers)),
        StateIn<TroopsSoldierMenuView>(null, game =>
        {
            OpenCollection(game);
            game.Click(LocalizationKey.watermelon_title);
            // The soldier's menu gets half a second to open, so the next click in the longer
            // variants finds its button.
            game.RunSeconds(0.5f);
        }),
        StateIn<TroopsSoldierMenuView>("choosing", game =>
        {
            OpenCollection(game);
            game.Click(LocalizationKey.watermelon_title);
            game.RunSeconds(0.5f);
            game.Click(LocalizationKey.choose);
            game.RunSeconds(0.5f);
        }),
        StateIn<TroopsContentView>("card-flies", game =>
        {
            OpenCollection(game);
            game.Click(LocalizationKey.watermelon_title);
            game.RunSeconds(0.5f);
            game.Click(LocalizationKey.choose);
            game.RunSeconds(0.5f);
            // Takes the third button of the deck, so the deck must have at least three or the
            // index throws.
            game.Click(game.Find<TroopsContentView>().Object.Find<MenuDeckView>().Object.FindAll<BaseButton>()[2]);
            // Only a few frames are run, because the card should still be on its way when the
            // state is reached.
            game.RunFrames(4);
        }),
        State<SoldierUnlockPopup>(game => Introduce(game, SoldierType.Pineapple)),
        State<SprinklerUnlockPopup>(game => Introduce(game, SprinklerType.Electric)),
        State<CharacterInfoPopup>(game => ShowHero(game, SoldierType.Broccoli)),
        State<CharacterInfoPopup>("skill", game =>
        {
            ShowHero(game, SoldierType.Corn);
            game.Click(LocalizationKey.skill);
        }),
        State<CharacterInfoPopup>("skins", game =>
        {
            ShowHero(game, SoldierType.Broccoli);
            game.Click(LocalizationKey.skin_title);
        }),
        State<CharacterInfoPopup>("skins-owned", game =>
        {
            // The variant is unlocked before the popup opens, so the skins page already finds it
            // owned.
            game.Do(() => game.Service<HeroSkinsManager>().UnlockVariant(SoldierType.Tomato, 1));
            ShowHero(game, SoldierType.Tomato);
            game.Click(LocalizationKey.skin_title);
        }),
        State<CharacterInfoPopup>("upgrading", game =>
        {
            // A large stock of cards, set before the popup opens, keeps the upgrade from failing
            // for want of them.
            game.Data.card.Get(SoldierType.Carrot).amount = 99;
            ShowHero(game, SoldierType.Carrot);
            game.Click(LocalizationKey.upgrade);
            // A tenth of a second stops in the middle of the upgrade instead of after it.
            game.RunSeconds(0.1f);
        }),
        StateIn<SkillUnlockedView>(null, game =>
        {
            game.OpenMenu();
            game.Data.card.Get(SoldierType.Kiwi).amount = 99;
            game.Do(() => ShowHero(game, SoldierType.Kiwi));
            game.Click(LocalizationKey.upgrade);
        }),
        State<CharacterInfoPopup>("locked", game => ShowHero(game, SoldierType.Sunflower)),
        State<CharacterInfoPopup>("skill-locked", game =>
        {
            ShowHero(game, SoldierType.Sunflower);
            game.Click(LocalizationKey.skill);
        }),
        State<PopupUniversalConvert>(game =>
            game.Signals.Fire(new OpenUniversalCardPopupSignal(game.Service<SoldierManager>().GetInfo(SoldierType.Broccoli)))),
        State<ConversionPopup>(game => game.Signals.Fire(new OpenConversionPopupSignal(
            5, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken) + 350, Rarity.Common))),
        State<SprinklerInfoPopup>(game =>
            game.Signals.Fire(new ShowSprinklerInfoPopupSignal(game.Service<SprinklerManager>().GetInfo(SprinklerType.Wine)))),
        State<VictoryProgressBar>(game => ShowVictory(game, level: 14)),
        State<VictoryProgressBar>("full", game => ShowVictory(game, level: 16)),
        StateIn<AccountLevelUpPopup>("filling", game => RiseALevel(game, seconds: 0.7f)),
        StateIn<AccountLevelUpPopup>(null, game => RiseALevel(game, seconds: 3)),
        StateIn<PopupUnlockFeature>(null, game => Announce(game, 3)),
        StateIn<PopupUnlockFeature>("locked", game => Announce(game, 0.6f)),
    ];

    /// <summary>
    /// Replaces four parts of the save with empty ones before moving to the level, so no chapters,
    /// heroes, sprinklers or deck slots from the fuller save remain. Everything else, such as cards
    /// and account level, stays as it was.
    /// </summary>
    private static void BeginAnew(SilentGame game, int level)
    {
        (game.Data.chapters, game.Data.soldier, game.Data.sprinkler, game.Data.deck) = (new(), new(), new(), new());
        game.Reach(level);
    }

    /// <summary>
    /// Catches the journey on the map at a chosen moment. Time counts from the opening of the
    /// scene, so 0.7, 1 and 4 seconds at level 7 are three moments of the same journey.
    /// </summary>
    private static void Travel(SilentGame game, int level, float seconds)
    {
        BeginAnew(game, level);
        // The map is left one level behind the progress, which gives it a way to travel: for level
        // 7 it still stands at 6.
        game.Data.chapters.levelOnMap = level - 1;
        ForgetNews(game);
        game.Open(MainMenuScene.Template());
        game.RunSeconds(seconds);
    }

    private static void OpenWithoutNews(SilentGame game)
    {
        // Pending popups have to go before the menu opens, or they could cover the view that is
        // wanted.
        ForgetNews(game);
        game.OpenMenu();
    }

    private static void ForgetNews(SilentGame game)
    {
        var features = game.Service<FeatureUnlockManager>();
        // Clears each popup that is collected as pending; with none pending, nothing happens.
        game.Do(() => features.CollectPendingPopups().ForEach(features.ClearPendingPopup));
    }

    /// <summary>
    /// Both collections are emptied first, so the card counts as new whatever the save held. A
    /// soldier or a sprinkler type can be passed, as both convert to CardId.
    /// </summary>
    private static void Introduce(SilentGame game, CardId card)
    {
        (game.Data.soldier, game.Data.sprinkler) = (new(), new());
        game.Service<CardManager>().Add(card, 1, default);
        // The presenter's task is not awaited; the two seconds run below carry it forward.
        game.Service<UnlockPresenter>().ShowAll().Forget();
        game.RunSeconds(2);
    }

    private static void ShowHero(SilentGame game, SoldierType hero)
    {
        game.Signals.Fire(new ShowCharacterInfoPopupSignal(game.Service<SoldierManager>().GetInfo(hero)));
        game.RunSeconds(0.5f);
    }

    /// <summary>
    /// The level index is written before the bar is shown, so the bar starts from it. Levels 14 and
    /// 16 give the partly filled and the full variant.
    /// </summary>
    private static void ShowVictory(SilentGame game, int level)
    {
        game.Data.chapters.endlessLevelIndex = level;
        var bar = game.Find<VictoryProgressBar>();
        game.Do(bar.Show);
        game.RunSeconds(2);
    }

    private static void Announce(SilentGame game, float seconds)
    {
        // Here the popup is made pending on purpose, so this path must not go through ForgetNews.
        game.Data.featureUnlock.Get(GameFeature.Farm).isPopupPending = true;
        game.Open(MainMenuScene.Template());
        // The fixed half second comes on top of the argument: 0.6 runs 1.1 seconds, 3 runs 3.5.
        game.RunSeconds(0.5f + seconds);
    }

    private static void RiseALevel(SilentGame game, float seconds)
    {
        OpenWithoutNews(game);
        // Experience still to be added is set only once the menu is open, so the filling can be
        // watched. An argument of 0.7 stops after 1.1 seconds, while 3 runs on to 3.4.
        game.Data.accountLevel = new() { currentLevel = 3, currentExperience = 40, experienceToAdd = 10 };
        game.RunSeconds(0.4f + seconds);
    }

    private static void OpenCollection(SilentGame game) => OpenCollection(game, TabContentType.Troops);

    private static void OpenCollection(SilentGame game, TabContentType page)
    {
        RuneShowcase.OpenPage(game, page);
        game.RunSeconds(1);
    }
}
