namespace Sproutmere.LuckyDefense;

/// <summary>Blinks around the screen while there are nearly too many enemies. Just before the end the ground shakes too.</summary>
public sealed class FailWarningFrame : Component
{
    private const float MinimumAlpha = 0.15f;
    private const float MaximumAlpha = 0.85f;
    private const float BlinkSeconds = 0.45f;
    private const float CriticalShakeAmplitude = 1;
    private const float CriticalShakeFrequency = 0.1f;
    private const float QuietSeconds = 6; // after an alarm, while the enemies come and go around the limit

    private Image _image;
    private FailWarningState _state;
    private double _quietUntil;
    private WaveManager _waves;
    private CameraManager _cameraManager;

    public static SceneObject Template() => Ui.View<FailWarningFrame>(frame => Ui.Area(frame._image = Ui.Image("tower/warning-frame").Fill().Hidden()));

    public void Construct(WaveManager waves, CameraManager cameraManager) => (_waves, _cameraManager) = (waves, cameraManager);

    protected override void OnUpdate()
    {
        if (_waves.WarningState == _state)
            return;

        var before = _state;
        _state = _waves.WarningState;
        if (_state == FailWarningState.Critical)
            _cameraManager.SetShake(CriticalShakeAmplitude, CriticalShakeFrequency);
        else
            _cameraManager.StopShake();
        if (before == FailWarningState.None)
            Open();
        else if (_state == FailWarningState.None)
            Close();
    }

    private void SoundAlarm()
    {
        if (Loop.Time.UnscaledSeconds < _quietUntil)
            return;

        _quietUntil = Loop.Time.UnscaledSeconds + QuietSeconds;
        AudioManager.Instance.PlaySound(AudioType.LuckyDefenseWarning);
    }

    private void Open()
    {
        SoundAlarm();
        _image.Object.Active = true;
        _image.Alpha = MinimumAlpha;
        _image.FadeTo(MaximumAlpha, BlinkSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).Unscaled();
    }

    private void Close()
    {
        _image.KillTweens();
        _image.Object.Active = false;
    }
}
