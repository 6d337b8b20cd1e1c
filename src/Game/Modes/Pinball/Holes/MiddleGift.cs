namespace Sproutmere.Pinball;

/// <summary>Holds one gift a round, which grows with every ball that falls in.</summary>
public sealed class MiddleGift : DeathZone
{
    private readonly Label _ballCountText = Ui.Label("", 50);
    private PinballRewardManager _rewardManager;

    public void Construct(PinballRewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void Build() => this.With(_ballCountText.Put(0, -62));

    protected override void OnStarted()
    {
        ShowCount();
        SignalBus.Subscribe<GiftAnimationStartedSignal>(_ => ShowCount());
    }

    protected override void OnHit()
    {
        ShowCount();
        Punch(_ballCountText);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        Transform.PunchScale(new Vector2(0.12f, -0.1f), 0.35f);
    }

    private void ShowCount() => _ballCountText.Text = _rewardManager.Gift is { } gift ? $"x{gift.balls}" : "";
}
