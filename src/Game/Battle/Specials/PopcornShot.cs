namespace Sproutmere;

/// <summary>Popcorn. That of diamond heroes pops a second time, and only then pushes.</summary>
public sealed class PopcornShot : SpecialShot
{
    private const float SecondsToSecondPop = 1.5f;

    protected override IReadOnlyList<Effect> CreateEffects() => [new DamageEffect(Soldier, StatType.SpecialAttack)];

    protected override void OnStruck(HealthTarget struck)
    {
        base.OnStruck(struck);
        if (!IsDiamond)
            return;

        // Works even if the hero dies meanwhile.
        var place = struck.Transform.Point;
        Field.After(SecondsToSecondPop, () => Pop(place)).Unscaled();
    }

    private void Pop(Vector2 place)
    {
        Burst("explosion-small", place, Settings.SplashRadius);
        PlaySound(AudioType.DynamiteExplosion);
        var struck = Gather(place, Settings.SplashRadius);
        foreach (var effect in CreateEffects(1))
            effect.ApplyAll(struck);
    }
}
