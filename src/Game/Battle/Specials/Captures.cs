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

/// <summary>Throws a hook at the hero who is farthest down the field, and pulls it close.</summary>
public sealed class Hook : Captures
{
    private const float SearchDepth = 2; // world units below it, where the search is centred
    private const float CableLength = 0.32f; // world units, as painted

    private readonly SceneObject _cable = new("Cable") { Active = false };
    private readonly SceneObject _hook = new("Hook") { Active = false };
    private Vector2 _end;

    protected override bool Begin() => FindVictim() != null;

    protected override void OnCreated()
    {
        _cable.Add(new Sprite { Picture = Art.Get("fx/far-cable"), Order = 1 });
        _hook.Add(new Sprite { Picture = Art.Get("fx/far-hook"), Order = 2 });
        _hook.Transform.LocalScale = new(BattleField.FigureScale);
        Object.Add(_cable);
        Object.Add(_hook);
    }

    internal override void Advance()
    {
        if (!_cable.Active)
            return;

        if (Held.Count == 0)
        {
            ShowCable(false);
            return;
        }

        var way = _end - Soldier.Muzzle;
        _cable.Transform.Point = Soldier.Muzzle + way / 2;
        _hook.Transform.Point = _end;
        if (way.Length() > 0.01f)
            _cable.Transform.Up = _hook.Transform.Up = way;
        _cable.Transform.LocalScale = new(BattleField.FigureScale, BattleField.FigureScale * way.Length() / CableLength);
    }

    internal override void Reset()
    {
        base.Reset();
        ShowCable(false);
    }

    protected override void Hit(int hit)
    {
        if (hit == 0)
            Throw();
        else if (hit == 1)
            Pull();
        else
        {
            ReleaseAll();
            ShowCable(false);
        }
    }

    private void Throw()
    {
        if (FindVictim() is not { } victim)
            return;

        Hold(victim.Soldier);
        _end = Soldier.Muzzle;
        ShowCable(true);
        this.Animate(0, 1, Settings.ThrowSeconds, share => _end = Vector2.Lerp(Soldier.Muzzle, victim.Centre, share));
    }

    private void Pull()
    {
        if (Held.Count == 0)
            return;

        var (hero, start) = (Held[0], Held[0].Transform.Point);
        this.KillTweens();
        this.Animate(0, 1, Settings.PullSeconds, share =>
        {
            if (Held.Count == 0)
                return;
            hero.Transform.Point = Vector2.Lerp(start, Transform.Point - new Vector2(0, Soldier.Radius + hero.Radius), share);
            _end = hero.HealthTarget.Centre;
        }).Ease(Ease.InQuad);
    }

    private HealthTarget FindVictim() =>
        Gather(Transform.Point - new Vector2(0, SearchDepth), Settings.Range, onlySoldiers: true).MinBy(hero => hero.Transform.Point.Y);

    private void ShowCable(bool isShown) => _cable.Active = _hook.Active = isShown;
}

/// <summary>Lifts heroes up with a beam and drops them. When it dies, its pilot jumps out.</summary>
public sealed class Abduction : Captures
{
    private const float LiftSeconds = 1;
    private static readonly Vector2 Stretched = new(1.15f, 1.8f);

    internal override void OnKilled()
    {
        base.OnKilled();
        Call(Transform.Point);
    }

    protected override bool Begin() => Gather(Ahead, Settings.Range, onlySoldiers: true).Count > 0;

    protected override void Hit(int hit)
    {
        if (hit == 0)
            Lift();
        else
            Drop();
    }

    private void Lift()
    {
        var heroes = Gather(Ahead, Settings.Range, onlySoldiers: true).ToList();
        Loop.Random.Shuffle(heroes);
        Burst("beam", Transform.Point, -Settings.Offset / 2);
        foreach (var hero in heroes.Take(Settings.Count))
        {
            Hold(hero.Soldier);
            hero.Transform.MoveTo(Transform.Point, LiftSeconds).Ease(Ease.InQuad);
            hero.Transform.ScaleTo(Stretched, LiftSeconds);
        }
    }

    private void Drop()
    {
        var dropped = Held.Select(hero => hero.HealthTarget).ToList();
        ReleaseAll();
        foreach (var hero in dropped)
        {
            hero.Transform.Point -= new Vector2(0, 1);
            Field.Play("dust", hero.Transform.Point);
            Strike(hero);
        }

        PlaySound(AudioType.Slam);
    }
}
