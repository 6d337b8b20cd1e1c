namespace Sproutmere.Pinball;

/// <summary>How many balls the player has.</summary>
public sealed class PushButtonProgress : Component
{
    private const float IncreaseDuration = 0.5f;

    private readonly Label _amount = Ui.Label("", 42);
    private readonly Image _ball = Ui.Image("icons/pinball/ball").Size(66).Also(new Attractor());
    private readonly BaseButton _refreshBallButton = Ui.PlusButton();
    private BarFill _barFill;
    private BallManager _balls;
    private RefreshBallManager _offer;
    private SignalBus _signalBus;
    private int _currentDisplayBallCount;

    /// <summary>Where balls fly.</summary>
    public Attractor Attractor => _ball.Object.Get<Attractor>();

    public static PushButtonProgress Template() => Ui.View<PushButtonProgress>(view => Ui.Area(
        (view._barFill = Ui.Bar("blue", 50, view._amount)).Size(410, 50),
        view._ball.CentreAt(4, 25), view._refreshBallButton.CentreAt(404, 25)).Size(410, 50).Also(new Spotlight(PinballRewardType.Ball)));

    public void Construct(BallManager balls, RefreshBallManager offer, SignalBus signalBus) =>
        (_balls, _offer, _signalBus) = (balls, offer, signalBus);

    protected override void OnStarted()
    {
        _refreshBallButton.Clicked += () => _offer.ShowPopup();
        _signalBus.Subscribe<BallCountChangedSignal>(OnBallCountChanged);
        Display(_balls.CurrentBallCount);
    }

    protected override void OnUpdate()
    {
        if (_refreshBallButton.Interactable != _offer.CanShowPopup)
            _refreshBallButton.IsGrey = !(_refreshBallButton.Interactable = _offer.CanShowPopup);
    }

    private void OnBallCountChanged(BallCountChangedSignal signal)
    {
        var count = signal.CurrentBallCount;
        this.KillTweens();
        if (count <= _currentDisplayBallCount)
        {
            Display(count);
            return;
        }

        _amount.Transform.KillTweens();
        _amount.Transform.LocalScale = Vector2.One;
        _amount.Transform.PunchScale(0.15f, 0.4f, 5, 0.5f);
        this.Count(_currentDisplayBallCount, count, IncreaseDuration, Display).Ease(Ease.Linear);
    }

    private void Display(int count)
    {
        _currentDisplayBallCount = count;
        _barFill.SetFill((float)count / Math.Max(1, _balls.MaxBallCount), animate: false);
        _amount.Text = $"{count}/{_balls.MaxBallCount}";
    }
}
