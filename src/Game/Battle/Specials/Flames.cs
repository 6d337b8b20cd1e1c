namespace Sproutmere;

/// <summary>Shoots a jet of flames from its weapon.</summary>
public sealed class Flames : Special
{
    private const float SecondsToAim = 0.3f; // until the weapon points at the target
    private const float Margin = 0.2f; // world units by which they at least reach into the target

    private Particles _jet;

    public string Look { get; init; } = "flame-jet";

    /// <summary>Whether its motion has separate hits for the start, the damage and the end of the jet.</summary>
    private bool HasSteps => Hits > 1;

    private Vector2 Aim => Target is { } target
        ? Vector2.Normalize(target.Centre - Soldier.Muzzle)
        : new(0, Soldier is PlayerController ? 1 : -1);

    internal override void Advance()
    {
        if (_jet != null && IsBusy)
            Point();
        else
            Fade(); // the attack is over or was replaced by another motion
    }

    internal override void OnStunned() => PutOut();

    internal override void OnKilled() => PutOut();

    internal override void Reset()
    {
        base.Reset();
        PutOut();
    }

    protected override bool Begin()
    {
        if (!HasSteps)
        {
            Shake();
            this.After(SecondsToAim, Ignite);
        }

        return true;
    }

    protected override void Hit(int hit)
    {
        if (!HasSteps || hit == 1)
            Burn();
        if (HasSteps && hit == 0)
            Ignite();
    }

    private void Ignite()
    {
        PlaySound(AudioType.Flames);
        _jet = Field.Play(Look, Soldier.Muzzle); // in front of the fighters
        _jet.Transform.LocalScale = new(Soldier.Figure.Size);
        Point();
    }

    private void Point()
    {
        _jet.Transform.Point = Soldier.Muzzle;
        _jet.Transform.Up = Aim;
    }

    private void Burn()
    {
        var start = HasSteps ? Soldier.Muzzle - new Vector2(0, HealthTarget.UsualHeight) : Transform.Point; // on the ground
        var way = Target is { } target ? MathF.Min(target.DistanceTo(start), Soldier.Stats.GetCurrentValue(StatType.Range)) : 0;
        var place = start + Aim * MathF.Max(Settings.Offset, way - Radius + Margin);
        Burst("slam-fire", place, Radius);
        Strike(place, Radius);
    }

    private void Fade()
    {
        _jet?.Stop();
        _jet = null;
    }

    private void PutOut()
    {
        this.KillTweens();
        _jet?.Clear();
        _jet = null;
    }
}
