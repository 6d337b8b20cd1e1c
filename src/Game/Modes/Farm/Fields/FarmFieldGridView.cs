namespace Sproutmere.Farm;

/// <summary>All beds of the farm. One of them can be chosen.</summary>
public sealed class FarmFieldGridView : FarmClockView
{
    public const int NoSelection = -1;

    private readonly List<FarmFieldSlotView> _slots = [];
    private FarmFieldManager _fields;
    private FarmSettings _settings;

    public event Action<int> FieldTapped;

    public int SelectedIndex { get; private set; } = NoSelection;

    public static FarmFieldGridView Template(FarmMap map) => Ui.View<FarmFieldGridView>(grid =>
    {
        grid._slots.AddRange(map.Beds.Select(bed => FarmFieldSlotView.Template(bed.Point, bed.Scale)));
        return Ui.Area([.. grid._slots]).With([.. grid._slots.Select(slot => slot.Tag)]); // the tags lie above all crops
    });

    public void Construct(FarmFieldManager fields, FarmSettings settings) => (_fields, _settings) = (fields, settings);

    public UiRect GetSlotRect(int fieldIndex) => _slots[fieldIndex].Rect;

    public SceneObject GetPlantAnchor(int fieldIndex) => _slots[fieldIndex].PlantAnchor;

    /// <param name="fieldIndex"><see cref="NoSelection"/> for none.</param>
    public void SetSelectedField(int fieldIndex)
    {
        SelectedIndex = fieldIndex;
        foreach (var (i, slot) in _slots.Index())
            slot.SetSelected(i == fieldIndex);
    }

    public void ClearSelection() => SetSelectedField(NoSelection);

    public void PlayHarvest(int fieldIndex) => _slots[fieldIndex].PlayHarvest();

    public void PlayFertilize(int fieldIndex) => _slots[fieldIndex].PlayFertilize();

    protected override void OnCreated()
    {
        foreach (var (i, slot) in _slots.Index())
            slot.Button.Clicked += () => FieldTapped?.Invoke(i);
    }

    protected override void OnEnabled()
    {
        _fields.FieldsChanged += OnFieldsChanged;
        ClearSelection();
        base.OnEnabled();
    }

    protected override void OnDisabled() => _fields.FieldsChanged -= OnFieldsChanged;

    protected override void Refresh() => Refresh(animate: false);

    private void OnFieldsChanged() => Refresh(animate: true);

    private void Refresh(bool animate)
    {
        foreach (var (i, slot) in _slots.Index())
        {
            var state = _fields.GetFieldState(i);
            slot.UpdateView(state, _settings.Plants.Get(state.plantId), animate);
        }

        if (SelectedIndex != NoSelection && !_slots[SelectedIndex].IsSelected)
            SelectedIndex = NoSelection; // it is empty now
    }
}
