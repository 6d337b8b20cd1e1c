namespace Sproutmere.Farm;

/// <summary>A bed with its crop. The tag with the weight is only seen while the bed is chosen, or for a moment after a boost.</summary>
public sealed class FarmFieldSlotView : Component
{
    private const float TagRevealDuration = 2;
    private const float Width = 488;
    private const float Height = 290; // with the room for the crop above the bed
    private const float Middle = 47; // above that of the bed
    private const float TagHeight = 232; // of a grown crop
    private const float TagStep = 50; // lower for each stage before, so that nobody takes it for a sign of the bed behind

    private readonly FarmPlantView _plant = FarmPlantView.Template();
    private readonly SceneObject _frameActive = new Sprite { Picture = Art.Get("board/farm-bed-chosen") }.Put();
    private Vector2 _place;
    private Tween _tagReveal;

    public BaseButton Button { get; } = new();

    /// <summary>To be put above all beds.</summary>
    public FarmWeightTagView Tag { get; } = FarmWeightTagView.Template();

    public bool IsSelected { get; private set; }

    /// <summary>Where things fly that are for the crop.</summary>
    public SceneObject PlantAnchor => _plant;

    /// <param name="place">The middle of the bed, from the upper left corner of the screen.</param>
    public static FarmFieldSlotView Template(Vector2 place, float scale) => Ui.View<FarmFieldSlotView>(slot =>
    {
        slot._place = place;
        var bed = Ui.Area(slot._frameActive, new Sprite { Picture = Art.Get("board/farm-bed") }.Put(), slot._plant)
            .Size(0).CentreAt(Width / 2, Height / 2 + Middle);
        bed.Transform.LocalScale = new(scale);
        return Ui.Area(bed).Size(Width, Height).CentreAt(place.X, place.Y - Middle).Also(slot.Button);
    });

    /// <param name="plant">Null for an empty field.</param>
    public void UpdateView(FarmFieldState state, FarmPlantData plant, bool animate)
    {
        _plant.UpdateView(plant?.GetStageSprite(state.growthStageIndex), state.scale, state.groundScale, animate);
        if (plant != null)
        {
            var stagesToGrow = plant.GrowthStages.Count - 1 - state.growthStageIndex;
            Tag.CentreAt(_place.X, _place.Y - TagHeight + stagesToGrow * TagStep);
            Tag.UpdateView(state, plant.Icon, animate);
            return;
        }

        _tagReveal?.Kill();
        SetSelected(false);
    }

    public void SetSelected(bool isSelected)
    {
        IsSelected = _frameActive.Active = isSelected;
        ShowTag();
    }

    public void PlayFertilize()
    {
        _plant.PlayFertilize();
        _tagReveal?.Kill();
        _tagReveal = this.After(TagRevealDuration, ShowTag).Unscaled().WhileActive();
        ShowTag();
    }

    public void PlayHarvest() => _plant.PlayHarvest();

    protected override void OnDisabled() => Tag.Object.Active = false;

    private void ShowTag() => Tag.Object.Active = IsSelected || _tagReveal is { IsRunning: true };
}
