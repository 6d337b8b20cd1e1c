using LevelEditor;

namespace Sproutmere;

/// <summary>The look of a slot for plants.</summary>
partial class PlantSlot
{
    // For the sparks that jump from a merge to its neighbours
    private const float SparkHeight = 2; // world units
    private const float SparkSeconds = 0.4f;

    private const float StandingPlace = -14; // plants stand a little before the middle, in units of the pictures

    private static readonly float[] PlantScales = [0.36f, 0.45f, 0.5f];

    private readonly Sprite _rise = new() { Picture = Art.Get("icons/upgrade"), Order = 1 };
    private bool _mayMerge;

    /// <summary>Where plants stand, in the scale of their ring.</summary>
    internal SceneObject Stand { get; } = new("Stand");

    protected SlotGround Ground { get; private set; }

    /// <summary>Shows that the plant here could merge with the one in hand.</summary>
    public bool MayMerge
    {
        set
        {
            _mayMerge = value;
            Ground.IsLit = value || IsMeant;
        }
    }

    public override float DistanceTo(Vector2 point) => MathF.Min(
        IsOccupied() ? Plant.DistanceTo(point) : float.MaxValue,
        IsBlocked() ? Blocker.Figure.DistanceTo(point) : float.MaxValue);

    // A free slot only lights up when the plant is over it; otherwise most of the board would be gold.
    public override void SetIndicatorState(bool state, Placeable placeable)
    {
    }

    public override void ShowPlacementIndicator(Placeable placeable)
    {
        if (!TakesDrops)
            return;

        Ground.IsLit = true;
        if (!IsOccupied() || !SlottedPlaceable.CanMerge(placeable.Settings))
            return;

        foreach (var neighbor in SlotsManager.GetMergeNeighbors(this, Repository.GetMerged(placeable.Settings)))
            neighbor.SetMergeHighlightState(true);
    }

    public override void ResetPlacementIndicator()
    {
        Ground.IsLit = _mayMerge || IsMeant;
        SetMergeHighlightState(false);
    }

    /// <summary>Shows that a merge would reach this slot, and raise the plant here or weaken the blocker.</summary>
    public void SetMergeHighlightState(bool state)
    {
        Ground.IsInReach = state;
        if (IsBlocked())
        {
            Blocker.SetMergeHighlightState(state);
            return;
        }

        var isRising = state && IsOccupied() && Plant.IsShown && SlottedPlaceable.CanMerge(SlottedPlaceable.Settings);
        _rise.Object.Active = isRising;
        if (IsOccupied())
            Plant.SetRising(isRising);
    }

    /// <summary>Shows for some seconds that water falls here.</summary>
    public void ShowWatered(float seconds) => Ground.Water(seconds);

    internal void Build(SlotsManager board, RingType ring, int index, SoilData soil)
    {
        (SlotsManager, Ring, Index, Soil) = (board, ring, index, soil);
        var sector = board.Turned(index);
        Ground = new SlotGround(ring, sector, soil.type);
        Stand.Transform.LocalPoint = new(0, StandingPlace * BoardShape.StandingScale);
        Stand.Transform.LocalScale = new(PlantScales[(int)ring] * BoardShape.StandingScale);

        var slot = new SceneObject($"PlantSlot_{ring}_{index}").With(Stand.With(Contents, _rise.Put(-110, 60).Hidden()));
        slot.Transform.LocalPoint = BoardShape.SlotPoint(ring, sector);
        slot.Add(Ground);
        slot.Add(this);
        board.Object.Add(slot);
    }

    private void PlayMerged()
    {
        HapticManager.Vibrate(HapticType.Light);
        AudioManager.Instance.PlaySound(AudioType.SoldierMerge);
        _effects.PlayParticle("merge", Stand.Transform.Point);
        Contents.Transform.KillTweens(complete: true);
        this.Sequence()
            .Wait(0.2f)
            .Append(Contents.Transform.ScaleTo(1.35f, 0.2f))
            .Append(Contents.Transform.ScaleTo(1, 0.2f));
    }
}
