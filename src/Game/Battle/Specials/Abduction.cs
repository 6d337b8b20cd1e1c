namespace Sproutmere;

/// <summary>Lifts heroes up with a beam and drops them. When it dies, its pilot jumps out.</summary>
public sealed class Abduction : Captures
{
    private const float LiftSeconds = 1;
    private const float DropSeconds = 0.1f;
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
        var dropped = Held.ToList();
        ReleaseAll();
        foreach (var hero in dropped)
        {
            var figure = hero.Figure;
            hero.Transform.Point -= new Vector2(0, 1);
            figure.Animate(1 / BattleField.FigureScale, 0, DropSeconds, height => figure.Rig.Height = height);
            Field.Play("dust", hero.Transform.Point);
            Strike(hero.HealthTarget);
        }

        PlaySound(AudioType.Slam);
    }
}
