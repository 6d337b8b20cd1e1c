namespace Sproutmere.Farm;

/// <summary>A pack of fertilizer that is for sale.</summary>
public sealed class NeedMoreFertilizerItemView : Component
{
    private readonly Label _amountText = Ui.Label("", 62);
    private readonly Label _bonusText = Ui.Gain("", 40);
    private readonly Label _priceText = Ui.Label("", 44);
    private FertilizerOfferType _type;
    private BaseButton _buyButton;
    private FertilizerOfferManager _manager;

    /// <param name="sacks">How many lie in each row of the picture, from the top.</param>
    public static NeedMoreFertilizerItemView Template(
        FertilizerOfferType type, Rarity color, ButtonColor buttonColor, params int[] sacks) =>
        Ui.View<NeedMoreFertilizerItemView>(item =>
        {
            item._type = type;
            item._buyButton = Ui.Button(item._priceText, buttonColor);
            var size = sacks.Max() switch { 1 => 150, 2 => 120, _ => 86 };
            return Ui.Column(0, Align.Stretch,
                    Ui.Area(Ui.Rays(330, Color.White.WithAlpha(0.5f)), Heap.Of("icons/fertilizer", size, sacks)).Height(250),
                    item._amountText, item._bonusText, Ui.Space(), item._buyButton.Height(104))
                .On(Art.Get("icons/rarity/square-common").Of(color).Name, new(18, 20, 18, 26)).Height(556);
        });

    public void Construct(FertilizerOfferManager manager) => _manager = manager;

    protected override void OnCreated() => _buyButton.Clicked += Buy;

    protected override void OnEnabled()
    {
        var offer = _manager.GetData(_type);
        _priceText.Text = _manager.GetPrice(_type);
        _amountText.Text = $"{offer.amount:N0}";
        _bonusText.Text = $"+{offer.bonus}";
        _bonusText.Object.Active = offer.bonus > 0;
    }

    private void Buy()
    {
        _buyButton.Interactable = false;
        _manager.Purchase(_type, result =>
        {
            _buyButton.Interactable = true;
            if (result.IsSuccess)
                Object.FindAbove<IPopup>().Hide();
        });
    }
}
