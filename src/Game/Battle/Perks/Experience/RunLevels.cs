namespace Sproutmere;

/// <summary>Gives experience for kills and merges, and offers perks when it reaches a new level.</summary>
public sealed class RunLevels
{
    private const float BossFallSeconds = 1; // no new level covers his end
    private const float SecondsBetweenLooks = 0.5f;
    private const int MostLooks = 30; // the last enemy may be out of reach

    private readonly StageManager _stageManager;
    private readonly ExpManager _expManager;
    private readonly SignalBus _signalBus;

    public RunLevels(StageManager stageManager, ExpManager expManager, SignalBus signalBus)
    {
        (_stageManager, _expManager, _signalBus) = (stageManager, expManager, signalBus);
        signalBus.Subscribe<SoldierKilledSignal>(OnEnemyKilled);
        signalBus.Subscribe<PlantMergeSignal>(OnPlantMerged);
        signalBus.Subscribe<LevelUpSignal>(OnLevelUp);
    }

    private bool IsRunning => _stageManager.ActiveStage is { IsRunning: true };

    private void OnEnemyKilled(SoldierKilledSignal signal)
    {
        if (!IsRunning || signal.soldier.Settings is not EnemySettings enemy)
            return;

        var point = signal.soldier.Transform.Point;
        if (enemy.IsBoss())
            _stageManager.ActiveStage.After(BossFallSeconds, () => _expManager.AddExpWithVfx(enemy.rewardExp, point));
        else
            _expManager.AddExpWithVfx(enemy.rewardExp, point);
    }

    private void OnPlantMerged(PlantMergeSignal signal) =>
        _expManager.AddExpWithVfx(_expManager.GetExpForMerge(signal.mergedPlant.Settings.mergeLevel), signal.mergedPlant.Transform.Point);

    private void OnLevelUp(LevelUpSignal _) => Celebrate(MostLooks);

    // A perk is of no use to those who have as good as won. Their level waits, and is forgotten with the last enemy.
    private void Celebrate(int looks)
    {
        if (!IsRunning)
            return;

        if (looks > 0 && _stageManager.ActiveStage.IsNearlyWon)
        {
            _stageManager.ActiveStage.After(SecondsBetweenLooks, () => Celebrate(looks - 1));
            return;
        }

        _signalBus.Fire(new ShowLevelUpSignal(OfferPerks));
        TobLogger.LogAlways("Player Leveled Up");
    }

    // The last farm may have been destroyed by a shot that was still in the air.
    private void OfferPerks()
    {
        if (IsRunning)
            _signalBus.Fire(new ShowPerkSelectionPopupSignal());
        else
            _signalBus.Fire(new GameplayPauseSignal(false));
    }
}
