using static TobHelper.LocalizationKey;

namespace TobHelper;

partial class MainMenuPanel
{
    private const int BattleTab = 2;

    public static SceneObject Template() => Ui.Panel<MainMenuPanel>(panel =>
    {
        TabButtonContentPair[] tabs =
        [
            new(Ui.MenuTab("icons/shop", shop).Also(new ShopTabButton()), ShopSections.Template().Get<CombinedShopContentView>()),
            new(Ui.MenuTab("icons/cards", heroes).Also(new DeckTabButton(DeckType.Soldier, DeckType.Sprinkler)),
                DeckContentView.Template().Get<DeckContentView>()),
            new(Ui.MenuTab("icons/sword", battle), MainMenuContentView.Template().Get<MainMenuContentView>()),
            new(Ui.MenuTab("icons/mode/pvp", modes).Also(new GameModesTabButton()),
                GameModeContentView.Template().Get<GameModeContentView>()),
            new(Ui.MenuTab("icons/artifact", artifacts).Also(new FeatureLockView(GameFeature.Artifacts)).Also(new ArtifactsTabButton()),
                ArtifactsContentView.Template().Get<ArtifactsContentView>()),
        ];
        return
        [
            Ui.Area([.. tabs.Select(tab => tab.content.Object)]),
            panel.Tabs = Ui.TabBar(BattleTab, tabs),
            SettingsButton.Template().At(top: 19, right: 24),
        ];
    }).Also(new TabsNavigator()).Also(new MenuNews());
}
