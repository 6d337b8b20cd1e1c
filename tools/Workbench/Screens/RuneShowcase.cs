/*
 * Shows the rune page, the popups about single runes, merging and rune chests, all based on the
 * runes that Fill puts into the save. States of the page use StateIn, whose action leads to the
 * menu first; the popups are prepared in whatever scene is open. Runes are addressed by save ids,
 * which are their positions in the list below, so that list and the states must be changed
 * together.
 */
using Core;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class RuneShowcase : Showcase
{
    /// <summary>
    /// The position is the save id, counted from 0: "1" and "15" are the two equal LuckyClover
    /// runes that the merge states need, and "0" and "1" are worn. Add new runes at the end,
    /// because one inserted earlier shifts the ids behind it.
    /// </summary>
    private const string Runes =
        "Oxheart Epic.Tier1;LuckyClover Rare;Ironroot Rare;FirstFrost Uncommon;Honeycomb Uncommon;Thunderclap Epic;Giantsbane Epic;Sickle Rare;"
        + "Ram Rare;Longfield Uncommon;Windmill Common;Windmill Common;Oakbark Common;Mallet Common;Kingseed Legendary;LuckyClover Rare;Sundial Epic";

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<RunesContentView>(null, OpenPage),
        StateIn<RunesContentView>("empty", game =>
        {
            // Comes before the page is opened, so that the page is filled from an empty list.
            game.Data.items.saves.Clear();
            OpenPage(game);
        }),
        StateIn<RunesContentView>("filter", game =>
        {
            OpenPage(game);
            game.Click(game.Find<RuneFilterDropdown>());
        }),
        State<RuneInfoPopup>(game => game.Loop.Scene.Popup<RuneInfoPopup>().Show(Find(game, "5"), () => { })),
        State<RuneInfoPopup>("weaker", game => game.Loop.Scene.Popup<RuneInfoPopup>().Show(Find(game, "11"), () => { })),
        State<RuneInfoPopup>("worn", game => game.Loop.Scene.Popup<RuneInfoPopup>().Show(Find(game, "0"), () => { })),
        State<RuneStatsPopup>("empty", game => game.Data.runes.slots.Clear()),
        State<RuneMergePanel>("choose", game => Choose(game, "1")),
        State<RuneMergePanel>("ready", game => Choose(game, "1", "15")),
        State<RuneMergePanel>("two", game =>
        {
            // Takes the first save for the rune with id "0", which holds as long as no other Fill
            // adds items before this one.
            game.Data.items.saves[0].tier = Tier.Tier2;
            Choose(game, "0", "5");
        }),
        State<RuneMergeAnimationPopup>(game =>
        {
            game.Loop.Scene.Popup<RuneMergeAnimationPopup>().Play(() => { });
            game.RunSeconds(0.4f);
        }),
        State<RuneMergeResultPopup>(game =>
        {
            // Must be looked up before the merge, as the popup gets the rune from before and the
            // one from after it. Both have the id "1", so that is the rune which has to survive.
            var before = Find(game, "1");
            game.Service<RuneManager>().TryMerge("1", ["15"]);
            game.Loop.Scene.Popup<RuneMergeResultPopup>().ShowSingle(before, Find(game, "1"));
            game.RunSeconds(1.5f);
        }),
        State<RuneMergeResultPopup>("quick", game =>
        {
            // The range needs at least seven owned runes; Fill gives 17.
            game.Loop.Scene.Popup<RuneMergeResultPopup>().ShowMultiple(game.Service<RuneUIBridge>().GetOwnedRunes()[..7]);
            game.RunSeconds(1.5f);
        }),
        State<RuneChestPurchasePopup>("waiting", game =>
        {
            // Uses the game's own clock, which starts on a fixed morning and has nothing to do
            // with the computer's time.
            foreach (var chest in game.Service<RuneChestManager>().Chests)
                game.Data.runeChests.GetSave(chest.type).lastFreeClaimAt = game.Loop.Clock.UtcNow;
        }),
        State<RuneChestDropRatePopup>(game =>
            game.Loop.Scene.Popup<RuneChestDropRatePopup>().Show(RuneChestsRepository.OfTheGame.GetChest(RuneChestType.Normal))),
        State<RunePackPopup>(game => OpenChest(game, RuneChestType.Golden, taps: 0)),
        State<RunePackPopup>("common", game => OpenChest(game, RuneChestType.Normal, taps: 0)),
        State<RunePackPopup>("all", game => OpenChest(game, RuneChestType.Golden, taps: 1)),
    ];

    public override void Fill(Data data)
    {
        foreach (var (i, rune) in Runes.Split(';').Index())
        {
            // An entry is a name and a grade: "Oxheart Epic.Tier1" becomes the item RuneOxheart
            // with the grade parsed from "Epic.Tier1". A name without such an item makes
            // Enum.Parse throw.
            var parts = rune.Split(' ');
            var grade = RuneGrade.Parse(parts[1]);
            data.items.saves.Add(new()
            {
                id = $"{i}",
                itemId = Enum.Parse<ItemIdentifier>($"Rune{parts[0]}"),
                rarity = grade.rarity,
                tier = grade.tier,
                isNew = i is 3 or 8,
            });
        }

        data.runes.GetSlot(RuneCategory.Power).runeId = "0";
        data.runes.GetSlot(RuneCategory.Ability).runeId = "1";
    }

    /// <summary>Opens a page of the menu, after all news.</summary>
    internal static void OpenPage(SilentGame game, TabContentType page)
    {
        // Clears the pending unlock popups before the menu opens, so that they don't cover the
        // page. The calls are wrapped in Do because an Enter action, unlike a Prepare action, runs
        // outside the game loop's context.
        game.Do(() =>
        {
            var features = game.Service<FeatureUnlockManager>();
            foreach (var feature in features.CollectPendingPopups())
                features.ClearPendingPopup(feature);
        });
        game.Open(MainMenuScene.Template());
        game.RunSeconds(0.5f);
        // Service asks the current scene, so the navigator can be fetched only after the menu has
        // been opened.
        game.Do(() => game.Service<TabsNavigator>().ShowTabContent(page));
        game.RunSeconds(0.5f);
    }

    /// <summary>
    /// With a single parameter it can be handed to StateIn directly as the action.
    /// </summary>
    private static void OpenPage(SilentGame game) => OpenPage(game, TabContentType.Runes);

    private static RuneItemModel Find(SilentGame game, string saveId) =>
        game.Service<RuneUIBridge>().GetOwnedRunes().Find(rune => rune.SaveId == saveId);

    /// <summary>
    /// Clicks the runes in the given order, each by its save id. The panel has to be shown first,
    /// as the views are taken from its grid.
    /// </summary>
    private static void Choose(SilentGame game, params string[] runes)
    {
        var panel = game.Loop.Scene.Popup<RuneMergePanel>();
        panel.Show();
        game.RunSeconds(0.5f);
        foreach (var rune in runes)
            game.Click(panel.Object.Find<RuneItemGrid>().GetView(rune));
        game.RunSeconds(1);
    }

    /// <summary>
    /// Here a tap is a click on the word for skipping, which throws if that word isn't visible.
    /// With 0 taps the popup is left as it is after 2.5 seconds.
    /// </summary>
    private static void OpenChest(SilentGame game, RuneChestType type, int taps)
    {
        game.Service<RuneChestManager>().Open(RuneChestsRepository.OfTheGame.GetChest(type), new(10, default), ResourceInfo.Undefined);
        game.RunSeconds(2.5f);
        for (var i = 0; i < taps; i++)
        {
            game.Click(LocalizationKey.skip);
            game.RunSeconds(2);
        }
    }
}
