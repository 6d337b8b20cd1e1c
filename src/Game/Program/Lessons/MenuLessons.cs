using Sproutmere.Farm;
using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>What the menu teaches between battles, and when.</summary>
public static class MenuLessons
{
    public static IEnumerable<SceneObject> Templates() => Create().Select(chain => chain.Put().Object);

    private static TutorialChain[] Create() =>
    [
        new MenuCharacterTutorialChain("MenuHeroes",
            GoToHeroes(heroes_tab_tutorial),
            new MenuButtonTutorialStep(FindUpgradableHero) { Text = hero_card_tutorial, Delay = 0.3f },
            new MenuButtonTutorialStep(scene => scene.Find<TroopsSoldierMenuView>().UpgradeButton) { Delay = 0.5f },
            new MenuButtonTutorialStep(scene => scene.Find<CharacterInfoPopup>().UpgradeButton)
            {
                Text = hero_upgrade_tutorial, Delay = 0.4f, BubbleHeight = 0.5f,
            }) { BubbleHeight = 0.3f },
        new MenuDeckTutorialChain("MenuDeck",
            GoToHeroes(heroes_tab_tutorial),
            new MenuButtonTutorialStep(FindNewHero) { Text = hero_deck_tutorial, Delay = 0.3f },
            new MenuButtonTutorialStep(scene => scene.Find<TroopsSoldierMenuView>().ChooseButton) { Delay = 0.5f }) { BubbleHeight = 0.3f },
        new UniversalCardTutorialChain("WildCards",
            GoToHeroes(wild_card_tutorial),
            new MenuButtonTutorialStep(FindWildCardButton)
            {
                Text = wild_card_use_tutorial, Delay = 0.3f, Owner = button => button.FindAbove<TroopsSoldierView>(),
            },
            new MenuButtonTutorialStep(scene => scene.Find<PopupUniversalConvert>().ApplyButton) { Delay = 0.4f }) { BubbleHeight = 0.3f },
        new ShopTutorialChain("MenuShop",
            new MenuButtonTutorialStep(scene => scene.Services.Get<TabsNavigator>().FindTab(TabContentType.Shop))
            {
                Text = shop_tab_tutorial, IsNeedless = scene => scene.Find<CombinedShopContentView>().IsActive,
            },
            new MenuButtonTutorialStep(FindShopGift) { Text = shop_free_pack_tutorial, Delay = 0.5f }) { BubbleHeight = 0.3f },
        new FarmTutorialChain(FarmPopup.LessonId,
            new TutorialStep { Text = farm_welcome_tutorial, Delay = 0.5f, TapToContinue = true },
            new TutorialStep { Text = farm_fertilize_tutorial, TapToContinue = true },
            new TutorialStep { Text = farm_feed_tutorial, TapToContinue = true }) { BubbleHeight = 0.7f },
        new RuneTutorialChain("Runes",
            new MenuButtonTutorialStep(scene => scene.Find<RunesContentView>().PurchaseButton)
            {
                Text = chest_purchase_tutorial, Delay = 0.4f, BubbleHeight = 0.5f, IsNeedless = HasOpenedRuneChest,
            },
            new MenuButtonTutorialStep(scene => scene.Find<RuneChestPurchasePopup>().Object.Find<RuneChestCardView>().FreeButton)
            {
                Text = chest_free_tutorial, Delay = 0.4f, IsNeedless = HasOpenedRuneChest,
                CustomBehaviours = [new HideRuneChestsBehaviour()],
            },
            new MenuButtonTutorialStep(FindNewRune) { Text = tap_the_new_one_tutorial, Delay = 0.3f, Waits = true },
            new MenuButtonTutorialStep(scene => scene.Find<RuneInfoPopup>().ActionButton)
            {
                Text = equip_tutorial, Delay = 0.4f, BubbleHeight = 0.5f,
            }) { BubbleHeight = 0.3f },
        new ArtifactTutorialChain("Artifacts", new ArtifactPullTutorialStep { Text = artifact_pull_tutorial, Delay = 0.4f })
        {
            BubbleHeight = 0.14f,
        },
    ];

    private static MenuButtonTutorialStep GoToHeroes(LocalizationKey text) => new(FindTabToHeroes)
    {
        Text = text, IsNeedless = scene => scene.Find<TroopsContentView>() is { IsActive: true },
    };

    // A tab that is already chosen can't be pressed: then another page stands open within it.
    private static IPart FindTabToHeroes(Scene scene)
    {
        var tabs = scene.Services.Get<TabsNavigator>();
        var tab = tabs.FindTab(TabContentType.Deck);
        return tab.IsSelected ? tabs.FindTab(TabContentType.Troops) : tab;
    }

    private static IPart FindShopGift(Scene scene) =>
        scene.Find<CombinedShopContentView>().Object.FindAll<ShopPackageView>().Find(card => card.Package == ShopTutorialChain.Gift);

    private static IPart FindUpgradableHero(Scene scene) =>
        scene.Find<TroopsContentView>().Object.FindAll<TroopsSoldierView>().FirstOrDefault(card => card.IsActive && card.IsUpgradable);

    private static IPart FindWildCardButton(Scene scene) => scene.Find<TroopsContentView>().Object.FindAll<TroopsSoldierView>()
        .Select(card => card.AddUniversalCardButton).FirstOrDefault(button => button is { IsActive: true });

    private static IPart FindNewHero(Scene scene) =>
        scene.Find<TroopsContentView>().Object.FindAll<TroopsSoldierView>().Find(card => card.IsActive && card.Type == DeckManager.PlacedByHand);

    // Whoever was interrupted has opened it already.
    private static bool HasOpenedRuneChest(Scene scene) =>
        scene.Services.Get<RuneChestManager>() is var chests && !chests.IsFreeReady(chests.Chests[0]);

    // The chest has to close first.
    private static IPart FindNewRune(Scene scene) =>
        PopupManager.Instance.HasOpenPopups ? null : scene.Find<RunesContentView>().Grid.First?.Button;
}
