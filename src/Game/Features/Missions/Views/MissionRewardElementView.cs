namespace Sproutmere;

/// <summary>A reward over the bar of points.</summary>
public sealed class MissionRewardElementView : Component
{
    private const float CellSize = 100;
    private const float ReadyScale = 1.08f;

    private readonly RewardCell _cell = Ui.RewardCell(CellSize);
    private readonly Image _shineRay = Ui.Rays(220);
    private readonly PointerArea _touchArea = new();
    private MissionsManager _manager;
    private RewardManager _rewardManager;
    private int _index;

    /// <param name="index">Among the rewards of the day or week.</param>
    public static MissionRewardElementView Template(MissionsManager manager, int index) =>
        Ui.View<MissionRewardElementView>(milestone =>
        {
            (milestone._manager, milestone._index) = (manager, index);
            milestone._touchArea.Clicked += manager.ClaimAllMissionSetRewards;
            return Ui.Area(milestone._shineRay.At(), milestone._cell.At().Also(milestone._touchArea)).Size(CellSize);
        });

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    public void UpdateView()
    {
        var isReady = _manager.IsRewardClaimable(_index);
        _rewardManager.Show(_cell, _manager.Rewards[_index]);
        _cell.State = _manager.IsRewardClaimed(_index) ? RewardState.Claimed : isReady ? RewardState.Ready : RewardState.ToCome;
        if (_manager.IsRewardClaimed(_index))
            _cell.Amount.Text = ""; // rewards grow with the player's way, but not those he has
        _cell.Transform.LocalScale = new(isReady ? ReadyScale : 1);
        _shineRay.Object.Active = _touchArea.Interactable = isReady;
    }
}
