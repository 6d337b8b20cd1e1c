namespace Sproutmere;

/// <summary>
/// Saves a battle whenever the next wave can be prepared, and restores it. What the player does after that is not saved, unless he pays
/// for something: a battle continues with the preparation of its current wave.
/// </summary>
public sealed class StageStateSaver(
    IStorage storage, ChapterManager chapterManager, CurrencyManager currencyManager, ExpManager expManager, RunLevels runLevels,
    WonCoins wonCoins, PerkSceneManager perkSceneManager, RerollController rerollController, ReviveController reviveController,
    BattleRules rules)
{
    private readonly LevelProgressStorage _unsaved = new(); // for battles that must leave the campaign's own alone

    public bool HasSavedState => Saved.HasActiveGame;

    /// <summary>The furthest wave since the battle began.</summary>
    public int PersonalBestWave => Saved.PersonalBestWave;

    /// <summary>The player's coins when the current wave could be prepared.</summary>
    public float WaveCoins { get; set; }

    /// <summary>All that the player has, even if it is still on its way to the counter.</summary>
    public float Coins => currencyManager.Get(CurrencyType.Coin) + wonCoins.InFlight;

    private LevelProgressStorage Saved => rules.IsSaved ? storage.Data.levelProgress : _unsaved;

    /// <summary>What the player could place.</summary>
    public OfferSaveData Offer => Saved.offer;

    /// <param name="coins">With which the battle is continued.</param>
    public void Save(
        int waveIndex, IReadOnlyList<BaseController> bases, IReadOnlyList<SlotsManager> boards, float coins, OfferSaveData offer)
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
        (saved.PlayerMoney, saved.waveMoney) = (coins, WaveCoins);
        saved.offer = offer;
        saved.FreeRerolls = rerollController.FreeCount;
        (saved.coinRerolls, saved.gemRerolls, saved.adRerolls) = rerollController.Counts;
        saved.plantSlotStatesList = [.. boards.Select(board => board.GetPlantSlotsSaveData())];
        saved.sprinklerSlotStatesList = [.. boards.Select(board => board.GetSprinklerSlotsSaveData())];
        saved.CurrentExpLevel = expManager.CurrentLevel;
        saved.CurrentExp = expManager.CurrentExp;
        saved.expInFlight = expManager.ExpInFlight;
        saved.levelsDue = runLevels.LevelsDue;
        saved.SuggestedPerks = perkSceneManager.GetSuggestedPerksForSaving();
        saved.AppliedActivePerkDict = perkSceneManager.GetActivePerksForSaving();
        saved.AppliedPerkDict = perkSceneManager.GetAppliedPerksForSaving();
        saved.perkOffers = perkSceneManager.GetOffersForSaving();
        storage.SaveSoon();
    }

    /// <summary>Brings what was still on its way to the player when the battle was saved.</summary>
    public void BringRest()
    {
        runLevels.Announce(Saved.levelsDue);
        expManager.AddExp(Saved.expInFlight);
    }

    /// <summary>Adds coins that the player keeps when he is revived.</summary>
    public void AddCoins(float amount, ResourceInfo source)
    {
        WaveCoins += amount;
        currencyManager.Add(CurrencyType.Coin, amount, source);
    }

    /// <summary>The last farm has fallen. Whoever continues the battle is asked again whether he wants to rebuild it.</summary>
    public void NoteFall(int farms)
    {
        Saved.PlayerHealths = [.. Enumerable.Repeat(0f, farms)];
        storage.SaveSoon();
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
        WaveCoins = saved.waveMoney;
        rerollController.FreeCount = saved.FreeRerolls;
        rerollController.Counts = (saved.coinRerolls, saved.gemRerolls, saved.adRerolls);

        // Perks that are still active would affect the restored plants twice.
        perkSceneManager.ClearAllEffects();
        foreach (var (board, slots) in boards.Zip(saved.plantSlotStatesList))
            board.LoadPlantSlotsSaveData(slots);
        foreach (var (board, slots) in boards.Zip(saved.sprinklerSlotStatesList))
            board.LoadPipeSlotsSaveData(slots);

        expManager.Reset();
        expManager.AddExp(saved.CurrentExp + Enumerable.Range(1, saved.CurrentExpLevel).Sum(expManager.GetRequiredExpForLevel));
        perkSceneManager.LoadSuggestedPerks(saved.SuggestedPerks);
        perkSceneManager.LoadAppliedPerks(saved.AppliedPerkDict); // in the order in which the player took them
        perkSceneManager.LoadActivePerks(saved.AppliedActivePerkDict);
        perkSceneManager.LoadOffers(saved.perkOffers);
        return saved.CurrentWaveIndex;
    }
}
