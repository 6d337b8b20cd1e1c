namespace Sproutmere.Farm;

/// <summary>The points of the farm pass. They count up when the player sees them come.</summary>
public sealed class FarmSeasonPassXpLabel : Component
{
    private const float CountDuration = 0.5f;

    private readonly Label _valueText = Ui.Label("");
    private readonly FadeText _gainText = Ui.FadeText(new FadeText { Style = Ui.Gain("", 48).Style, Rise = 60, Duration = 0.7f });
    private FarmPassManager _pass;
    private SignalBus _signalBus;
    private int _shownXp;

    public static FarmSeasonPassXpLabel Template() => Ui.View<FarmSeasonPassXpLabel>(label =>
        Ui.Pill("icons/pass/farm", label._valueText, 64).With(label._gainText.At(top: 70)).Object);

    public void Construct(FarmPassManager pass, SignalBus signalBus) => (_pass, _signalBus) = (pass, signalBus);

    protected override void OnCreated() => Object.Active = _pass.IsActive();

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<BattlePassSetUpdateSignal>(OnPassChanged);
        Show(_pass.GetCurrentXp());
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<BattlePassSetUpdateSignal>(OnPassChanged);
        this.KillTweens();
        _gainText.Stop();
    }

    private void OnPassChanged(BattlePassSetUpdateSignal signal)
    {
        var (before, now) = (_shownXp, _pass.GetCurrentXp());
        if (now == before)
            return;

        this.KillTweens();
        if (now < before)
        {
            Show(now);
            return;
        }

        _gainText.Play($"+{now - before}");
        this.Count(before, now, CountDuration, Show).Ease(Ease.OutQuad).Unscaled();
    }

    private void Show(int xp)
    {
        _shownXp = xp;
        _valueText.Text = GameUtilities.ChangeMoneyFormat(xp);
    }
}
