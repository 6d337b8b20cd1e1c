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
        foreach (var hero in Held)
        {
            hero.Transform.KillTweens();
            hero.Transform.MoveTo(hero.Transform.Point - new Vector2(0, 1), DropSeconds);
            hero.Transform.ScaleTo(1, DropSeconds);
        }

        this.After(DropSeconds, Land);
    }

    private void Land()
    {
        var dropped = Held.Select(hero => hero.HealthTarget).ToList();
        ReleaseAll();
        foreach (var hero in dropped)
        {
            Field.Play("dust", hero.Transform.Point);
            Strike(hero);
        }

        PlaySound(AudioType.Slam);
    }
}
