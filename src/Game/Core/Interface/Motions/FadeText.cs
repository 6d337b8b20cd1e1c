namespace Sproutmere;

/// <summary>Words that rise from their place and fade: what was won or saved. They do so even while the game waits.</summary>
public sealed class FadeText : Label
{
    private Vector2? _place;
    private Tween _tween;

    /// <summary>Units.</summary>
    public float Rise { get; init; } = 70;

    /// <summary>Seconds.</summary>
    public float Duration { get; init; } = 2.5f;

    public Tween Play(string value)
    {
        Stop();
        Text = value;
        Object.Active = true;
        Rect.Hold = Rect.Pivot; // it takes its size on the way, and must not move for that
        return _tween = this.Sequence()
            .Append(Rect.MoveAnchoredYTo(Rect.AnchoredPosition.Y + Rise, Duration))
            .Join(this.FadeTo(0, Duration))
            .Then(Stop)
            .WhileActive()
            .Unscaled();
    }

    public void Stop()
    {
        _tween?.Kill();
        Rect.AnchoredPosition = _place ??= Rect.AnchoredPosition;
        Alpha = 1;
        Object.Active = false;
    }
}

partial class Ui
{
    /// <summary>Hidden until <see cref="Sproutmere.FadeText.Play"/>.</summary>
    public static FadeText FadeText(float size) => FadeText(new FadeText { Style = TextStyle.Label with { Size = size } });

    public static FadeText FadeText(FadeText text) => Fitted(text).Hidden();
}
