using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What the player takes into battle, above the play button: heroes, sprinklers and runes.</summary>
public static class MenuDeckAreaView
{
    public static SceneObject Template()
    {
        var (heroDeck, sprinklerDeck) = (MenuDeckView.Template(DeckType.Soldier), MenuDeckView.Template(DeckType.Sprinkler));
        var runeDeck = MainMenuRuneDeckView.Template();
        TabButtonContentPair[] tabs =
        [
            new(Ui.SheetTab("icons/cards", heroes), heroDeck),
            new(Ui.SheetTab("icons/stat/water", sprinklers), sprinklerDeck),
            new(Ui.SheetTab("icons/rune", runes).Also(new FeatureLockView(GameFeature.Runes)).Also(new FeatureUnlockTarget(GameFeature.Runes)),
                runeDeck),
        ];
        return Ui.Area(
            Ui.Image("ui/panel").At(0, 68, 0, 0),
            Ui.Area(heroDeck.At(top: 0), sprinklerDeck.At(top: 0), runeDeck.At(top: 0)).At(0, 90, 0, 0),
            Ui.Row(12, Align.Stretch, [.. tabs.Select(tab => tab.button.Object.Width(316))]).Height(72).At(left: 30, top: 0)
                .Also(new TabsUI(tabs))).Size(1032, 290);
    }
}
