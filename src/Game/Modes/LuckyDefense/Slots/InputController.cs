namespace Sproutmere.LuckyDefense;

/// <summary>What the player does on the field: a tap on heroes offers to merge or sell them, a drag to another slot swaps both.</summary>
public sealed class InputController : PointerArea
{
    private const float MaxTapDistance = 10; // screen units
    private const float MaxTapDuration = 0.5f; // seconds

    private Slot _activeSlot; // in hand
    private Slot _targetSlot;
    private Vector2 _pressPoint;
    private double _pressTime;
    private bool _isDragging;

    private SlotsController _slots;
    private SlotMarks _marks;
    private LevelManager _level;

    public override bool ShowsHand => _activeSlot != null || SlotAtPointer is { FirstHero: not null };

    private Slot SlotAtPointer => _slots.FindAt(Loop.Display.ToWorld(Loop.Pointer.Position));

    public void Construct(SlotsController slots, SlotMarks marks, LevelManager level) => (_slots, _marks, _level) = (slots, marks, level);

    protected override void OnPressed()
    {
        if (_level.IsLevelEnded || SlotAtPointer is not { FirstHero: not null, IsSettled: true } slot)
            return;

        (_activeSlot, _targetSlot, _isDragging) = (slot, null, false);
        (_pressPoint, _pressTime) = (Loop.Pointer.Position, Loop.Time.UnscaledSeconds);
    }

    protected override void OnUpdate()
    {
        if (_activeSlot == null)
            return;

        if (!_activeSlot.IsSettled || _level.IsLevelEnded || Loop.Time.Scale == 0) // a hero has joined it, all is over, or the settings are open
            LetGo();
        else if (Loop.Input.IsHeld)
            Drag();
        else
            Release();
    }

    protected override void OnDisabled() => LetGo();

    private void Drag()
    {
        _isDragging |= Vector2.Distance(_pressPoint, Loop.Pointer.Position) >= MaxTapDistance
            || Loop.Time.UnscaledSeconds - _pressTime >= MaxTapDuration;
        if (!_isDragging)
            return;

        if (SlotAtPointer is { } slot)
            _targetSlot = slot.IsSettled ? slot : null; // where somebody is about to land, a drop does nothing
        _marks.ShowDrag(_activeSlot, _targetSlot);
    }

    // A drop beside all slots counts for the last one on the way.
    private void Release()
    {
        var (source, target, wasDragged) = (_activeSlot, _targetSlot, _isDragging);
        LetGo();
        if (!wasDragged)
            Scene.Popup<HeroInfoPopup>().View(source);
        else if (target != null && target != source && target.IsSettled)
        {
            _marks.Choose(null); // the buttons of one of them may still be fading, and would lower the heroes of the other
            _slots.Move(source, target);
        }
    }

    private void LetGo()
    {
        _activeSlot = null;
        _marks.HideDrag();
    }
}
