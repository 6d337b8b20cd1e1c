namespace Sproutmere.LuckyRoll;

/// <summary>A place in the frame of the treasury, with a reward or empty.</summary>
public sealed class TreasuryReward : Component
{
    private const float Size = 136;
    private const float PopInDuration = 0.18f;
    private const float SettleDuration = 0.08f;
    private const float PopOutDuration = 0.12f;
    private const float JumpDuration = 0.3f;
    private const float JumpHeight = 70;
    private const float OvershootScale = 1.15f;

    private readonly RewardCell _cell = Ui.RewardCell(Size);
    private RewardManager _rewardManager;

    /// <summary>What is here or on its way here. Null for an empty place.</summary>
    public RewardData? Reward { get; private set; }

    public Attractor Attractor { get; } = new();

    private UiRect Cell => _cell.Rect;

    public static TreasuryReward Template(Vector2 place) => Ui.View<TreasuryReward>(slot =>
        Ui.Area(slot._cell.At().Hidden()).Size(Size).CentreAt(place.X, place.Y).Also(slot.Attractor));

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    public void Show(RewardData? reward)
    {
        Cell.KillTweens();
        (Cell.AnchoredPosition, Cell.LocalScale) = (Vector2.Zero, Vector2.One);
        Reward = reward;
        _cell.Object.Active = reward != null;
        if (reward is { } shown)
            _rewardManager.Show(_cell, shown);
    }

    /// <summary>Keeps the place for a reward that flies here.</summary>
    public void Reserve(RewardData reward)
    {
        Show(reward);
        _cell.Object.Active = false;
    }

    public void PopIn()
    {
        if (Reward == null)
            return; // it has left the treasury meanwhile

        _cell.Object.Active = true;
        Cell.LocalScale = Vector2.Zero;
        this.Sequence()
            .Append(Cell.ScaleTo(OvershootScale, PopInDuration).Ease(Ease.OutBack))
            .Append(Cell.ScaleTo(1, SettleDuration).Ease(Ease.OutQuad));
    }

    public void PopOut()
    {
        Reward = null;
        Cell.KillTweens();
        Cell.ScaleTo(0, PopOutDuration).Ease(Ease.InBack).Then(() => Show(null));
    }

    public bool IsLike(TreasuryReward other) =>
        Reward is { } mine && other.Reward is { } its && RewardManager.MergeRewards([mine, its]).Count == 1;

    /// <summary>Joins the reward of another place.</summary>
    public void JumpInto(TreasuryReward target)
    {
        Object.MoveToFront();
        Cell.JumpAnchoredTo(target.Rect.AnchoredPosition - Rect.AnchoredPosition, JumpHeight, JumpDuration).Then(() =>
        {
            if (IsLike(target))
                target.Show(RewardManager.MergeRewards([target.Reward.Value, Reward.Value])[0]);
            Show(null);
            target.Cell.PunchScale(OvershootScale - 1, 2 * SettleDuration, vibrato: 1);
        });
    }
}
