namespace Sproutmere.LuckyDefense;

/// <summary>Lets heroes fly in: a spark in the colour of their rarity leaps to where they will stand.</summary>
public sealed class JumpTrails(BattleField field)
{
    private const float Height = 2; // strides
    private const float Duration = 0.45f;

    /// <summary>Where summoned heroes come from: the button below the field.</summary>
    public Vector2 Start { get; } = TowerGround.PointAt(540, 1700);

    public void Play(Vector2 start, Vector2 target, Rarity rarity, Action onComplete)
    {
        var spark = field.Play("summon-trail", start);
        spark.Tint = RarityColors.Of(rarity);
        spark.Transform.JumpTo(target, Height * TowerGround.Stride, Duration).Ease(Ease.InOutQuad).Then(() =>
        {
            spark.Stop();
            field.Play("summon-landing", target).Tint = RarityColors.Of(rarity);
            onComplete();
        });
    }
}
