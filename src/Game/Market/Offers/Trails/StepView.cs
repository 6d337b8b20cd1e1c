using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A step of a trail or chain: its rewards, and a button with their price. Its classes say what it looks like.</summary>
public abstract class StepView : Component
{
    private const float UnlockDuration = 0.3f;
    private const float LeaveDuration = 0.2f;
    private const float FloatRise = 130;
    private const float FloatDuration = 0.7f;

    private readonly Label _priceText = Ui.Label("", 50);
    private readonly Image _lockIcon = Ui.Image("icons/lock");
    private readonly Badge _notification = Ui.Badge();

    protected StepView() => Button = Ui.Button(Ui.Row(8, _lockIcon.Size(52), _priceText)).With(_notification.At(top: -20, right: -20));

    public event Action Clicked;

    /// <summary>How many steps have to be taken before it.</summary>
    public virtual int StepsBefore
    {
        set
        {
            _lockIcon.Object.Active = Button.IsGrey = value > 0;
            _notification.IsOn = value == 0 && Step.IsFree && Obstacle.Text == null;
            Transform.LocalScale = new(value == 0 ? 1 : LaterScale);
        }
    }

    protected BaseButton Button { get; }
    protected Label Obstacle { get; } = Ui.Label("", new TextStyle { Size = 28, SmallestSize = 18, Fill = Color.Parse("#FF8A7A") });
    protected Row Rewards { get; } = Ui.Row(10);
    protected RewardManager RewardManager { get; private set; }
    protected TrailStepSettings Step { get; private set; }

    /// <summary>Its size until it is its turn.</summary>
    protected virtual float LaterScale => 1;

    public void ConstructRewards(RewardManager rewardManager) => RewardManager = rewardManager;

    /// <param name="price">For what is sold.</param>
    /// <param name="obstacle">What the player lacks for it, or null.</param>
    public void Show(TrailStepSettings step, string price, string obstacle)
    {
        Step = step;
        Obstacle.Text = obstacle;
        _priceText.Text = step.IsFree ? LocalizationService.Get(free, CaseStyle.UpperCase) : price;
        ShowRewards(Rewards);
    }

    /// <summary>The lock springs open.</summary>
    public async Task Unlock()
    {
        _lockIcon.Transform.PunchRotation(30, UnlockDuration, vibrato: 12).Unscaled();
        await _lockIcon.Transform.ScaleTo(1.3f, UnlockDuration).Unscaled().Task;
        _lockIcon.Transform.LocalScale = Vector2.One;
        StepsBefore = 0;
        Transform.LocalScale = new(LaterScale);
        await Transform.ScaleTo(1, UnlockDuration / 2).Ease(Ease.OutBack).Unscaled().Task;
    }

    /// <summary>Its rewards float away, and it is gone.</summary>
    public async Task Leave()
    {
        var rewards = ShowRewards(Ui.Row(10)).Also(new Group());
        Object.Parent.With(rewards);
        rewards.Transform.Point = Rewards.Transform.Point;
        Rewards.Transform.LocalScale = Vector2.Zero;
        rewards.Transform.MoveLocalYTo(FloatRise, FloatDuration).Relative().Ease(Ease.OutQuad).Unscaled();
        rewards.Object.Get<Group>().FadeTo(0, FloatDuration).Ease(Ease.InQuad).Unscaled().Then(rewards.Object.Destroy);
        await Transform.ScaleTo(0, LeaveDuration).Ease(Ease.InBack).Unscaled().Task;
        Object.Destroy();
    }

    protected override void OnCreated() => Button.Clicked += () => Clicked?.Invoke();

    protected abstract Row ShowRewards(Row row);
}
