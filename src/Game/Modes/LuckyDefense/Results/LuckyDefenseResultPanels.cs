using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>
/// The end of a battle, with what waits on the map. All of it is saved already, so the player may close the game here.
/// </summary>
public abstract class LuckyDefenseResultPanel : ResultPanel
{
    private const float SecondsBeforeWin = 1;
    private const float SecondsBeforeDefeat = 1.2f;
    private const float CellSize = 198;
    private const int CellsPerRow = 4;
    private const int MostHeroes = 5;

    private Column _rewards;
    private HeroManager _heroes;

    protected override string World => Level.Data.World;
    protected override IEnumerable<SoldierType> Fighters => _heroes.GetTopPerformers(MostHeroes);
    protected override string SourceId => "LevelCompletion";

    protected LevelManager Level { get; private set; }

    protected abstract LuckyDefenseLevelResult Result { get; }
    protected abstract AudioType Sound { get; }

    public void ConstructTower(LevelManager level, HeroManager heroes)
    {
        (Level, _heroes) = (level, heroes);
        var seconds = Result == LuckyDefenseLevelResult.Success ? SecondsBeforeWin : SecondsBeforeDefeat;
        level.LevelEnded += result =>
        {
            if (result == Result)
                this.After(seconds, () => Open()).Unscaled();
        };
    }

    protected SceneObject Rewards() => WoodenBoard((_rewards = Ui.Column(20)).At(top: 60, bottom: 70)).Height(546);

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        AudioManager.Instance.PlaySound(Sound);
        foreach (var line in RewardManager.MergeAlike(RewardManager.MergeRewards(Level.PendingRewards)).Chunk(CellsPerRow))
        {
            var row = Ui.Row(28);
            _rewards.With(row);
            RewardManager.Show(row, line, CellSize);
        }
    }

    protected override void Leave() => SceneLoader.LoadAsync(Scenes.LuckyDefenseMainMenuScene);
}

public sealed class LuckyDefenseFinishPanel : LuckyDefenseResultPanel
{
    protected override LuckyDefenseLevelResult Result => LuckyDefenseLevelResult.Success;
    protected override AudioType Sound => AudioType.BattleWin;

    public static SceneObject Template() => Ui.Panel<LuckyDefenseFinishPanel>(panel =>
    [
        panel.Victory(
            Ui.Image("icons/rarity/pedestal-legendary").Size(520, 200).CentreAt(540, 1112),
            new(540, 1060, 500), new(166, 1092, 290), new(914, 1092, 290), new(262, 880, 250), new(818, 880, 250)),
        panel.Rewards(),
        panel.WayOn(next),
    ]);
}

public sealed class LuckyDefenseFailPanel : LuckyDefenseResultPanel
{
    private WaveManager _waves;
    private UpgradeManager _upgrades;

    protected override string Reached =>
        LocalizationService.Get(wave_with_number, _waves.CurrentWaveNumber.Value, Level.Data.Waves.Count, CaseStyle.TitleCase);

    protected override Advice Advice => new(_upgrades.HasAny ? defense_move_tutorial : defense_upgrade_tutorial);

    protected override LuckyDefenseLevelResult Result => LuckyDefenseLevelResult.Fail;
    protected override AudioType Sound => AudioType.BattleLoss;

    public static SceneObject Template() => Ui.Panel<LuckyDefenseFailPanel>(panel =>
    [
        panel.Defeat(ruin: null),
        panel.Rewards(),
        panel.WayOn(continue_),
    ]);

    public void ConstructBattle(WaveManager waves, UpgradeManager upgrades) => (_waves, _upgrades) = (waves, upgrades);
}
