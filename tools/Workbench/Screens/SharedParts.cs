/*
 * Puts samples of the shared interface parts on one page, so that a change to any of them can be
 * judged at once. Template lays them out, and the small helpers below build a part and fill it
 * with fixed values, chosen so that different looks stand side by side: reward cells in four
 * states, a finished and an unfinished row, prices within and out of reach. Nothing is read from
 * the save. Bare lower-case names such as missions or claim are localization keys from the static
 * using.
 */
using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>Shows at a glance the parts from which all screens are put together.</summary>
public sealed class SharedParts : IPopup
{
    public static SceneObject Template() => Ui.Overlay<SharedParts>(_ =>
    [
        Ui.Image("ui/back-rare"),
        Ui.Row(53, Counter("energy", "24/30"), Counter("seed-token", "12.4K"), Counter("gem", "356")).At(left: 35, top: 38),
        Ui.IconButton("icons/settings").At(right: 24, top: 19),
        Ui.Row(32, SideButton("missions", missions), SideButton("gift", gifts),
            Cell(RewardState.ToCome), Cell(RewardState.Ready), Cell(RewardState.Claimed), Cell(RewardState.Locked))
            .At(left: 24, top: 140),
        Ui.Frame(
            Ui.Title(rewards),
            Ui.Row(12, Card(Ui.HeroCard(), "broccoli", Rarity.Rare), Card(Ui.SlotCard(), "carrot", Rarity.Common), Ui.EmptySlot(),
                Ui.Column(12, Tag(), Time(), Ui.Pill(Ui.Label("3/12"), 56))),
            Tabs(),
            Row(36, "green"),
            Row(12, null),
            Ui.Row(24, Stat("attack", attack, "126", "+14").Grow(), Stat("health", health, "1,240").Grow()),
            Ui.Divider(not_found_yet),
            Ui.Row(24,
                Ui.Button(choose, ButtonColor.Blue).Grow(),
                Price(upgrade, ButtonColor.Green, 120).Grow(),
                Price(buy, ButtonColor.Gold, 9999).Grow()))
            .At(top: 420),
        Ui.TabBar(1,
            new(Ui.MenuTab("icons/shop", shop), null),
            new(Ui.MenuTab("icons/sword", battle), null),
            new(Ui.MenuTab("icons/artifact", artifacts), null)),
    ]);

    /// <summary>
    /// The currency is the same for all counters here; icon and text are what tells them apart.
    /// </summary>
    private static Row Counter(string icon, string value) =>
        Ui.Counter(CurrencyType.Gem, Ui.Image($"icons/{icon}"), Ui.Label(value, 36), Ui.PlusButton());

    private static BaseButton SideButton(string icon, LocalizationKey word)
    {
        // The negative distances push the badge 16 units out over the button's top right corner.
        var badge = Ui.Badge().At(top: -16, right: -16);
        badge.Count = 2;
        return Ui.SideButton($"icons/{icon}", Ui.Label(word, 28)).With(badge);
    }

    private static RewardCell Cell(RewardState state)
    {
        var cell = Ui.RewardCell();
        cell.Show(Art.Get("icons/tool-heap"), "x15", Rarity.Epic);
        cell.State = state;
        return cell;
    }

    /// <summary>
    /// Name, level, badge and card numbers are the same for all cards, so "carrot" also bears the
    /// broccoli title; the frame, hero and rarity differ.
    /// </summary>
    private static HeroCard Card(HeroCard card, string hero, Rarity rarity)
    {
        (card.Rarity, card.Level, card.IsNew, card.Name) = (rarity, 4, true, LocalizationService.Get(broccoli_title));
        card.ClassBadge = Art.Get("icons/class/tank-badge");
        card.SetHero(hero);
        card.SetCards(12, 10);
        return card;
    }

    private static RarityTag Tag()
    {
        var tag = Ui.RarityTag();
        tag.Rarity = Rarity.Rare;
        return tag;
    }

    private static RemainingTimeLabel Time()
    {
        var time = Ui.Countdown(48);
        time.SetRemainingTime(19_000);
        return time;
    }

    private static Row Tabs()
    {
        // Kept in variables because the same two tabs are needed twice: as children of the row and
        // for the TabsUI that is attached to it.
        var (first, second) = (Ui.InsetTab("icons/star", mastery), Ui.InsetTab("icons/cards", skill));
        return Ui.Row(16, Align.Stretch, first.Grow(), second.Grow()).Height(74)
            .Also(new TabsUI(new(first, null), new(second, null)));
    }

    /// <summary>
    /// Out of 36: Row(36, "green") has a full bar and an active button, Row(12, null) a bar filled
    /// to a third and a grey button. Without a color the bar is gold, while the row itself gets
    /// null.
    /// </summary>
    private static ListRow Row(int done, string color)
    {
        var bar = Ui.Bar(color ?? "gold", 42, Ui.Label($"{done}/36", 30));
        // The f matters, as whole numbers would give 0 for 12 / 36. Without animation the bar has
        // its final length in the first picture.
        bar.SetFill(done / 36f, animate: false);
        var button = Ui.Button(claim).Size(176, 100);
        button.IsGrey = done < 36;
        var row = Ui.ListRow(157,
            Ui.Image("icons/hammer").Size(90),
            Ui.Column(4, Align.Stretch, Ui.Words(tap_a_slot, 30), bar).Grow(),
            button);
        row.Color = color;
        return row;
    }

    /// <summary>
    /// An empty gain stands for no gain: attack shows "+14", health shows none.
    /// </summary>
    private static StatRow Stat(string icon, LocalizationKey name, string value, string gain = "")
    {
        var row = Ui.StatRow();
        row.Show(Art.Get($"icons/stat/{icon}"), LocalizationService.Get(name), value, gain);
        return row;
    }

    private static PriceButton Price(LocalizationKey word, ButtonColor color, int amount)
    {
        var button = Ui.PriceButton(word, color);
        // Below 1000 counts as affordable, so 120 and 9999 show both looks of the button.
        button.SetPrice(CurrencyType.Gem, amount, isAffordable: amount < 1000);
        return button;
    }
}
