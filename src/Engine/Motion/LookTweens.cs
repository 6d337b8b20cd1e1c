namespace Sproutmere.Engine;

/// <summary>What is drawn with a look of its own: a picture, a text, a figure.</summary>
public interface IHasLook
{
    Look Look { get; set; }
}

/// <summary>Motion of how things are drawn: <c>hero.FlashTo(Color.White, 0.1f).Loops(2, LoopType.Yoyo)</c>.</summary>
public static class LookTweens
{
    private static readonly TweenProperty<IHasLook, float> Alpha =
        new(it => it.Look.Alpha, (it, alpha) => it.Look = it.Look with { Alpha = alpha });
    private static readonly TweenProperty<IHasLook, Color> Tint =
        new(it => it.Look.Tint, (it, tint) => it.Look = it.Look with { Tint = tint });
    private static readonly TweenProperty<IHasLook, Color> Flash =
        new(it => Weighed(it.Look.Flash), (it, flash) => it.Look = it.Look with { Flash = Unweighed(flash) });
    private static readonly TweenProperty<IHasLook, float> Dissolve =
        new(it => it.Look.Dissolve, (it, share) => it.Look = it.Look with { Dissolve = share });
    private static readonly TweenProperty<IHasLook, float> Shine =
        new(it => it.Look.Shine, (it, share) => it.Look = it.Look with { Shine = share });

    extension(IHasLook thing)
    {
        public ValueTween FadeTo(float alpha, float seconds) => Alpha.Start(thing, alpha, seconds);

        public ValueTween TintTo(Color tint, float seconds) => Tint.Start(thing, tint, seconds);

        /// <summary>Covers the shape with a colour, as strong as its alpha; <see cref="Color.Clear"/> takes the cover away.</summary>
        public ValueTween FlashTo(Color flash, float seconds) => Flash.Start(thing, Weighed(flash), seconds);

        /// <summary>Crumbles the shape; at 1 nothing is left.</summary>
        public ValueTween DissolveTo(float share, float seconds) => Dissolve.Start(thing, share, seconds);

        /// <summary>Lets a band of light run over the shape.</summary>
        public ValueTween Glint(float seconds)
        {
            thing.Look = thing.Look with { Shine = 0 };
            return Shine.Start(thing, 1, seconds);
        }
    }

    // A colour that can't be seen has no weight, so a flash does not pass through black on its way from or to nothing.
    private static Color Weighed(Color color) => new(color.R * color.A, color.G * color.A, color.B * color.A, color.A);

    private static Color Unweighed(Color color) =>
        color.A <= 0 ? Color.Clear : new(color.R / color.A, color.G / color.A, color.B / color.A, color.A);
}
