namespace Sproutmere;

/// <summary>Something that stands on a slot, or that the player has in hand.</summary>
public abstract class Placeable : Component
{
    private SignalBus _signalBus;

    public PlaceableSettings Settings { get; private set; }
    public PlaceableType PlaceableType => Settings?.type ?? PlaceableType.Undefined;

    /// <summary>Where it stands, or null.</summary>
    public Slot Slot { get; private set; }

    /// <summary>The point that has to be over a slot to place it there.</summary>
    public virtual Vector2 PlacementPoint => Transform.Point;

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    /// <summary>Says what it is.</summary>
    public void SetData(PlaceableSettings settings)
    {
        Settings = settings;
        OnDataSet();
    }

    /// <summary>Called when it is placed on a slot.</summary>
    public void Placed(Slot slot)
    {
        Slot = slot;
        OnPlaced();
    }

    /// <summary>Whether something with these settings can be merged into this.</summary>
    public bool CanMerge(PlaceableSettings settings) =>
        !Slot.BaseController.IsDestroyed && !Slot.IsBlocked() && MergeRule.Allows(Settings, settings);

    protected virtual void OnDataSet() { }

    protected virtual void OnPlaced() { }

    protected virtual void ChangeState(WaveState state) { }

    protected override void OnCreated() => _signalBus.Subscribe<WaveStateSignal>(signal => ChangeState(signal.state));

    protected string GetPlacementOwnerLabel() =>
        Slot?.BaseController is not { } farm ? "Unknown" : farm.IsPvPEnemy() ? "Opponent" : "Player";
}
