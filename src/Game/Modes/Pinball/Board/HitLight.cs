namespace Sproutmere.Pinball;

/// <summary>A light that flashes where a ball has hit.</summary>
public sealed class HitLight : Component
{
    private const float MaxScale = 1.8f;
    private const float ScaleDuration = 0.12f; // seconds
    private const float FadeDelay = 0.06f;
    private const float FadeDuration = 0.15f;

    private float _size;
    private ValueTween _flash;

    public static HitLight InWorld() => PinballBoard.Picture("pinball/hit-light", order: PinballBoard.Lights).Hidden().Object.Add(new HitLight());

    public static HitLight OnScreen() => Ui.Image("pinball/hit-light").Free().Hidden().Object.Add(new HitLight());

    public void Play()
    {
        if (_size == 0)
            _size = Transform.LocalScale.X;
        Object.Active = true;
        _flash?.Kill();
        _flash = this.Animate(0, ScaleDuration + FadeDuration, ScaleDuration + FadeDuration, Show).Ease(Ease.Linear);
        _flash.Then(() => Object.Active = false);
    }

    private void Show(float seconds)
    {
        Transform.LocalScale = new(_size * MaxScale * Ease.OutQuad.At(Math.Clamp(seconds / ScaleDuration, 0, 1)));
        var light = Object.Get<IHasLook>();
        light.Look = light.Look with { Alpha = 1 - Ease.OutQuad.At(Math.Clamp((seconds - FadeDelay) / FadeDuration, 0, 1)) };
    }
}
