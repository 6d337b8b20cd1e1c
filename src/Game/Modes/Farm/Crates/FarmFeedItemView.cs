using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>The crate of a crop.</summary>
public sealed class FarmFeedItemView : Component
{
    private const float EmptyAlpha = 0.45f;

    private readonly Image _crateIcon;
    private readonly Image _gradeIcon = Ui.Image("icons/farm/weight-common");
    private readonly Label _amountText = Ui.Label("", 30);
    private readonly BaseButton _feedButton = Ui.Button(Ui.Label(feed, 40));

    private FarmFeedItemView(FarmPlantData plant)
    {
        Plant = plant;
        _crateIcon = Ui.Image(plant.CrateIcon);
    }

    public event Action<FarmFeedItemView> FeedRequested;

    public FarmPlantData Plant { get; }

    /// <summary>Where the crops come from.</summary>
    public Vector2 FlightOrigin => _crateIcon.Transform.Point;

    public static FarmFeedItemView Template(FarmPlantData plant)
    {
        var item = new FarmFeedItemView(plant);
        return Ui.Column(2,
                Ui.Sentence(plant.NameKey, 30).Width(178),
                item._crateIcon.Size(136),
                Ui.Row(0, item._gradeIcon.Size(44), item._amountText).Height(52),
                item._feedButton.Size(168, 90))
            .On("ui/panel-inset", new(6, 14, 6, 16)).Size(190, 368).Object.Add(item);
    }

    /// <param name="canFeed">No animal is eating now.</param>
    public void UpdateView(FarmInventoryState state, bool canFeed)
    {
        _crateIcon.Alpha = state.HasStock ? 1 : EmptyAlpha;
        _gradeIcon.Object.Active = state.HasStock;
        _gradeIcon.Picture = _gradeIcon.Picture.Of(Plant.WeightGrades[state.weightGrade].Rarity);
        _amountText.Text = $"{state.weight:0.0} KG";
        _feedButton.Interactable = canFeed && state.HasStock;
        _feedButton.IsGrey = !_feedButton.Interactable;
    }

    protected override void OnCreated() => _feedButton.Clicked += () => FeedRequested?.Invoke(this);
}
