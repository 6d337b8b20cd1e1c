namespace Sproutmere;

/// <summary>
/// Saves a battle whenever the next wave can be prepared, and restores it. What the player does after that is not saved: a
/// battle continues with the preparation of its current wave.
/// </summary>
public sealed class StageStateSaver(
    IStorage storage, ChapterManager chapterManager, CurrencyManager currencyManager, ExpManager expManager,
    PerkSceneManager perkSceneManager, RerollController rerollController, ReviveController reviveController,
    PlaceableSettingsRepository placeables)
{
    public bool HasSavedState => Saved.HasActiveGame;

    /// <summary>The furthest wave since the battle began.</summary>
    public int PersonalBestWave => Saved.PersonalBestWave;

    /// <summary>The player's coins when the current wave was prepared.</summary>
    public float Coins => Saved.PlayerMoney;

    /// <summary>The cards with which the current wave was prepared. Empty if some of them are gone.</summary>
    public List<PlaceableSettings> OfferedCards =>
        Saved.offeredCards.ConvertAll(card => card.FindSettings(placeables)) is var cards && cards.Contains(null) ? [] : cards;

    private LevelProgressStorage Saved => storage.Data.levelProgress;

    public void Save(
        int waveIndex, IReadOnlyList<BaseController> bases, IReadOnlyList<SlotsManager> boards, IEnumerable<PlaceableSettings> offered)
    {
        TobLogger.LogAlways("Saving game state");
        var saved = Saved;
        saved.HasActiveGame = true;
        saved.CurrentChapterIndex = chapterManager.CurrentChapterIndex;
        saved.CurrentLevelIndex = chapterManager.CurrentLevelIndex;
        saved.CurrentWaveIndex = waveIndex;
        saved.PersonalBestWave = Math.Max(saved.PersonalBestWave, waveIndex);
        saved.ReviveCount = reviveController.UseCount;
        saved.offeredCards = [.. offered.Select(card => new PlaceableData(card))];
        saved.PlayerHealths = [.. bases.Select(farm => farm.HealthTarget.CurrentHealth)];
        saved.PlayerMoney = currencyManager.Get(CurrencyType.Coin);
        saved.FreeRerolls = rerollController.FreeCount;
        saved.plantSlotStatesList = [.. boards.Select(board => board.GetPlantSlotsSaveData())];
        saved.sprinklerSlotStatesList = [.. boards.Select(board => board.GetSprinklerSlotsSaveData())];
        saved.CurrentExpLevel = expManager.CurrentLevel;
        saved.CurrentExp = expManager.CurrentExp;
        saved.SuggestedPerks = perkSceneManager.GetSuggestedPerksForSaving();
        saved.AppliedActivePerkDict = perkSceneManager.GetActivePerksForSaving();
        saved.AppliedPerkDict = perkSceneManager.GetAppliedPerksForSaving();
        storage.Save(true);
    }

    /// <summary>Adds coins that the player keeps when the battle goes back to this wave.</summary>
    public void AddCoins(float amount, ResourceInfo source)
    {
        Saved.PlayerMoney += amount;
        currencyManager.Add(CurrencyType.Coin, amount, source);
    }

    /// <summary>After a revive: the farms have full health when the battle is loaded, and the revive is counted.</summary>
    public void NoteRevive()
    {
        Saved.PlayerHealths = [];
        Saved.ReviveCount = reviveController.UseCount;
    }

    /// <summary>Restores the saved state of farms and boards that have just been built.</summary>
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
        rerollController.FreeCount = saved.FreeRerolls;

        // Perks that are still active would affect the restored plants twice.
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
