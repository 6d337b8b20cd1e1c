using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The end of a battle in a side mode. An ad can double its rewards, if it has any.</summary>
public abstract class SideResultPanel : ResultPanel
{
    private const float RoomWithoutBoard = 200;
    private const float CountSeconds = 0.7f;
    private const float LargestCell = 198;
    private const float CellSpacing = 28;
    private const float RewardsWidth = 800;
    private const float CounterWidth = 230;
    private const float CounterSpacing = 40;
    private const float WayToMiddle = 70; // of the rewards, when nothing stands below them any more

    private readonly List<(RewardCell Cell, RewardData Reward)> _rewards = [];
    private Row _rewardsContents;
    private RewardedAdButton _claim2X;
    private GameManager _gameManager;
    private GameModeManager _gameModeManager;

    protected override ResourceFrom Source => _gameModeManager.Get(GameManager.Mode).ResourceSource;

    public void ConstructSide(GameManager gameManager, GameModeManager gameModeManager) =>
        (_gameManager, _gameModeManager) = (gameManager, gameModeManager);

    /// <summary>Gives the player what the battle has earned.</summary>
    public void SetRewards(IReadOnlyList<RewardData> rewards)
    {
        var size = MathF.Min(LargestCell, (RewardsWidth + CellSpacing) / rewards.Count - CellSpacing);
        foreach (var reward in rewards)
        {
            Owe(reward);
            var cell = Ui.RewardCell(size);
            _rewardsContents.With(cell);
            _rewards.Add((cell, reward));
            RewardManager.Show(cell, reward);
            ShowAmount(cell, reward.GetAmount());
        }

        var counters = rewards.Where(reward => reward.type == RewardType.Currency)
            .Select(reward => Ui.CurrencyLabel(reward.currency.currency.type, hasShop: false).Width(CounterWidth).Object);
        Object.With(Ui.Row(CounterSpacing, [.. counters]).Height(64).At(top: 22));
    }

    /// <param name="adUnit">One of <see cref="RewardedAdUnits"/>.</param>
    protected SceneObject RewardBoard(string adUnit) => WoodenBoard(
        (_rewardsContents = Ui.Row(CellSpacing)).Height(LargestCell).At(top: 78),
        (_claim2X = Ui.AdButton(double_reward, adUnit)).Size(450, 132).At(bottom: 58)).Height(500).At(top: 1177);

    protected override void OnInit()
    {
        base.OnInit();
        _claim2X.SetSource($"{Source}").SetOnResolved(OnClaim2XButtonResolved);
    }

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        Board.Active = _rewards.Count > 0;
        ColorWayOn(isBlue: _rewards.Count > 0);
        if (_rewards.Count == 0)
            LowerHeroes(RoomWithoutBoard);
    }

    protected override async Task Give(List<PendingReward> owed)
    {
        _claim2X.Interactable = false;
        await this.FlyToCounters(RewardManager, _rewards.Select(shown => shown.Cell).Zip(owed));
        await base.Give(owed);
    }

    protected override void Leave() => _gameManager.LoadMainMenu();

    private static void ShowAmount(RewardCell cell, int amount) => cell.Amount.Text = $"+{GameUtilities.ChangeMoneyFormat(amount)}";

    private void OnClaim2XButtonResolved(bool isEarned)
    {
        if (!isEarned)
            return;

        MultiplyOwed(2);
        _claim2X.Object.Active = false;
        ColorWayOn(isBlue: false);
        var place = (UiRect)_rewardsContents.Transform;
        place.MoveAnchoredYTo(place.AnchoredPosition.Y - WayToMiddle, CountSeconds).Ease(Ease.OutCubic).Unscaled();
        foreach (var (cell, reward) in _rewards)
        {
            var amount = reward.GetAmount();
            this.Count(amount, 2 * amount, CountSeconds, value => ShowAmount(cell, value)).Ease(Ease.OutCubic).Unscaled();
            cell.Transform.PunchScale(0.15f, CountSeconds).Unscaled();
        }
    }
}
