namespace Sproutmere;

/// <summary>Spins its blades for a while, and hits everyone around.</summary>
public sealed class Blades : Special
{
    private const float Seconds = 1.5f;

    private Particles _blades;
    private Particles _burningBlades;

    internal override void OnStunned() => Reset();

    internal override void OnKilled() => Reset();

    internal override void Reset()
    {
        base.Reset();
        _blades?.Clear();
        _burningBlades?.Clear();
    }

    protected override void Hit(int hit)
    {
        var blades = IsDiamond
            ? _burningBlades ??= Soldier.Figure.AddParticles("blades-fire")
            : _blades ??= Soldier.Figure.AddParticles("blades");
        blades.Play();
        var sequence = this.Sequence();
        for (var second = 0f; second < Seconds - 1e-4f; second += Settings.HitInterval)
            sequence.Append(Cut).Wait(Settings.HitInterval);
        sequence.Append(blades.Stop);
    }

    private void Cut()
    {
        PlaySound(AudioType.MeleeHit);
        Strike(Gather(Transform.Point, Radius, onlySoldiers: true));
    }
}
