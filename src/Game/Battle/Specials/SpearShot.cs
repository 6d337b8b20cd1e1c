namespace Sproutmere;

/// <summary>A spear that passes through everyone. Diamond heroes throw a second one right after it.</summary>
public sealed class SpearShot : SpecialShot
{
    private const float SecondsApart = 0.15f;

    protected override void Hit(int hit)
    {
        Fire();
        if (IsDiamond)
            this.After(SecondsApart, () => Fire());
    }
}
