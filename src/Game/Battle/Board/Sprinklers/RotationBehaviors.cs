namespace Sproutmere;

/// <summary>How a sprinkler turns, and what it does on its way round.</summary>
public abstract class ISprinklerRotationBehavior : Component
{
    protected PlaceableSprinkler Sprinkler => field ??= Object.Get<PlaceableSprinkler>();

    /// <summary>Degrees of the present frame.</summary>
    protected float Step => Sprinkler.Stats.GetCurrentValue(StatType.RotationSpeed) * Loop.Time.Delta;

    public static ISprinklerRotationBehavior Create(SprinklerType type) => type switch
    {
        SprinklerType.Punch => new PunchRotationBehavior(),
        SprinklerType.Electric => new ChargeRotationBehaviour(),
        _ => new DefaultSprinklerRotationBehavior(),
    };

    /// <summary>Called in each frame of a fight.</summary>
    public abstract void Rotate(SprinklerSlot slot);

    /// <summary>A fight begins.</summary>
    public virtual void OnChangeState(WaveState state) { }
}

public sealed class DefaultSprinklerRotationBehavior : ISprinklerRotationBehavior
{
    public override void Rotate(SprinklerSlot slot) => slot.Rotation += Step;
}
