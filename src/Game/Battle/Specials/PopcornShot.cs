namespace Sproutmere;

/// <summary>Popcorn. Those of diamond heroes pop a second time.</summary>
public sealed class PopcornShot : SpecialShot
{
    private const float SecondsToSecondPop = 1.5f;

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
        Strike(place, Settings.SplashRadius);
    }
}
