namespace Sproutmere;

/// <summary>Gives experience for kills and merges, and offers perks when it reaches a new level.</summary>
public sealed class RunLevels
{
    /// <summary>How long a merge is worth looking at, with its sparks and what they let grow. No new level covers that.</summary>
    public const float MergeSeconds = 1.4f;

    private const float BossFallSeconds = 1; // nor his end
    private const float SecondsBetweenLooks = 0.5f;
    private const int MostLooks = 30; // the last enemy may be out of reach

    private readonly StageManager _stageManager;
    private readonly ExpManager _expManager;
    private readonly SignalBus _signalBus;
    private readonly GameLoop _loop;
    private double _merged = double.NegativeInfinity;

    public RunLevels(StageManager stageManager, ExpManager expManager, SignalBus signalBus, GameLoop loop)
    {
        (_stageManager, _expManager, _signalBus, _loop) = (stageManager, expManager, signalBus, loop);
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

    private void OnPlantMerged(PlantMergeSignal signal)
    {
        _merged = _loop.Time.Seconds;
        _expManager.AddExpWithVfx(_expManager.GetExpForMerge(signal.mergedPlant.Settings.mergeLevel), signal.mergedPlant.Transform.Point);
    }

    private void OnLevelUp(LevelUpSignal _)
    {
        var rest = (float)(_merged + MergeSeconds - _loop.Time.Seconds);
        if (rest > 0 && IsRunning)
            _stageManager.ActiveStage.After(rest, () => Celebrate(MostLooks));
        else
            Celebrate(MostLooks);
    }

    // A perk is of no use to those who have as good as won. Their level waits, and is forgotten with the last enemy. Experience also arrives
    // while the game is paused: then its level waits, too, or it would come over the settings.
    private void Celebrate(int looks)
    {
        if (!IsRunning)
            return;

        if (looks > 0 && (_stageManager.ActiveStage.IsNearlyWon || _loop.Time.Scale == 0))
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
