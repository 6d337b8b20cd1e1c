namespace Sproutmere;

/// <summary>Continues a saved battle, and revives the player after the last farm has fallen.</summary>
partial class StageController
{
    private const string LostReason = "Base destroyed";

    private StageStateSaver _stateSaver;
    private ReviveController _reviveController;
    private PerkSceneManager _perkSceneManager;
    private DefaultSoldierPool _campaignPool;
    private BattleRules _rules;
    private Tween _nextWave; // waits to be prepared

    public void ConstructResume(
        StageStateSaver stateSaver, ReviveController reviveController, PerkSceneManager perkSceneManager, DefaultSoldierPool campaignPool,
        BattleRules rules)
    {
        _rules = rules;
        _stateSaver = stateSaver;
        _reviveController = reviveController;
        _perkSceneManager = perkSceneManager;
        _campaignPool = campaignPool;
    }

    private void SaveState()
    {
        if (_rules.IsSaved)
            _stateSaver.Save(WaveIndex, Bases, SlotsManagers, _offered);
    }

    /// <summary>Restores the saved battle.</summary>
    private void LoadState()
    {
        var (wave, total) = (_stateSaver.Load(Bases, SlotsManagers), WaveCount);
        WaveIndex = Math.Clamp(wave, 0, total - 1);
        if (WaveIndex != wave)
            TobLogger.LogAlways($"Clamped saved wave index {wave} to {WaveIndex} ({total} waves).");

        _campaignPool.SetBossCount(Settings.CountBossesBefore(WaveIndex));
    }

    // The last farm has fallen.
    private void ResolveBaseDestruction()
    {
        if (!IsRunning || _reviveController.IsInProgress)
            return;

        // The player may be choosing a perk, which comes first.
        if (IsPaused)
            this.After(SecondsOfPatience, ResolveBaseDestruction);
        else if (CanRevive())
            _reviveController.Offer(OnReviveResolved);
        else
            EndStage(win: false, LostReason);
    }

    // No revive in a wave that the player has already passed in this battle, except against a boss.
    private bool CanRevive() =>
        WaveIndex < WaveCount && _reviveController.IsAvailable()
        && (CurrentWave.HasBoss() || WaveIndex >= _stateSaver.PersonalBestWave);

    private void OnReviveResolved(bool isRevived)
    {
        if (!isRevived)
        {
            EndStage(win: false, LostReason);
            return;
        }

        TobLogger.LogAlways("Reviving player");
        _nextWave?.Kill();
        var isWaveCleared = !_waveStarted;
        _waveStarted = false;
        foreach (var farm in Bases)
            farm.Restore();
        ClearWave();
        if (_reviveController.Settings.keepPlacementsOnRevive)
            PrepareWave(isNew: isWaveCleared);
        else
        {
            IsRunning = false;
            _stateSaver.NoteRevive();
            SetupFirstWave();
        }

        SignalBus.Fire(new PlayerRevivedSignal());
    }

    /// <param name="isNew">The farm fell after the last enemy of the wave before, whose coins the player keeps.</param>
    private void PrepareWave(bool isNew)
    {
        if (!isNew)
            SetCoins(_stateSaver.HasSavedState ? _stateSaver.Coins : Settings.startMoney, "Revive");
        _rerollController.ResetSoft();
        _rerollController.ResetAds();
        OpenPlacement();
        ChangeWaveState(WaveState.Constructing);
        SaveState();
    }
}
