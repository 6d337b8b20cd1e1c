using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The reward of a day. That of the last day has friends who look forward to it.</summary>
public sealed class DailyRewardsItemView : Component
{
    private const float ClaimedAlpha = 0.5f;
    private const float StampScale = 1.4f;
    private const float StampSeconds = 0.12f;

    private readonly Group _containerReward = Ui.Group();
    private readonly Label _textDay = Ui.Label("", 42);
    private readonly Label _textReward = Ui.Label("", 48);
    private readonly Image _iconReward = Ui.Image("icons/gem");
    private readonly Image _tick = Ui.Image("icons/check");
    private readonly Image _ground = Ui.Image("ui/panel");
    private readonly Image _gold = Ui.Image("ui/inset-gold");
    private readonly RemainingTimeLabel _textDuration = Ui.Countdown(40);
    private readonly UIBreathEffect _pulse = new() { Amount = 0.05f, Enabled = false };
    private SceneObject _light;
    private DailyRewardsManager _manager;
    private RewardManager _rewardManager;
    private RewardData _reward;
    private int _day;
    private bool _isLast;

    public static DailyRewardsItemView Template(int day, RewardData reward, bool isLast) => Ui.View<DailyRewardsItemView>(tile =>
    {
        (tile._day, tile._reward, tile._isLast) = (day, reward, isLast);
        tile._light = Ui.Area(Ui.Rays(isLast ? 1200 : 500, Color.White.WithAlpha(0.6f)))
            .At(10, 10, 10, 20).Also(new Clip { Corner = 24 });
        tile._containerReward.Also(tile._pulse).With(tile._ground.Fill(), tile._gold.At(8, 8, 8, 14), tile._light);
        if (isLast)
        {
            tile._containerReward.With(
                Ui.Scaled(1.4f, tile._textDay.Size(165, 50)).CentreAt(145, 100),
                tile._textReward.Size(230, 70).CentreAt(145, 180),
                tile._iconReward.Size(250).CentreAt(380, 138),
                Friend("corn").CentreAt(590, 250),
                Friend("carrot").CentreAt(715, 250));
        }
        else
        {
            tile._containerReward.With(
                tile._textDay.At(left: 14, top: 18, right: 14).Height(50),
                tile._iconReward.Size(160).At(top: 70),
                tile._textReward.At(left: 14, right: 14, bottom: 24).Height(60));
        }

        return Ui.Area(
            tile._containerReward,
            tile._tick.Size(130),
            tile._textDuration.At(bottom: -14)).Height(isLast ? 280 : 292).Grow();
    });

    public void Construct(DailyRewardsManager manager, RewardManager rewardManager) =>
        (_manager, _rewardManager) = (manager, rewardManager);

    public void PopUp(float delay)
    {
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Delay(delay).Unscaled();
    }

    /// <summary>The player has just taken it.</summary>
    public void Stamp()
    {
        AudioManager.Instance.PlaySound(AudioType.Placement);
        _tick.Transform.LocalScale = new(StampScale);
        _tick.Transform.ScaleTo(1, StampSeconds).Ease(Ease.InQuad).Unscaled();
    }

    public void UpdateView()
    {
        var isClaimed = _day < _manager.CurrentDay;
        var isNext = _day == _manager.CurrentDay;
        var isReady = isNext && _manager.IsRewardReady;
        _containerReward.Alpha = isClaimed ? ClaimedAlpha : 1;
        _ground.Picture = Art.Get(isReady ? "icons/rarity/square-uncommon" : "ui/panel");
        _gold.Object.Active = _isLast && !isReady;
        _light.Active = _isLast || isReady;
        _textDay.Text = LocalizationService.Get(day_with_number, _day, CaseStyle.TitleCase);
        _textDay.SetFontMaterial(
            isReady ? FontMaterialColors.Green : _isLast ? FontMaterialColors.Brown : FontMaterialColors.Blue);
        _tick.Object.Active = isClaimed;
        _textReward.Object.Active = !isClaimed; // rewards grow with the player's way, but not those he has
        _textDuration.Object.Active = isNext && !isReady;
        _textDuration.SetRemainingTimeFetcher(() => (float)_manager.Countdown.TotalSeconds);
        _pulse.Enabled = isReady;
    }

    protected override void OnCreated()
    {
        _textReward.Text = _reward.type == RewardType.Currency
            ? GameUtilities.ChangeMoneyFormat(_reward.GetAmount())
            : $"{_reward.GetAmount()}x";
        _iconReward.Picture = _rewardManager.GetLargeIcon(_reward);
        _rewardManager.Explain(Object, _reward);
    }

    private static SceneObject Friend(string character)
    {
        var friend = Ui.Figure(character, 220);
        friend.Show("weapon", false);
        friend.Mood = "happy";
        return friend.Also(new Animator { IsUnscaled = true });
    }
}
