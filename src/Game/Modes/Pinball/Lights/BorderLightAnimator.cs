namespace Sproutmere.Pinball;

/// <summary>The lamps along the roof: one half shines, then the other.</summary>
public sealed class BorderLightAnimator : Component
{
    private const float TransitionDuration = 0.5f;
    private const float HoldDuration = 1;

    private readonly Sprite _light1 = new() { Picture = Art.Get("pinball/lights-1") };
    private readonly Sprite _light2 = new() { Picture = Art.Get("pinball/lights-2"), Look = new() { Alpha = 0 } };

    public static BorderLightAnimator Template()
    {
        var lights = new BorderLightAnimator();
        return lights.Put(0, Screen.Height).With(lights._light1.Put(), lights._light2.Put());
    }

    protected override void OnEnabled() => this.Sequence().Wait(HoldDuration)
        .Append(_light1.FadeTo(0, TransitionDuration)).Join(_light2.FadeTo(1, TransitionDuration)).Wait(HoldDuration)
        .Append(_light1.FadeTo(1, TransitionDuration)).Join(_light2.FadeTo(0, TransitionDuration))
        .Loops(-1).WhileActive();
}
