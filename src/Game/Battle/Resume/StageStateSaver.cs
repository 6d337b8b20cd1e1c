namespace Sproutmere;

/// <summary>
/// Saves a battle whenever the next wave can be prepared, and brings it back. What the player does after that is not kept: a
/// battle that was left begins again with the preparation of its wave.
/// </summary>
public sealed class StageStateSaver(
    IStorage storage, ChapterManager chapterManager, CurrencyManager currencyManager, ExpManager expManager,
    PerkSceneManager perkSceneManager, ReviveController reviveController)
{
    public bool HasSavedState => Saved.HasActiveGame;

    /// <summary>The furthest wave since the battle began.</summary>
    public int PersonalBestWave => Saved.PersonalBestWave;

    /// <summary>What the player had when the present wave was prepared.</summary>
    public float Coins => Saved.PlayerMoney;

    private LevelProgressStorage Saved => storage.Data.levelProgress;

    public void Save(int waveIndex, IReadOnlyList<BaseController> bases, IReadOnlyList<SlotsManager> boards)
    {
        TobLogger.LogAlways("Saving game state");
        var saved = Saved;
        saved.HasActiveGame = true;
        saved.CurrentChapterIndex = chapterManager.CurrentChapterIndex;
        saved.CurrentLevelIndex = chapterManager.CurrentLevelIndex;
        saved.CurrentWaveIndex = waveIndex;
        saved.PersonalBestWave = Math.Max(saved.PersonalBestWave, waveIndex);
        saved.ReviveCount = reviveController.UseCount;
        saved.PlayerHealths = [.. bases.Select(farm => farm.HealthTarget.CurrentHealth)];
        saved.PlayerMoney = currencyManager.Get(CurrencyType.Coin);
        saved.plantSlotStatesList = [.. boards.Select(board => board.GetPlantSlotsSaveData())];
        saved.sprinklerSlotStatesList = [.. boards.Select(board => board.GetSprinklerSlotsSaveData())];
        saved.CurrentExpLevel = expManager.CurrentLevel;
        saved.CurrentExp = expManager.CurrentExp;
        saved.SuggestedPerks = perkSceneManager.GetSuggestedPerksForSaving();
        saved.AppliedActivePerkDict = perkSceneManager.GetActivePerksForSaving();
        saved.AppliedPerkDict = perkSceneManager.GetAppliedPerksForSaving();
        storage.Save(true);
    }

    /// <summary>After a revive: the restored farms stay whole when the battle is loaded, and the revive counts.</summary>
    public void NoteRevive()
    {
        Saved.PlayerHealths = [];
        Saved.ReviveCount = reviveController.UseCount;
    }

    /// <summary>Makes farms and boards that have just been built as they were saved.</summary>
    /// <returns>The wave that is prepared.</returns>
    public int Load(IReadOnlyList<BaseController> bases, IReadOnlyList<SlotsManager> boards)
    {
        TobLogger.LogAlways("Loading game state");
        var saved = Saved;
        reviveController.UseCount = saved.ReviveCount;
        foreach (var (farm, health) in bases.Zip(saved.PlayerHealths))
            farm.LoadHealth(health);

        currencyManager.Save(CurrencyType.Coin, 0);
        currencyManager.Add(CurrencyType.Coin, saved.PlayerMoney, ResourceInfo.Undefined);

        // Whoever works already would help those who are placed now, and then once more.
        perkSceneManager.ClearAllEffects();
        foreach (var (board, slots) in boards.Zip(saved.plantSlotStatesList))
            board.LoadPlantSlotsSaveData(slots);
        foreach (var (board, slots) in boards.Zip(saved.sprinklerSlotStatesList))
            board.LoadPipeSlotsSaveData(slots);

        expManager.Reset();
        expManager.AddExp(saved.CurrentExp + Enumerable.Range(1, saved.CurrentExpLevel).Sum(expManager.GetRequiredExpForLevel));
        perkSceneManager.LoadSuggestedPerks(saved.SuggestedPerks);
        perkSceneManager.LoadActivePerks(saved.AppliedActivePerkDict);
        perkSceneManager.LoadAppliedPerks(saved.AppliedPerkDict);
        return saved.CurrentWaveIndex;
    }
}
