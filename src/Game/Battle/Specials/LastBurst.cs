namespace Sproutmere;

/// <summary>Bursts when it dies. Diamond heroes also throw splashes around, which burst too.</summary>
public class LastBurst : Special
{
    private const int SplashCount = 4;
    private const float SplashSeconds = 0.45f;
    private const float SplashHeight = 2; // world units

    public string Look { get; init; } = "explosion";
    public AudioType Bang { get; init; } = AudioType.DynamiteExplosion;

    internal override void LastBlow()
    {
        Burst(Look, Transform.Point, Radius);
        PlaySound(Bang);
        Shake();
        if (Field.IsWaveOver)
            return; // without damage, because the wave is already won

        if (Soldier is EnemyController)
            StrikeLikeABlow();
        else
            Strike(Transform.Point, Radius);

        for (var i = 0; i < SplashCount && IsDiamond; i++)
            ThrowSplash();
    }

    protected override void Hit(int hit) { }

    // Enemies burst with the strength of their ordinary attacks.
    private void StrikeLikeABlow()
    {
        var struck = Gather(Transform.Point, Radius);
        Inflict(struck);
        SoldierController.Strike(struck, Soldier.Effects, Soldier.StatusEffectTemplates);
    }

    private void ThrowSplash()
    {
        var place = Transform.Point + Loop.Random.OnCircle() * Settings.SpreadRadius;
        var splash = Field.Play("tomato-splash", Transform.Point);
        splash.Transform.JumpTo(place, SplashHeight, SplashSeconds).Ease(Ease.Linear).Then(() =>
        {
            splash.Clear();
            Land(place);
        });
    }

    private void Land(Vector2 place)
    {
        Burst("tomato-burst", place, Settings.SplashRadius);
        var damage = new DamageEffect(Soldier, StatType.SpecialAttack, Settings.DamageFactor);
        damage.ApplyAll(Gather(place, Settings.SplashRadius));
    }
}
