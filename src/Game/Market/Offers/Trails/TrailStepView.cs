using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A step of a trail: its rewards, and a button with their price.</summary>
public sealed class TrailStepView : Component
{
    private const float CellSize = 96;
    private const float LaterScale = 0.84f;
    private const float UnlockDuration = 0.3f;
    private const float LeaveDuration = 0.2f;
    private const float FloatRise = 130;
    private const float FloatDuration = 0.7f;

    private readonly Label _priceText = Ui.Label("", 50);
    private readonly Image _lockIcon = Ui.Image("icons/lock");
    private readonly Badge _notification = Ui.Badge();
    private readonly Row _rewards = Ui.Row(10);
    private SceneObject _light;
    private BaseButton _button;
    private RewardManager _rewardManager;
    private TrailStepSettings _step;

    public event Action Clicked;

    public static TrailStepView Template() => Ui.View<TrailStepView>(view =>
    {
        view._button = Ui.Button(Ui.Row(8, view._lockIcon.Size(52), view._priceText));
        view._light = Ui.Image("ui/inset-gold").At(8, 8, 8, 14).Free();
        return Ui.Column(10, Align.Stretch, view._light, view._rewards.Height(104), view._button.Height(104))
            .With(view._notification.At(top: -20, right: -20).Free())
            .On("ui/panel", new(22, 20, 22, 28), cornerScale: 0.7f).Size(420, 264);
    });

    /// <summary>Whether it is the one to be taken now.</summary>
    public bool IsCurrent
    {
        set
        {
            _light.Active = value;
            _lockIcon.Object.Active = _button.IsGrey = !value;
            _notification.IsOn = value && _step.IsFree;
            Transform.LocalScale = new(value ? 1 : LaterScale);
        }
    }

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    /// <param name="price">For what is sold.</param>
    public void Show(TrailStepSettings step, string price)
    {
        _step = step;
        _priceText.Text = step.IsFree ? LocalizationService.Get(free, CaseStyle.UpperCase) : price;
        ShowRewards(_rewards);
    }

    /// <summary>The lock springs open.</summary>
    public async Task Unlock()
    {
        _lockIcon.Transform.PunchRotation(30, UnlockDuration, vibrato: 12).Unscaled();
        await _lockIcon.Transform.ScaleTo(1.3f, UnlockDuration).Unscaled().Task;
        _lockIcon.Transform.LocalScale = Vector2.One;
        IsCurrent = true;
        Transform.LocalScale = new(LaterScale);
        await Transform.ScaleTo(1, UnlockDuration / 2).Ease(Ease.OutBack).Unscaled().Task;
    }

    /// <summary>Its rewards float away, and it is gone.</summary>
    public async Task Leave()
    {
        var rewards = ShowRewards(Ui.Row(10)).Also(new Group());
        Object.Parent.With(rewards);
        rewards.Transform.Point = Transform.Point;
        rewards.Transform.MoveLocalYTo(FloatRise, FloatDuration).Relative().Ease(Ease.OutQuad).Unscaled();
        rewards.Object.Get<Group>().FadeTo(0, FloatDuration).Ease(Ease.InQuad).Unscaled().Then(rewards.Object.Destroy);
        await Transform.ScaleTo(0, LeaveDuration).Ease(Ease.InBack).Unscaled().Task;
        Object.Destroy();
    }

    protected override void OnCreated() => _button.Clicked += () => Clicked?.Invoke();

    private Row ShowRewards(Row row)
    {
        foreach (var reward in _step.rewards)
        {
            var cell = Ui.RewardCell(CellSize);
            row.With(cell);
            _rewardManager.Show(cell, reward);
        }

        return row;
    }
}
