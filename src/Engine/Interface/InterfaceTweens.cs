namespace Sproutmere.Engine;

/// <summary>Motion of what the interface shows: <c>popup.FadeTo(1, 0.25f).Unscaled()</c>.</summary>
public static class InterfaceTweens
{
    private static readonly TweenProperty<Group, float> GroupAlpha = new(it => it.Alpha, (it, alpha) => it.Alpha = alpha);
    private static readonly TweenProperty<Image, float> ImageAmount = new(it => it.Amount, (it, amount) => it.Amount = amount);

    public static ValueTween FadeTo(this Group group, float alpha, float seconds) => GroupAlpha.Start(group, alpha, seconds);

    /// <summary>Fills a bar or a round countdown.</summary>
    public static ValueTween FillTo(this Image image, float amount, float seconds) => ImageAmount.Start(image, amount, seconds);

    /// <summary>Counts from the number that is shown to another.</summary>
    public static ValueTween CountTo(this Label label, int number, float seconds) =>
        label.Count(label.Number, number, seconds, shown => label.Number = shown);
}
