namespace Sproutmere;

/// <summary>While a boss fights, the edge of the screen glows red in slow pulses. The fight itself stays as clear as before.</summary>
public sealed class BossWarningView : Component
{
    private readonly BossWarningSettings _settings = BossWarningSettings.Read();
    private Group _redFlash;
    private Tween _flashTween;
    private int _showBossCount; // that fight now
    private bool _isWarningActive;

    internal static BossWarningView Template() =>
        Ui.View<BossWarningView>(warning => (warning._redFlash = Ui.Group(Ui.Image("ui/edge-warning").Fill())).Hidden());

    public void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<EnemySoldierSpawnedSignal>(signal =>
        {
            if (signal.enemy.IsBoss)
                Show();
        });
        signalBus.Subscribe<SoldierKilledSignal>(signal =>
        {
            if (signal.soldier is EnemyController { IsBoss: true })
                Hide(_showBossCount - 1);
        });
        signalBus.Subscribe<WaveStateSignal>(_ => Hide(bossesLeft: 0));
        signalBus.Subscribe<StageEndedSignal>(_ => Hide(bossesLeft: 0));
    }

    /// <summary>Announces a boss. The warning ends with the last one announced.</summary>
    public void Show()
    {
        _showBossCount++;
        if (_isWarningActive)
            return;

        _isWarningActive = true;
        Object.Active = true;
        _flashTween?.Kill();
        _redFlash.Alpha = 0;
        _flashTween = _redFlash.FadeTo(1, 1 / _settings.FlashSpeed).Ease(Ease.InOutQuad).Loops(-1, LoopType.Yoyo);
    }

    private void Hide(int bossesLeft)
    {
        if (!_isWarningActive)
            return;

        _showBossCount = bossesLeft;
        if (bossesLeft > 0)
            return;

        _isWarningActive = false;
        _flashTween.Kill();
        _flashTween = _redFlash.FadeTo(0, _redFlash.Alpha / _settings.FlashSpeed).Then(() => Object.Active = false);
    }
}
