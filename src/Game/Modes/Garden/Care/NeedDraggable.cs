using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>
/// A tool on its stand. The player drags it onto a plant; if the plant wants it, the tool does its work there and flies home.
/// The care counts when the work is done.
/// </summary>
public abstract class NeedDraggable : Component
{
    private const float MaxTapDistance = 10; // a longer way is a drag
    private const float MaxTapDuration = 0.5f; // seconds; so is a longer press
    private const float SnapSeconds = 0.18f;
    private const float ReturnSeconds = 0.35f;
    private const float LiftedScale = 1.08f;
    private const float FollowSpeed = 22; // shares a second of the way to the pointer
    private const float MostTilt = 16; // degrees, in a fast hand
    private const float TiltPerUnit = 0.5f;

    private readonly Sprite _shadow = new() { Picture = Art.Get("rig/shared/shadow") };
    private NeedManager _needs;
    private GardenView _garden;
    private Vector2 _stand;
    private Vector2 _pressedAt;
    private double _pressedSince;
    private ToolState _state;
    private VaseSlot _target;

    public abstract PlantNeedType NeedType { get; }

    /// <summary>It is at work or on its way home.</summary>
    public bool IsBusy => _state == ToolState.Busy;

    /// <summary>What the player takes in hand.</summary>
    public PointerArea TouchArea { get; } = new();

    protected Sprite Picture { get; private set; }

    /// <summary>Where it is held, from its foot.</summary>
    protected abstract Vector2 Grip { get; }

    public static T Template<T>(string picture) where T : NeedDraggable, new()
    {
        var tool = new T();
        tool.Picture = new Sprite { Picture = Art.Get(picture) };
        tool.TouchArea.Pressed += tool.OnPressed;
        tool.TouchArea.Clicked += tool.CallPlants;
        var size = tool.Picture.Picture.Size;
        return new SceneObject(typeof(T).Name).With(
            tool._shadow.Put(0, 0, 1.7f),
            tool.Picture.Put(),
            Ui.Area().Size(size.X, size.Y).CentreAt(0, -size.Y / 2).Also(tool.TouchArea)).Add(tool);
    }

    public void Construct(NeedManager needs, GardenView garden) => (_needs, _garden) = (needs, garden);

    /// <summary>Goes to a plant that asks for it, or says why it doesn't.</summary>
    public bool TrySendTo(VaseSlot slot)
    {
        var reason = _needs.GetUnwantedReason(slot.VaseIndex, NeedType) ?? _needs.GetApplyBlockedReason(slot.VaseIndex, NeedType)
            ?? (IsBusy ? LocalizationService.Get(already_applying_care) : null);
        if (reason != null)
            Toast.Show(reason);
        else
            StartPourOnPlant(slot);
        return reason == null;
    }

    /// <summary>Goes to a plant and does its work there, whoever sent it.</summary>
    public void StartPourOnPlant(VaseSlot slot) => Work(slot).Forget();

    /// <summary>The tool's motions at a plant, from its arrival to the end of its work.</summary>
    protected abstract Task Pour(VaseSlot slot);

    /// <summary>Where its foot is while it works, and whether it looks the other way.</summary>
    protected abstract (Vector2 Point, bool IsMirrored) PlaceAt(VaseSlot slot);

    protected override void OnStarted() => _stand = Transform.Point;

    protected override void OnUpdate()
    {
        _shadow.Object.Active = _state == ToolState.Resting;
        Picture.Look = new Look { Grey = _needs.CanStartNeedDrag(NeedType) ? 0 : 1 };
        if (_state == ToolState.Pressed)
            WaitForDrag();
        else if (_state == ToolState.Held)
            Follow();
    }

    private void OnPressed()
    {
        if (_state != ToolState.Resting)
            return;

        if (!_needs.CanStartNeedDrag(NeedType))
        {
            Toast.Show(LocalizationService.Get(no_usage_left));
            return;
        }

        AudioManager.Instance.PlaySound(AudioType.TouchFieldGarden);
        (_state, _pressedAt, _pressedSince) = (ToolState.Pressed, Loop.Input.Pointer, Loop.Time.Seconds);
        Transform.ScaleTo(LiftedScale, SnapSeconds).Ease(Ease.OutBack);
    }

    /// <summary>Those who need it answer a tap.</summary>
    private void CallPlants()
    {
        foreach (var slot in _garden.Slots.Where(slot => _needs.GetActiveNeed(slot.VaseIndex) == NeedType))
            slot.Pot.Plant.Notice();
    }

    private void WaitForDrag()
    {
        if (!Loop.Input.IsHeld)
            Return(); // it was only a tap
        else if (Vector2.Distance(Loop.Input.Pointer, _pressedAt) >= MaxTapDistance || Loop.Time.Seconds - _pressedSince >= MaxTapDuration)
            _state = ToolState.Held;
    }

    private void Follow()
    {
        var target = FindTarget();
        if (!Loop.Input.IsHeld)
        {
            Drop(target);
            return;
        }

        // It lags a little behind and swings, as something with weight does.
        var way = (Loop.Input.Pointer - Grip - Transform.Point) * MathF.Min(1, FollowSpeed * Loop.Time.Delta);
        Transform.Point += way;
        var tilt = Math.Clamp(-way.X * TiltPerUnit, -MostTilt, MostTilt);
        Transform.LocalRotation += (tilt - Transform.LocalRotation) * MathF.Min(1, FollowSpeed / 2 * Loop.Time.Delta);
        if (target != null && target != _target)
            target.Pot.Plant.Notice();
        _target = target;
    }

    private void Drop(VaseSlot target)
    {
        _target = null;
        if (target == null)
            Return();
        else if (_needs.GetApplyBlockedReason(target.VaseIndex, NeedType) is { } reason)
        {
            Toast.Show(reason);
            Return();
        }
        else
            StartPourOnPlant(target);
    }

    // Beside a plant that still grows, a ripe one is out of the way.
    private VaseSlot FindTarget() =>
        _garden.Slots.Where(slot => slot.HasPlant && slot.Covers(Loop.Input.Pointer)).MaxBy(slot => slot.IsGrowing);

    private async Task Work(VaseSlot slot)
    {
        _state = ToolState.Busy;
        slot.IsInCare = true;
        var (place, isMirrored) = PlaceAt(slot);
        Transform.KillTweens();
        Transform.LocalScale = new(isMirrored ? -1 : 1, 1);
        Transform.RotateTo(0, SnapSeconds);
        await Transform.MoveTo(place, SnapSeconds).Ease(Ease.OutSine).Task;
        await Pour(slot);
        slot.IsInCare = false;
        if (!_needs.TryApplyNeed(slot.VaseIndex, NeedType)) // the sun has helped it meanwhile, or it has ripened
            Toast.Show(_needs.GetApplyBlockedReason(slot.VaseIndex, NeedType));
        Return();
    }

    private void Return()
    {
        _state = ToolState.Busy;
        Transform.KillTweens();
        Transform.RotateTo(0, ReturnSeconds);
        Transform.ScaleTo(1, ReturnSeconds);
        Transform.MoveTo(_stand, ReturnSeconds).Ease(Ease.OutCubic).Then(() => _state = ToolState.Resting);
    }

    private enum ToolState
    {
        Resting,
        Pressed,
        Held,
        Busy,
    }
}
