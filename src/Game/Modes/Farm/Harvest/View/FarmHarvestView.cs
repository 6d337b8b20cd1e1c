using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>
/// One swipe with the scythe brings in the harvest: it cuts what it passes, and what is left follows by itself when it is lifted.
/// </summary>
public sealed class FarmHarvestView : Component
{
    private const float SampleStep = 40; // units between two cuts of a fast swipe
    private const float ReturnDuration = 0.25f;
    private const float BeckonDegrees = 14;
    private const float BeckonPause = 1.2f;
    private const float BackstopStagger = 0.06f; // seconds between the crops that are cut by themselves

    private static readonly Color PaleGold = Color.Parse("#FFE98A");
    private static readonly Vector2 BladeOffset = new(-40, 60); // from the finger
    private static readonly Vector2 ScytheHome = new(640, 720);

    private readonly SceneObject _scythe = new SceneObject("Scythe").With(
        new BladeTrail().Put(BladeOffset.X, BladeOffset.Y), new Sprite { Picture = Art.Get("board/farm-scythe") }.Put());
    private readonly PointerArea _input = new();
    private readonly List<int> _ripe = []; // fields still to be cut
    private FarmFieldManager _fields;
    private FarmSettings _settings;
    private FarmFieldGridView _grid;
    private FarmHarvestDrops _drops;
    private Vector2 _lastPoint;
    private bool _isSwiping;
    private bool _hasCut;

    /// <summary>Once for each harvest, when the last field is cut.</summary>
    public event Action HarvestCompleted;

    public bool IsOpen => Object.Active;

    private Transform Scythe => _scythe.Transform;

    public static FarmHarvestView Template(FarmFieldGridView grid, FarmHarvestDrops drops) => Ui.View<FarmHarvestView>(view =>
    {
        (view._grid, view._drops) = (grid, drops);
        return Ui.Area(
            Ui.Column(-4, Ui.Label(harvest_ready, 60), Ui.Label(harvest_info, new TextStyle { Size = 36, Fill = PaleGold }))
                .On("icons/ui/toast", new(40, 24, 40, 34)).Width(812).CentreAt(540, 1604),
            view._scythe).Also(view._input).Hidden();
    });

    public void Construct(FarmFieldManager fields, FarmSettings settings) => (_fields, _settings) = (fields, settings);

    public void Open()
    {
        _ripe.Clear();
        _ripe.AddRange(Enumerable.Range(0, _fields.FieldCount).Where(field => _fields.GetFieldState(field).isHarvestReady));
        _isSwiping = _hasCut = false;
        _grid.ClearSelection();
        Object.Active = true;
        Beckon();
    }

    public void Close() => Object.Active = false;

    protected override void OnCreated()
    {
        _input.Pressed += OnPressed;
        _input.Released += OnReleased;
    }

    protected override void OnUpdate()
    {
        if (_isSwiping)
            Swipe();
    }

    protected override void OnDisabled()
    {
        _isSwiping = false;
        this.KillTweens();
    }

    private void Beckon()
    {
        Scythe.Point = ScytheHome;
        Scythe.LocalRotation = 0;
        Scythe.PunchRotation(BeckonDegrees, 1, vibrato: 3).Delay(BeckonPause).Loops(-1).Unscaled().WhileActive();
    }

    private void OnPressed()
    {
        if (_hasCut)
            return; // the rest comes by itself

        Scythe.KillTweens();
        Scythe.LocalRotation = 0;
        _lastPoint = Loop.Pointer.Position;
        _isSwiping = true;
    }

    private void OnReleased()
    {
        if (!_isSwiping)
            return;

        Swipe();
        _isSwiping = false;
        if (_hasCut)
            HarvestRemaining();
        else
            Scythe.MoveTo(ScytheHome, ReturnDuration).Ease(Ease.OutQuad).Unscaled().Then(Beckon);
    }

    private void Swipe()
    {
        var (from, to) = (_lastPoint, Loop.Pointer.Position);
        _lastPoint = Scythe.Point = to;
        var samples = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(from, to) / SampleStep));
        for (var i = 1; i <= samples; i++)
            CutAt(Vector2.Lerp(from, to, i / (float)samples) + BladeOffset);
    }

    private void CutAt(Vector2 point)
    {
        foreach (var field in _ripe.Where(field => _grid.GetSlotRect(field).Contains(point)).ToArray())
            Cut(field);
    }

    private void HarvestRemaining()
    {
        var rest = this.Sequence().Unscaled();
        foreach (var field in _ripe)
            rest.Append(() => Cut(field)).Wait(BackstopStagger);
    }

    private void Cut(int field)
    {
        _ripe.Remove(field);
        var state = _fields.GetFieldState(field);
        if (_fields.Harvest(field) == FarmFieldActionResult.Success)
        {
            _hasCut = true;
            AudioManager.Instance.PlaySound(AudioType.FarmHarvest);
            _grid.PlayHarvest(field);
            if (_settings.Plants.Get(state.plantId) is { } plant)
                _drops.Drop(plant.Icon, state.weight, _grid.GetPlantAnchor(field));
        }

        if (_ripe.Count == 0)
            HarvestCompleted?.Invoke();
    }
}
