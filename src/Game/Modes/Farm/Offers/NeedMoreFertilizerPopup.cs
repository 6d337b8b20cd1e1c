using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Sells fertilizer in three sizes.</summary>
public sealed class NeedMoreFertilizerPopup : IPopup, IOnDemand
{
    /// <summary>How large the sacks are, and how many lie in each row, from the top.</summary>
    private static readonly (float Size, int[] Rows)[] Heaps = [(150, [1]), (120, [1, 2]), (86, [2, 3])];

    private readonly Row _offers = Ui.Row(24, Align.Stretch);
    private FertilizerOfferManager _manager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Fertilizer];

    public static SceneObject Template() => Ui.Popup<NeedMoreFertilizerPopup>(popup => [Ui.Title(fertilizer), popup._offers]);

    public void Construct(FertilizerOfferManager manager) => _manager = manager;

    protected override void OnInit()
    {
        foreach (var (size, heap) in Heaps.Index())
        {
            var type = FertilizerOfferType.Tier1 + size;
            var offer = _manager.GetData(type);
            var button = Ui.SizeButton(size, _manager.GetPrice(type), () => _manager.Purchase(type, Hide));
            _offers.With(Ui.SizeOffer(size, Heap.Of("icons/fertilizer", heap.Size, heap.Rows), offer.amount, offer.bonus, button));
        }
    }
}
