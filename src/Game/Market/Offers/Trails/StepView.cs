using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A step of a trail or chain: its rewards, and a button with their price. Its classes say what it looks like.</summary>
public abstract class StepView : Component
{
    private const float TickSeconds = 0.25f;
    private const float CheckSeconds = 0.2f;
    private const float LeaveSeconds = 0.2f;
    private const float GrowSeconds = 0.2f;
    private const float RewardRise = 130;
    private const float RewardSeconds = 0.8f;
    private const float FallHop = 60; // before it falls
    private const float FallSeconds = 0.9f;

    private readonly Image _ground = Ui.Image("icons/rarity/square-common");
    private readonly SceneObject _rays = Ui.Area(Ui.Rays(960, Color.White.WithAlpha(0.5f))).At(12, 12, 12, 18).Also(new Clip { Corner = 16 });
    private readonly Label _priceText = Ui.Label("", 46);
    private readonly Image _lockIcon = Ui.Image("icons/lock");
    private readonly Badge _notification = Ui.Badge();
    private readonly UIBreathEffect _pulse = new() { Amount = 0.05f, Enabled = false };

    protected StepView() =>
        Button = Ui.Button(Ui.Row(8, _lockIcon.Size(52), _priceText)).With(_notification.At(top: -20, right: -20)).Also(_pulse);

    public event Action Clicked;

    /// <summary>How many steps have to be taken before it.</summary>
    public virtual int StepsBefore
    {
        set
        {
            _lockIcon.Object.Active = value > 0;
            _pulse.Enabled = value == 0 && Obstacle.Text == "";
            Button.IsGrey = !_pulse.Enabled;
            _notification.IsOn = _pulse.Enabled && Step.IsFree;
            _rays.Active = value == 0;
            _ground.Picture = _ground.Picture.Of(GetColor(value));
            Transform.LocalScale = new(value == 0 ? 1 : LaterScale);
        }
    }

    protected BaseButton Button { get; }
    protected Label Obstacle { get; } =
        Ui.Label("", new TextStyle { Size = 34, SmallestSize = 22, Wrap = true, Fill = Color.Parse("#FF8A7A") }).Hidden();
    protected Row Rewards { get; } = Ui.Row(10);
    protected RewardManager RewardManager { get; private set; }
    protected TrailStepSettings Step { get; private set; }

    /// <summary>Its size until it is its turn.</summary>
    protected virtual float LaterScale => 1;

    public void ConstructRewards(RewardManager rewardManager) => RewardManager = rewardManager;

    /// <param name="price">For what is sold.</param>
    public void Show(TrailStepSettings step, string price)
    {
        Step = step;
        _priceText.Text = step.IsFree ? LocalizationService.Get(free, CaseStyle.UpperCase) : price;
        ShowRewards(Rewards);
    }

    /// <summary>What the player lacks for it now that it is its turn, or null.</summary>
    public void ShowObstacle(string obstacle)
    {
        if (Obstacle.Text == (obstacle ?? ""))
            return;

        Obstacle.Text = obstacle;
        Obstacle.Object.Active = obstacle != null;
        StepsBefore = 0;
    }

    /// <summary>A check takes the place of the button, the rewards float away, and the step is gone.</summary>
    /// <param name="screen">In front of everything.</param>
    public async Task Leave(SceneObject screen)
    {
        var rewards = ShowRewards(Ui.Row(10)).Also(new Group());
        screen.With(rewards);
        rewards.Transform.Point = Rewards.Transform.Point;
        Rewards.Transform.LocalScale = Vector2.Zero;
        rewards.Transform.MoveLocalYTo(RewardRise, RewardSeconds).Relative().Ease(Ease.OutQuad).Unscaled();
        rewards.Object.Get<Group>().FadeTo(0, RewardSeconds).Ease(Ease.InQuad).Unscaled().Then(rewards.Object.Destroy);

        var check = Ui.Image("icons/check").Size(110);
        Object.With(check);
        (check.Transform.Point, check.Transform.LocalScale) = (Button.Transform.Point, Vector2.Zero);
        Button.Object.Active = false;
        await this.Sequence()
            .Append(check.Transform.ScaleTo(1, TickSeconds).Ease(Ease.OutBack))
            .Wait(CheckSeconds)
            .Append(Transform.ScaleTo(0, LeaveSeconds).Ease(Ease.InQuad)).Unscaled().Task;
        Object.Destroy();
    }

    /// <summary>Its turn has come: the lock breaks.</summary>
    /// <param name="screen">In front of everything. There its pieces fall.</param>
    public virtual void Unlock(SceneObject screen)
    {
        var open = Ui.Image("icons/lock-open").Size(84);
        Object.With(open);
        open.Transform.Point = _lockIcon.Transform.Point;
        StepsBefore = 0;
        Transform.LocalScale = new(LaterScale);
        Transform.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack).Unscaled();
        Drop(open, screen);
        AudioManager.Instance.PlaySound(AudioType.BlockerUnlock);
    }

    protected override void OnCreated() => Button.Clicked += () => Clicked?.Invoke();

    /// <summary>Lies behind the rewards, and shines when it is the step's turn.</summary>
    protected SceneObject CreateGround() => Ui.Area(_ground.Fill(), _rays);

    protected abstract Row ShowRewards(Row row);

    protected abstract Rarity GetColor(int stepsBefore);

    /// <summary>Lets a piece fall off the screen.</summary>
    protected void Drop(SceneObject piece, SceneObject screen)
    {
        screen.Add(piece, keepWorldPlace: true);
        var side = Loop.Random.Range(-1f, 1);
        var end = piece.Transform.Point + new Vector2(side * 160, -Screen.Height);
        piece.Transform.RotateBy(side * -240, FallSeconds).Unscaled();
        piece.Transform.JumpTo(end, Screen.Height / 4 + FallHop, FallSeconds).Unscaled().Then(piece.Destroy);
    }
}
