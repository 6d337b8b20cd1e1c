using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>
/// Fills with something that holes give, over many rounds. When it is full, it pays at the end of the round, and stays full until then.
/// </summary>
public abstract class RoundBar : Component
{
    private const float IncreaseDuration = 0.5f;

    private readonly Label _countText = Ui.Label("", 34);
    private readonly Image _sliderFillImage;
    private readonly Image _icon;
    private int _arrived; // the others still fly
    private int _shown;

    protected RoundBar(string icon, string color)
    {
        _icon = Ui.Image(icon).Size(64).Also(new Attractor());
        _sliderFillImage = Ui.Image($"ui/progress-{color}", FillFrom.Left, 0);
    }

    /// <summary>Where they fly.</summary>
    public Attractor Attractor => _icon.Object.Get<Attractor>();

    protected PinballManager Pinball { get; private set; }
    protected PinballSettings Settings { get; private set; }
    protected SignalBus SignalBus { get; private set; }

    protected abstract int Collected { get; }
    protected abstract int Max { get; }

    public void ConstructBar(PinballManager pinball, PinballSettings settings, SignalBus signalBus) =>
        (Pinball, Settings, SignalBus) = (pinball, settings, signalBus);

    /// <summary>Also what has not arrived.</summary>
    public void ShowCollected() => CountTo(Collected);

    protected SceneObject Bar() => Ui.Image("ui/progress-track").Size(214, 40).With(_sliderFillImage.Fill(6), _countText, _icon.CentreAt(-4, 18));

    protected override void OnStarted()
    {
        SignalBus.Subscribe<GiftAnimationFinishedSignal>(_ => ShowCollected());
        Show(_arrived = Collected);
    }

    protected void OnCollected(int amount)
    {
        Punch(_countText.Transform, new(0.15f));
        Punch(_sliderFillImage.Transform, new(0, 0.15f));
        CountTo(_arrived + amount);
    }

    private static void Punch(Transform part, Vector2 strength)
    {
        part.KillTweens();
        part.LocalScale = Vector2.One;
        part.PunchScale(strength, 0.4f, 5, 0.5f);
    }

    private void CountTo(int count)
    {
        _arrived = count;
        this.KillTweens();
        this.Count(_shown, count, IncreaseDuration, Show).Ease(Ease.Linear);
    }

    private void Show(int count)
    {
        _shown = count;
        _countText.Text = $"{Math.Min(count, Max)}/{Max}";
        _sliderFillImage.Amount = Math.Clamp((float)count / Max, 0, 1);
    }
}

/// <summary>Eggs become a seed pack.</summary>
public sealed class ChickenRewardController() : RoundBar("icons/pinball/egg", "gold")
{
    private readonly Image _chestImage = Ui.Image("icons/pack/common");
    private readonly Label _chestTitleText = Ui.Label("", new TextStyle { Size = 34, Align = TextAlign.Start, LineSpacing = 0.8f, Wrap = true });
    private RewardManager _rewardManager;

    protected override int Collected => Pinball.PinballData.collectedEggs;
    protected override int Max => Settings.ChickenMaxEggs;

    public static ChickenRewardController Template() => Ui.View<ChickenRewardController>(bar => Ui.Area(
        bar._chestImage.Size(104).At(left: 0, top: 0),
        bar._chestTitleText.Size(220, 76).At(left: 112, top: -8),
        bar.Bar().At(left: 98, top: 68)).Size(320, 110));

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void OnCreated()
    {
        _chestImage.Picture = _rewardManager.GetIcon(Settings.ChickenReward);
        SignalBus.Subscribe<EggCollectedSignal>(signal => OnCollected(signal.Amount));
        _chestTitleText.Text = _rewardManager.GetTitle(Settings.ChickenReward);
    }
}

/// <summary>Sickles become fertilizer.</summary>
public sealed class FertilizerRewardController() : RoundBar("icons/pinball/sickle", "blue")
{
    private readonly Label _amountText = Ui.Label("", 42);

    protected override int Collected => Pinball.PinballData.collectedSickles;
    protected override int Max => Settings.FertilizerMaxSickles;

    public static FertilizerRewardController Template() => Ui.View<FertilizerRewardController>(bar => Ui.Area(
        Ui.Image("icons/fertilizer").Size(100).At(right: 0, top: 0).With(bar._amountText.At(right: -8, bottom: 0)),
        bar.Bar().At(left: 0, top: 68)).Size(330, 110));

    protected override void OnCreated()
    {
        SignalBus.Subscribe<SickleCollectedSignal>(signal => OnCollected(signal.Amount));
        _amountText.Text = $"x{Settings.FertilizerReward.GetAmount()}";
    }
}
