using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The menu's page for everything that the player takes into battle: heroes, sprinklers and runes.</summary>
public sealed class DeckContentView : TabContentUI
{
    private TabsUI _tabs;

    public override TabContentType TabContentType => TabContentType.Deck;

    protected override string ScreenName => "main_tab_deck";

    public static SceneObject Template() => Ui.View<DeckContentView>(page =>
    {
        var (heroPage, sprinklerPage, runePage) = (TroopsContentView.Template(), SprinksContentView.Template(), RunesContentView.Template());
        TabButtonContentPair[] tabs =
        [
            new(Ui.SheetTab("icons/cards", heroes).Also(new DeckTabButton(DeckType.Soldier)), heroPage.Get<TroopsContentView>()),
            new(Ui.SheetTab("icons/stat/water", sprinklers).Also(new DeckTabButton(DeckType.Sprinkler)), sprinklerPage.Get<SprinksContentView>()),
            new(Ui.SheetTab("icons/rune", runes).Also(new FeatureLockView(GameFeature.Runes)).Also(new RuneTabButton()), runePage.Get<RunesContentView>()),
        ];
        return Ui.Area(
            Ui.Image("board/chapter-meadow-back").Fill(), Ui.Image("board/chapter-meadow-front").Fill(),
            Ui.Image("ui/panel").At(14, 234, 14, 100),
            Ui.Row(14, Align.Stretch, [.. tabs.Select(tab => tab.button.Object.Width(322))]).Height(96).At(left: 42, top: 148)
                .Also(page._tabs = new TabsUI(tabs)),
            heroPage, sprinklerPage, runePage);
    });

    protected override void OnHide() => _tabs.Reset();
}
