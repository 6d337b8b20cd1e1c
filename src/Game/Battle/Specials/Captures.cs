namespace Sproutmere;

/// <summary>Takes heroes out of the fight for a while. It releases them in any case, also when it is stunned or dies.</summary>
public abstract class Captures : Special
{
    private readonly List<SoldierController> _held = [];

    protected IReadOnlyList<SoldierController> Held => _held;

    internal override void OnStunned() => Break();

    internal override void OnKilled() => Break();

    internal override void Reset()
    {
        ReleaseAll();
        base.Reset();
    }

    protected void Hold(SoldierController hero)
    {
        _held.Add(hero);
        hero.SetLock(true);
        hero.OnSoldierKilled += Forget;
        hero.OnSoldierDestroyed += Forget;
    }

    protected void ReleaseAll()
    {
        while (_held.Count > 0)
        {
            var hero = _held[^1];
            Forget(hero);
            hero.Transform.KillTweens();
            hero.Transform.LocalScale = Vector2.One;
            if (hero.Object.Active) // otherwise it is already back in its pool
                hero.SetLock(false);
        }
    }

    private void Forget(SoldierController hero)
    {
        _held.Remove(hero);
        hero.OnSoldierKilled -= Forget;
        hero.OnSoldierDestroyed -= Forget;
    }

    private void Break()
    {
        if (_held.Count == 0)
            return;

        ReleaseAll();
        Finish();
    }
}
