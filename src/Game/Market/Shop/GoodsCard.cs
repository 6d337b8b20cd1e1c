using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// A card of the shop: some goods and, on a plate at its foot, what they cost. It takes the press as a whole. Its views say what
/// a press does, and which of its states it shows.
/// </summary>
public sealed class GoodsCard : CostlyButton
{
    private const float WaitingAlpha = 0.5f;

    private static readonly Color TooDear = Color.Parse("#EF6B50");

    internal Group Goods;
    internal Row Plate;
    internal RemainingTimeLabel Countdown;
    internal RewardedAdCostVisual AdSign;
    internal Label PriceText;
    internal Badge Dot;
    internal SceneObject LockedCover;
    internal Label ConditionText;
    internal SceneObject ClaimedCover;

    /// <summary>The colour of the card: green for what costs nothing.</summary>
    public Rarity Rarity
    {
        set
        {
            var ground = Object.Get<Image>();
            ground.Picture = ground.Picture.Of(value);
        }
    }

    /// <summary>Why the player can't have it yet; empty if he can.</summary>
    public string Condition
    {
        set
        {
            ConditionText.Text = value;
            LockedCover.Active = value != "";
            ShowPlate();
        }
    }

    /// <summary>Nothing is left of it.</summary>
    public bool IsClaimed
    {
        set
        {
            ClaimedCover.Active = value;
            ShowPlate();
        }
    }

    /// <summary>Marks it with a red dot: it can be taken for nothing.</summary>
    public bool IsWaiting { set => Dot.IsOn = value; }

    public void ShowFree() => ShowCost(LocalizationService.Get(free, CaseStyle.UpperCase));

    /// <param name="ad">What reports call it.</param>
    /// <param name="word">Stands beside the sign of an ad or, for whoever has some, of a skip-it.</param>
    public void ShowAd(string ad, LocalizationKey word)
    {
        AdSign.Ad = ad;
        ShowCost(LocalizationService.Get(word, CaseStyle.UpperCase));
        AdSign.Object.Active = true;
    }

    /// <summary>A price that the player can't pay is red; the card still answers.</summary>
    public void ShowPrice(Currency price, bool isAffordable)
    {
        ShowCost($"<sprite={CurrencySettings.Of(price.type).atlasIndex}> {GameUtilities.ChangeMoneyFormat(price.amount)}");
        PriceText.Style = PriceText.Style with { Fill = isAffordable ? Color.White : TooDear };
    }

    /// <summary>A countdown in place of the cost: it can't be had before.</summary>
    public void ShowWait(Func<float> getSeconds)
    {
        ShowCost("");
        Countdown.SetRemainingTimeFetcher(getSeconds);
        SetWaits(true);
    }

    /// <summary>Any other cost, such as "$4.99". Without one, the plate is gone.</summary>
    public void ShowCost(string cost)
    {
        AdSign.Object.Active = false;
        PriceText.Text = cost;
        PriceText.Style = PriceText.Style with { Fill = Color.White };
        SetWaits(false);
    }

    private void SetWaits(bool waits)
    {
        Countdown.Object.Active = waits;
        Goods.Alpha = Object.Get<Image>().Alpha = waits ? WaitingAlpha : 1;
        ShowPlate();
    }

    // Under a cover, the cost would only disturb.
    private void ShowPlate() =>
        Plate.Object.Active = PriceText.Text != "" && !Countdown.Object.Active && !LockedCover.Active && !ClaimedCover.Active;
}

partial class Ui
{
    /// <summary>A card with goods, 321 wide, to be filled by a view.</summary>
    public static GoodsCard GoodsCard(float height, params ReadOnlySpan<SceneObject> goods)
    {
        var card = new GoodsCard();
        return Press(card, "icons/rarity/square-common",
        [
            Area(Rays(height * 1.7f, Color.White.WithAlpha(0.4f))).At(14, 14, 14, 20).Also(new Clip()),
            card.Goods = Group(goods),
            card.Plate = Row(8, (card.AdSign = AdSign(62)).Hidden(), card.PriceText = Label("", 46))
                .On("ui/button-primary", new(14, 0, 14, FaceRise)).Height(88).At(left: 13, right: 13, bottom: 17),
            (card.Countdown = Countdown(54)).At(bottom: 36).Hidden(),
            card.ClaimedCover = Area(
                Cover("#FFF9EAA8"),
                Image("icons/check").Size(130).At(top: height * 0.3f),
                Label(LocalizationKey.claimed, new TextStyle { Size = 42, Fill = Color.Parse("#B8F25C") })
                    .At(left: 16, right: 16, bottom: 30)).Hidden(),
            card.LockedCover = LockedCover(
                Image("icons/lock").Size(96).At(top: height * 0.18f),
                (card.ConditionText = Label("", new TextStyle { Size = 34, SmallestSize = 22, Wrap = true }))
                    .Height(82).At(left: 16, right: 16, bottom: height * 0.09f)).Hidden(),
            (card.Dot = Badge()).At(top: -14, right: -14),
        ]).Size(321, height);
    }

    /// <summary>Darkens a card of the shop that the player can't have yet.</summary>
    public static SceneObject LockedCover(params ReadOnlySpan<SceneObject> signs) => Area([Cover("#2A1230F8"), .. signs]);

    private static Patch Cover(string color) => Patch(Color.Parse(color), 34).At(4, 4, 4, 10);
}
