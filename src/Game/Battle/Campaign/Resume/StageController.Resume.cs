namespace Sproutmere;

/// <summary>Continues a saved battle, and revives the player after the last farm has fallen.</summary>
partial class StageController
{
    private const string LostReason = "Base destroyed";

    private StageStateSaver _stateSaver;
    private ReviveController _reviveController;
    private PerkSceneManager _perkSceneManager;
    private DefaultSoldierPool _campaignPool;
    private PlaceableSettingsRepository _placeables;
    private BattleRules _rules;
    private Tween _nextWave; // waits to be prepared

    public void ConstructResume(
        StageStateSaver stateSaver, ReviveController reviveController, PerkSceneManager perkSceneManager, DefaultSoldierPool campaignPool,
        PlaceableSettingsRepository placeables, BattleRules rules)
    {
        _rules = rules;
        _stateSaver = stateSaver;
        _reviveController = reviveController;
        _perkSceneManager = perkSceneManager;
        _campaignPool = campaignPool;
        _placeables = placeables;
    }

    public override void Save()
    {
        if (!IsRunning || !_rules.IsSaved)
            return;

        _cards = new(Loop.Random.Range(0, int.MaxValue)); // who comes back gets the same cards for his coins
        var coins = _waveStarted ? _stateSaver.WaveCoins : _stateSaver.Coins; // after the last farm's fall, a revive gives them back
        _stateSaver.Save(WaveIndex, Bases, SlotsManagers, coins, _offer.GetSaveData(_offerIndex, _cards.Seed));
    }

    /// <summary>The wave can be prepared.</summary>
    private void SaveWave()
    {
        _stateSaver.WaveCoins = _stateSaver.Coins;
        Save();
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

    /// <summary>Shows the cards again that the player has left.</summary>
    /// <returns>False if some of them don't exist any more.</returns>
    private bool TryLoadOffer()
    {
        var saved = _stateSaver.Offer;
        var cards = saved.cards.ConvertAll(card => card.FindSettings(_placeables));
        if (cards.Count == 0 || cards.Contains(null))
            return false;

        _offerIndex = saved.index;
        ShowOffer(cards);
        _offer.Restore(saved.placed, saved.paid?.FindSettings(_placeables));
        return true;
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
        {
            SaveFall();
            _reviveController.Offer(OnReviveResolved);
        }
        else
            EndStage(win: false, LostReason);
    }

    // Closing the game is no way around the question. The boards are needed only if a revive keeps them.
    private void SaveFall()
    {
        if (_reviveController.Settings.keepPlacementsOnRevive)
            Save();
        else
            _stateSaver.NoteFall(Bases.Count);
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
            SetCoins(_stateSaver.WaveCoins, "Revive");
        _rerollController.ResetSoft();
        _rerollController.ResetAds();
        _campaignPool.SetBossCount(Settings.CountBossesBefore(WaveIndex)); // the pool takes the last wave for lost
        OpenPlacement();
        ChangeWaveState(WaveState.Constructing);
        SaveWave();
    }
}
