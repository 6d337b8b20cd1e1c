namespace Sproutmere;

/// <summary>Gives experience for kills and merges, and offers perks when it reaches a new level.</summary>
partial class StageController
{
    private ExpManager _expManager;

    public void ConstructExperience(ExpManager expManager)
    {
        _expManager = expManager;
        _signalBus.Subscribe<SoldierKilledSignal>(OnEnemyKilled);
        _signalBus.Subscribe<PlantMergeSignal>(OnPlantMerged);
        _signalBus.Subscribe<LevelUpSignal>(OnLevelUp);
    }

    private void OnEnemyKilled(SoldierKilledSignal signal)
    {
        if (_levelStarted && signal.soldier.Settings is EnemySettings enemy)
            _expManager.AddExpWithVfx(enemy.rewardExp, signal.soldier.Transform.Point);
    }

    private void OnPlantMerged(PlantMergeSignal signal) =>
        _expManager.AddExpWithVfx(_expManager.GetExpForMerge(signal.mergedPlant.Settings.mergeLevel), signal.mergedPlant.Transform.Point);

    private void OnLevelUp(LevelUpSignal _)
    {
        if (!_levelStarted)
            return;

        _signalBus.Fire(new ShowLevelUpSignal(OfferPerks));
        TobLogger.LogAlways("Player Leveled Up");
    }

    // The last farm may have been destroyed by a shot that was still in the air.
    private void OfferPerks()
    {
        if (_levelStarted)
            _signalBus.Fire(new ShowPerkSelectionPopupSignal());
        else
            _signalBus.Fire(new GameplayPauseSignal(false));
    }
}
