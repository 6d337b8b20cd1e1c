namespace Sproutmere;

/// <summary>Throws a hook at the hero who is farthest down the field, and pulls it close.</summary>
public sealed class Hook : Captures
{
    private const float SearchDepth = 2; // world units below it, where the search is centred
    private const float CableLength = 0.32f; // world units, as painted
    private static readonly Vector2 Grip = new(0, 0.6f); // from the middle of a hero, whose face stays free

    private readonly SceneObject _cable = new("Cable") { Active = false };
    private readonly SceneObject _hook = new("Hook") { Active = false };
    private readonly Sprite _claw = new();
    private Vector2 _end;

    protected override bool Begin() => FindVictim() != null;

    protected override void OnCreated()
    {
        _cable.Add(new Sprite { Picture = Art.Get("fx/far-cable"), Order = 1 });
        _hook.Add(new Canvas { InWorld = true, Order = 1, Lifted = true }); // in front of the hero it holds
        _hook.Add(_claw);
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
        _claw.Picture = Art.Get("fx/far-hook");
        ShowCable(true);
        this.Animate(0, 1, Settings.ThrowSeconds, share => _end = Vector2.Lerp(Soldier.Muzzle, victim.Centre + Grip, share));
    }

    private void Pull()
    {
        if (Held.Count == 0)
            return;

        var (hero, start) = (Held[0], Held[0].Transform.Point);
        _claw.Picture = Art.Get("fx/far-hook-shut");
        this.KillTweens();
        this.Animate(0, 1, Settings.PullSeconds, share =>
        {
            if (Held.Count == 0)
                return;
            hero.Transform.Point = Vector2.Lerp(start, Transform.Point - new Vector2(0, Soldier.Radius + hero.Radius), share);
            _end = hero.HealthTarget.Centre + Grip;
        }).Ease(Ease.InQuad);
    }

    private HealthTarget FindVictim() =>
        Gather(Transform.Point - new Vector2(0, SearchDepth), Settings.Range, onlySoldiers: true).MinBy(hero => hero.Transform.Point.Y);

    private void ShowCable(bool isShown) => _cable.Active = _hook.Active = isShown;
}
