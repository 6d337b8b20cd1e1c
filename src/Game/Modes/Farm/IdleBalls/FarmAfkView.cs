using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Shows when the farm makes the next pinballs, and how many wait for the player.</summary>
public sealed class FarmAfkView : FarmClockView
{
    private const float SecondsOfDoubleClick = 0.5f;

    private readonly Label _intervalAmountText = Ui.Label("", 40);
    private readonly Label _bubbleText = Ui.Label("", 48);
    private readonly Label _remainingTimeText = Ui.Label("", 28);
    private readonly Image _barFill = Ui.Image("ui/progress-blue", FillFrom.Left);
    private SceneObject _content;
    private SceneObject _bubble;
    private BaseButton _button;
    private FarmAfkManager _afk;
    private double _openedAt;

    /// <summary>The parent stays active, to see when there is something to show.</summary>
    public static FarmAfkView Template() => Ui.View<FarmAfkView>(view =>
    {
        var ball = Ui.Image("icons/pinball/ball");
        view._content = Ui.Area(
            view._bubble = view._bubbleText.On("icons/ui/bubble", new(20, 10, 20, 22)).At(right: 142, top: 12)
                .With(Ui.Image("icons/ui/bubble-tail").Size(40, 46).Turn(90).At(right: -32, top: 24).Free()),
            view._button = Ui.CreamButton(ball).Size(124, 126).At(right: 0, top: 0).With(
                view._intervalAmountText.At(right: 8, bottom: 12),
                Ui.Image("ui/progress-track").Size(148, 40).At(right: -12, top: 128)
                    .With(view._barFill.Fill(6), view._remainingTimeText.Fill(4))));
        ball.Size(98).At(top: 8);
        return Ui.Area(view._content).Size(148, 170).Also(new Spotlight(GameFeature.Pinball));
    });

    public void Construct(FarmAfkManager afk) => _afk = afk;

    protected override void OnCreated() => _button.Clicked += OnPressed;

    protected override void Refresh()
    {
        var state = _afk.GetState();
        _content.Active = state.IsProducing && _afk.IsUnlocked;
        _barFill.Amount = state.intervalRatio;
        _remainingTimeText.Text = state.isCapped
            ? LocalizationService.Get(collect, CaseStyle.UpperCase)
            : RichTextExtension.GetClockString((float)state.timeUntilNextPayout.TotalSeconds);
        _bubble.Active = state.HasClaimable;
        _bubbleText.Text = $"x{GameUtilities.ChangeMoneyFormat(state.claimable)}";
        _intervalAmountText.Text = $"+{GameUtilities.ChangeMoneyFormat(state.ballsPerInterval)}";
    }

    private void OnPressed()
    {
        var panel = Scene.Popup<FarmAfkCollectView>();
        var (state, now) = (_afk.GetState(), Loop.Time.UnscaledSeconds);
        if (panel.Shown)
        {
            if (now > _openedAt + SecondsOfDoubleClick) // or it was gone before anything is seen
                panel.Hide();
        }
        else if (state.HasClaimable)
        {
            _openedAt = now;
            panel.Show();
        }
        else
        {
            var time = RichTextExtension.GetRemainingTimeString((float)state.timeUntilNextPayout.TotalSeconds);
            Toast.Show(LocalizationService.Get(next_reward_with_parameter, time));
        }
    }
}
