using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The screen after a defeat: how far the player has come on the way to the seed packs, and the rewards for it.</summary>
public sealed class FailPanel : StageResultPanel
{
    private const int MostPacks = 3;
    private const float EarnedScale = 1.5f;
    private const float BarLeft = 105;
    private const float BarWidth = 660;
    private const float BarTop = 336;
    private const float PackHeight = 128;
    private const float RoomOfRewards = 54;

    private SceneObject _rewards;
    private SceneObject _way;
    private SceneObject _ladder;
    private BarFill _packBar;
    private SceneObject _earnedPack;
    private float _progress;
    private GameManager _gameManager;
    private FailOfferController _failOffers;
    private RerollController _rerolls;
    private PlaceableSelectionPopup _offer;

    protected override string SourceId => "GameFail";
    protected override string CurrencySourceId => "Fail";
    protected override Advice Advice =>
        Stage.SlotsManagers.Any(board => board.FindDryPlant() != null) ? new(scramble_short_hose_info)
        : FindTroublemaker() is { } enemy ? new(defeat_withered_info, enemy.path)
        : _offer.HasUnplacedPlant() && Stage.SlotsManagers.Any(board => board.HasEmptyPlantSlot()) ? new(place_everything_info)
        : _rerolls.Has() ? new(defeat_coins_info)
        : base.Advice;

    public static SceneObject Template() => Ui.Panel<FailPanel>(panel =>
    [
        panel.Defeat(),
        panel.WoodenBoard(
            panel._way = Ui.Area(
                panel._ladder = Ui.Area(),
                (panel._packBar = Ui.Bar("gold", 54)).Width(BarWidth).At(left: BarLeft, top: BarTop)),
            panel._rewards = Ui.Row(36, Ui.Sentence(rewards, 42), panel.Places(30,
                Ui.SmallFinishReward(FinishRewardType.Energy),
                Ui.SmallFinishReward(FinishRewardType.SeedToken),
                Ui.SmallFinishReward(FinishRewardType.SeedTools))).Height(58).At(top: 62)),
        panel.WayOn(continue_),
        panel.Counters(),
    ]);

    public void Construct(GameManager gameManager, FailOfferController failOffers, RerollController rerolls, PlaceableSelectionPopup offer) =>
        (_gameManager, _failOffers, _rerolls, _offer) = (gameManager, failOffers, rerolls, offer);

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        _rewards.Active = _rewards.FindAll<FinishReward>().Any(reward => reward.Object.Active);
        if (!_rewards.Active)
            _way.At(0, -RoomOfRewards, 0, RoomOfRewards);
        UpdatePacksView();
    }

    protected override void OnBoardShown()
    {
        base.OnBoardShown();
        _packBar.SetFill(_progress);
        if (_earnedPack != null)
            _earnedPack.Transform.ScaleTo(EarnedScale, 0.4f).Ease(Ease.OutBack).Unscaled();
    }

    // Stronger heroes are offered first.
    protected override async Task Give(List<PendingReward> owed)
    {
        var offer = new TaskCompletionSource();
        _failOffers.OfferPower(offer.SetResult);
        await offer.Task;
        _rewards.Active = false; // without its pills the title would jump to the middle
        await base.Give(owed);
    }

    protected override void Leave() => _gameManager.LoadMainMenu();

    /// <summary>The kind of enemy that has knocked out most plants, if few of them were left.</summary>
    private SoldierSettings FindTroublemaker()
    {
        var plants = Stage.SlotsManagers.SelectMany(board => board.GetPlants()).ToArray();
        var withered = plants.Where(plant => plant.HealthTarget.IsDead).ToArray();
        return withered.Length <= plants.Length / 2
            ? null
            : withered.Select(plant => plant.HealthTarget.LastAttacker).OfType<EnemyController>()
                .GroupBy(enemy => enemy.Settings).MaxBy(enemies => enemies.Count())?.Key;
    }

    // As many packs as there is room for, beginning with the one before the earned one. Between two of them the bar grows evenly.
    private void UpdatePacksView()
    {
        var stage = (StageController)Stage;
        var (packs, waves) = (stage.Settings.packRewards, stage.WaveCount);
        var (earned, count) = (stage.GetEarnedRewardIndex(), Math.Min(MostPacks, packs.Count));
        var first = Math.Clamp(earned - 1, 0, packs.Count - count);
        var clearedBefore = 0;
        for (var k = 0; k < count; k++)
        {
            var (index, pack) = (first + k, packs[first + k]);
            AddPack(pack, BarLeft + BarWidth * (k + 1) / count, waves, isEarned: index == earned);

            var share = (float)(stage.WaveIndex - clearedBefore) / (pack.level + 1 - clearedBefore);
            _progress += Math.Clamp(share, 0, 1) / count;
            clearedBefore = pack.level + 1;
        }
    }

    private void AddPack(WavePackRewardData pack, float x, int waves, bool isEarned)
    {
        var image = Ui.Image("icons/pack/common").Size(PackHeight);
        image.Picture = RewardManager.GetIcon(pack.reward);
        image.Rect.Pivot = new(0.5f, 0); // the earned one grows from its foot
        image.CentreAt(x, BarTop - PackHeight / 2);
        if (isEarned)
        {
            _earnedPack = image.Object;
            _ladder.With(Ui.Rays(330).CentreAt(x, BarTop - PackHeight * 0.7f));
        }

        var text = LocalizationService.Get(wave_with_number, pack.level + 1, Math.Max(pack.level + 1, waves), CaseStyle.TitleCase);
        _ladder.With(image, Ui.Sentence(text, 34).CentreAt(x, BarTop + 97));
    }
}
