namespace Sproutmere.Engine;

/// <summary>Motion of what the interface shows: <c>popup.FadeTo(1, 0.25f).Unscaled()</c>.</summary>
public static class InterfaceTweens
{
    private static readonly TweenProperty<Group, float> GroupAlpha = new(it => it.Alpha, (it, alpha) => it.Alpha = alpha);
    private static readonly TweenProperty<Image, float> ImageAlpha = new(it => it.Alpha, (it, alpha) => it.Alpha = alpha);
    private static readonly TweenProperty<Image, Color> ImageTint = new(it => it.Tint, (it, tint) => it.Tint = tint);
    private static readonly TweenProperty<Image, Color> ImageFlash = new(it => it.Flash, (it, flash) => it.Flash = flash);
    private static readonly TweenProperty<Image, float> ImageAmount = new(it => it.Amount, (it, amount) => it.Amount = amount);
    private static readonly TweenProperty<Image, float> ImageShine = new(it => it.Shine, (it, shine) => it.Shine = shine);
    private static readonly TweenProperty<Label, float> LabelAlpha = new(it => it.Alpha, (it, alpha) => it.Alpha = alpha);
    private static readonly TweenProperty<Slider, float> SliderValue = new(it => it.Value, (it, value) => it.Value = value);

    public static ValueTween FadeTo(this Group group, float alpha, float seconds) => GroupAlpha.Start(group, alpha, seconds);

    public static ValueTween FadeTo(this Image image, float alpha, float seconds) => ImageAlpha.Start(image, alpha, seconds);

    public static ValueTween FadeTo(this Label label, float alpha, float seconds) => LabelAlpha.Start(label, alpha, seconds);

    public static ValueTween TintTo(this Image image, Color tint, float seconds) => ImageTint.Start(image, tint, seconds);

    public static ValueTween FlashTo(this Image image, Color flash, float seconds) => ImageFlash.Start(image, flash, seconds);

    /// <summary>Fills a bar or a round countdown.</summary>
    public static ValueTween FillTo(this Image image, float amount, float seconds) => ImageAmount.Start(image, amount, seconds);

    /// <summary>Lets a band of light run over a picture.</summary>
    public static ValueTween Glint(this Image image, float seconds)
    {
        image.Shine = 0;
        return ImageShine.Start(image, 1, seconds);
    }

    public static ValueTween SlideTo(this Slider slider, float value, float seconds) => SliderValue.Start(slider, value, seconds);

    /// <summary>Counts from the number that is shown to another.</summary>
    public static ValueTween CountTo(this Label label, int number, float seconds) =>
        label.Count(label.Number, number, seconds, shown => label.Number = shown);
}
