namespace Sproutmere.Pinball;

/// <summary>A star that flies from where a reward was won to the middle of the screen, and bursts there.</summary>
public sealed class PinballRewardVfxController : Component, ISceneService
{
    private const float StartDelay = 0.2f;
    private const float TrailMoveDuration = 0.85f;
    private const float ExplodeWaitDuration = 0.35f; // before the card covers it

    private Image _star;
    private Image _burst;
    private Particles _glitter;
    private PinballAudioManager _audio;

    public static PinballRewardVfxController Template() => Ui.View<PinballRewardVfxController>(vfx => Ui.Area(
        vfx._glitter = Ui.Effect("sparkle"),
        (vfx._star = Ui.Image("pinball/spark")).Hidden(),
        (vfx._burst = Ui.Image("pinball/burst")).Hidden()));

    public void Construct(PinballAudioManager audio) => _audio = audio;

    /// <summary>A press anywhere cuts it short.</summary>
    /// <param name="isQuick">The player has just seen one.</param>
    /// <returns>Ends when the reward can be shown.</returns>
    public async Task PlayRewardVfx(Vector2 origin, bool isQuick)
    {
        var pace = isQuick ? 0.55f : 1;
        var way = Screen.Centre - origin;
        _star.Rect.Pivot = new(0.25f, 0.5f); // the star itself; the rest is its tail
        _star.Transform.LocalRotation = Transform.Angle(-way);
        _star.Transform.Point = origin;
        _star.Transform.LocalScale = Vector2.Zero;
        _star.Object.Active = true;
        var flight = this.Sequence()
            .Append(_star.Transform.ScaleTo(1.2f, StartDelay * pace).Ease(Ease.OutBack))
            .Append(_glitter.Play)
            .Append(_star.Transform.MoveTo(Screen.Centre, TrailMoveDuration * pace).Ease(Ease.InOutQuad)
                .OnUpdate(() => _glitter.Transform.Point = _star.Transform.Point));
        await Loop.Waits.While(() => flight.IsRunning && !Loop.Input.IsPressed, this);
        flight.Kill();
        _glitter.Stop();
        _star.Object.Active = false;
        Burst();
        _audio.Play(AudioType.PinballCardShow, HapticType.Medium);
        await this.Seconds(ExplodeWaitDuration * pace);
    }

    private void Burst()
    {
        _burst.Object.Active = true;
        _burst.Alpha = 1;
        _burst.Transform.Point = Screen.Centre;
        _burst.Transform.LocalScale = new(0.2f);
        _burst.Transform.ScaleTo(1.8f, 0.5f).Ease(Ease.OutCubic);
        _burst.FadeTo(0, 0.5f).Ease(Ease.InQuad).Then(() => _burst.Object.Active = false);
    }
}
