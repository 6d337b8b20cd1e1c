namespace Sproutmere;

/// <summary>
/// What all modes with a series of stages share: a stage opens when the one before it is won, its rewards are given once, and the
/// last one that was won can be repeated without a battle.
/// </summary>
public abstract class StagedGameMode : IGameModeModule, IStagedGameMode
{
    private readonly SideModeConfigService _rules;
    private readonly FeatureUnlockManager _features;
    private readonly RewardManager _rewards;
    private readonly GameManager _game;
    private readonly GameModesEnergyManager _energy;

    protected StagedGameMode(
        IStorage storage, Clock clock, SideModeConfigService rules, FeatureUnlockManager features, RewardManager rewards, GameManager game,
        GameModesEnergyManager energy, SignalBus signalBus)
    {
        (Storage, _rules, _features, _rewards, _game, _energy) = (storage, rules, features, rewards, game, energy);
        Blitz = new(Mode, storage, clock, () => Settings.BlitzCap, () => LastCompletedIndex >= 0);
        signalBus.Subscribe<StageEndedSignal>(_ => Saved.matchInProgress = GameMode.None);
    }

    public abstract GameMode Mode { get; }
    public abstract GameFeature Feature { get; }
    public abstract Scenes Scene { get; }
    public abstract ResourceFrom ResourceSource { get; }
    public abstract int StageCount { get; }
    public abstract int? EnemyLevel { get; }
    public abstract string World { get; }

    public bool IsBattle => true;
    public SideModeSettings Settings => _rules.Get(Mode);
    public bool IsUnlocked => _features.IsUnlocked(Feature);
    public bool IsRecentlyUnlocked => _features.IsRecentlyUnlocked(Feature);
    public bool HasNotification => Blitz.HasAny && _energy.CanPay(Mode);

    public ModeBlitzTracker Blitz { get; }

    public int LastCompletedIndex => Enumerable.Range(0, StageCount).LastOrDefault(IsCompleted, -1);

    public int DisplayedStageNumber => Math.Min(NextStageIndex + 1, StageCount);

    /// <summary>The stage that is played, or was played last.</summary>
    public int ActiveStageIndex { get; private set; }

    /// <summary>The first stage that can be played; the number of stages if all are won.</summary>
    public int NextStageIndex => Enumerable.Range(0, StageCount).FirstOrDefault(index => !IsCompleted(index), StageCount);

    protected IStorage Storage { get; }

    private GameModesStorage Saved => Storage.Data.gameModes;

    public GameModeStage GetStage(int index)
    {
        var canBlitz = index == LastCompletedIndex;
        return new(index, GetTitle(index), IsCompleted(index), index > 0 && !IsCompleted(index - 1), canBlitz,
            canBlitz ? GetBlitzRewards(index) : GetWinRewards(index));
    }

    /// <summary>The level of the player for whom the stage is made. It opens earlier or later.</summary>
    public abstract int GetPlayerLevel(int index);

    public void StartStage(int index)
    {
        ActiveStageIndex = index;
        Saved.matchInProgress = Mode;
        _game.StartLevel(Mode);
    }

    // Only the next stage can be fought.
    public string LoseCutOffMatch()
    {
        if (Saved.matchInProgress != Mode)
            return null;

        Saved.matchInProgress = GameMode.None;
        foreach (var reward in GetDefeatRewards(DisplayedStageNumber - 1))
            _rewards.Promise(reward, ResourceInfo.Source(ResourceSource, "Fail"));
        Storage.SaveSoon();
        return LocalizationService.Get(LocalizationKey.battle_cut_off);
    }

    public bool TryBlitz(int index)
    {
        if (index != LastCompletedIndex || !Blitz.TryConsume())
            return false;

        _rewards.ClaimWithPopup(GetBlitzRewards(index), ResourceInfo.Source(ResourceSource, "Blitz"));
        return true;
    }

    /// <summary>What each defeat in the stage brings.</summary>
    public IReadOnlyList<RewardData> GetDefeatRewards(int index) => _rewards.Grow(GetWrittenDefeatRewards(index));

    /// <summary>Remembers that the active stage is won.</summary>
    /// <returns>Its rewards, which the caller gives; none if it was won before.</returns>
    public IReadOnlyList<RewardData> CompleteStage()
    {
        if (IsCompleted(ActiveStageIndex))
            return [];

        SetCompleted(ActiveStageIndex);
        Storage.SaveSoon();
        return GetWinRewards(ActiveStageIndex);
    }

    public void SetCompleted(int index) => Saved.SetCompleted(Mode, GetKey(index));

    public bool IsCompleted(int index) => Saved.IsCompleted(Mode, GetKey(index));

    /// <summary>What the saved game calls the stage.</summary>
    protected virtual int GetKey(int index) => index;

    protected virtual string GetTitle(int index) => "";

    /// <summary>For the first win, at the level for which the stage is made.</summary>
    protected abstract IReadOnlyList<RewardData> GetWrittenRewards(int index);

    /// <summary>
    /// For each blitz of a beginner: they grow with the player's world, as what a defeat pays does. Without any, a blitz pays like the first
    /// win.
    /// </summary>
    protected abstract IReadOnlyList<RewardData> GetWrittenBlitzRewards(int index);

    /// <summary>For a beginner, as those of a blitz.</summary>
    protected virtual IReadOnlyList<RewardData> GetWrittenDefeatRewards(int index) => [];

    private List<RewardData> GetWinRewards(int index) =>
        RewardData.ScaleAll(GetWrittenRewards(index), Settings.FirstWinRewardMultiplier);

    private List<RewardData> GetBlitzRewards(int index) =>
        RewardData.ScaleAll(
            GetWrittenBlitzRewards(index) is { Count: > 0 } blitz ? _rewards.Grow(blitz) : GetWrittenRewards(index), Settings.BlitzRewardMultiplier);
}
