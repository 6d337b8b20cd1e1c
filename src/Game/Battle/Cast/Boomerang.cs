namespace Sproutmere;

/// <summary>Throws something through everyone that comes back.</summary>
public sealed class Boomerang : Special
{
    private const float AngleApart = 24; // degrees between two

    private readonly List<Projectile> _inFlight = [];

    /// <summary>It was the only weapon: until it is back, its fighter stands and waits.</summary>
    public bool Waits { get; init; }

    public override bool IsBusy => IsWaiting || base.IsBusy;

    protected override bool CanHit => Target != null;

    private bool IsWaiting => Waits && _inFlight.Count > 0;

    internal override bool Move()
    {
        if (IsWaiting)
            Soldier.HoldPosition();
        return IsWaiting;
    }

    internal override void Reset()
    {
        base.Reset();
        while (_inFlight.Count > 0)
            _inFlight[^1].DestroyProjectile(); // which takes it off the list
    }

    protected override void Hit(int hit)
    {
        for (var i = 0; i < Settings.Count; i++)
        {
            if (Shoot() is not { } shot)
                return;

            _inFlight.Add(shot);
            shot.Transform.Rotation += AngleApart * (i - (Settings.Count - 1) / 2f);
            shot.SetRange(Settings.Range);
            shot.SetBoomerang(Transform);
            shot.AddEffects(Effects);
            shot.OnGone += () => Catch(shot);
            shot.Fire(Soldier.TargetLayer, Settings.ShotSpeed);
        }

        if (Waits)
            ShowWeapon(false);
    }

    private void Catch(Projectile shot)
    {
        _inFlight.Remove(shot);
        if (Waits && _inFlight.Count == 0)
            ShowWeapon(true);
    }

    private void ShowWeapon(bool isShown)
    {
        Soldier.Figure.Rig.Show("weapon", isShown);
        Animator.Idle = !isShown && Animator.Has("wait") ? "wait" : "idle";
    }
}
