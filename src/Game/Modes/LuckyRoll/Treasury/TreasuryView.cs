using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>The frame in the middle of the board that shows what waits in the treasury. Equal rewards merge before the player's eyes.</summary>
public sealed class TreasuryView : Component
{
    private const float MergeDelay = 0.45f; // seconds in which the player sees both

    private readonly Label _emptyText = Ui.Label(rewards, new TextStyle { Size = 60, Fill = Color.Parse("#8A6379") });
    private readonly List<TreasuryReward> _slots = [];
    private TreasuryVisualizer _lights;
    private TreasuryManager _treasury;
    private RewardManager _rewardManager;

    public SceneObject Title { get; private set; }

    public static TreasuryView Template(TreasuryMap map) => Ui.View<TreasuryView>(view =>
    {
        view._slots.AddRange(map.Slots.Select(TreasuryReward.Template));
        return Ui.Image("dice/treasury").At(left: map.Place.X, top: map.Place.Y)
            .With(view._lights = TreasuryVisualizer.Template(map.Lights))
            .With([.. view._slots])
            .With(view._emptyText.CentreAt(362, 254),
                view.Title = Ui.Ribbon(Ui.Label(lucky_roll_treasury, 54), width: 490, scale: 0.8f).CentreAt(362, -4),
                Ui.InfoButton(lucky_roll_treasury, treasury_info).CentreAt(668, 0));
    });

    public void Construct(TreasuryManager treasury, RewardManager rewardManager) => (_treasury, _rewardManager) = (treasury, rewardManager);

    /// <summary>Shows what is there, without any motion.</summary>
    public void ShowRewards()
    {
        var rewards = _treasury.Rewards;
        for (var i = 0; i < _slots.Count; i++)
            _slots[i].Show(i < rewards.Count ? rewards[i] : null);
        ShowEmptiness();
    }

    /// <summary>Lets a reward fly into the frame, where it joins one of its kind.</summary>
    public void Add(RewardData reward, SceneObject from)
    {
        if (_slots.Find(slot => slot.Reward == null) is not { } slot)
            return; // there is no room for more kinds, but the treasury has it

        slot.Reserve(reward);
        ShowEmptiness();
        var flight = Ui.CoinFlight(_rewardManager.GetIcon(reward), slot.Attractor);
        this.With(flight);
        flight.Play(from, reward.GetAmount(), () =>
        {
            slot.PopIn();
            this.After(MergeDelay, () => Merge(slot));
        });
    }

    /// <summary>Everything but dice leaves the frame.</summary>
    public void Release()
    {
        var released = _slots.FindAll(slot => slot.Reward is { type: not RewardType.Dice });
        if (released.Count == 0)
            return;

        foreach (var slot in released)
            slot.PopOut();
        ShowEmptiness();
        _lights.PlayRewardClaimPattern();
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
    }

    protected override void OnEnabled() => ShowRewards();

    private void Merge(TreasuryReward slot)
    {
        if (_slots.Find(other => other != slot && other.IsLike(slot)) is { } target)
            slot.JumpInto(target);
    }

    private void ShowEmptiness() => _emptyText.Object.Active = _slots.TrueForAll(slot => slot.Reward == null);
}
