namespace Sproutmere;

/// <summary>Throws weapons that pass through everyone and come back.</summary>
public sealed class Boomerang : Special
{
    private const float AngleApart = 24; // degrees between two

    private readonly List<Projectile> _inFlight = [];

    /// <summary>Whether the fighter has no other weapon, and has to wait for it.</summary>
    public bool Waits { get; init; }

    /// <summary>Whether the weapons, which leave to both sides, turn towards the target.</summary>
    public bool IsGuided { get; init; }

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
            _inFlight[^1].DestroyProjectile(); // this also removes it from the list
    }

    protected override void Hit(int hit)
    {
        for (var i = 0; i < Settings.Count; i++)
        {
            if (Shoot() is not { } shot)
                return;

            _inFlight.Add(shot);
            shot.Transform.Rotation += AngleApart * (i - (Settings.Count - 1) / 2f);
            shot.SetRange(MathF.Max(Settings.Range, Vector2.Distance(shot.Transform.Point, Target.Centre)));
            shot.SetBoomerang(Transform);
            if (IsGuided)
                shot.SetGuided(Target, Vector2.Zero);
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
