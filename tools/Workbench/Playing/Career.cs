using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// The way of a player who has come to a level without paying: wins one after the other, opens their packs and those that are
/// free, spends all that is in them on the cards of the deck, and takes the runes and artifacts of each day.
/// </summary>
public static class Career
{
    private const int Fighters = 2; // of the deck, who strike
    private const int HoursPerLevel = 8;
    private const int LastLevel = 1000; // after years

    private static readonly ResourceInfo Earned = ResourceInfo.Source(ResourceFrom.Gacha, "Career");

    /// <summary>Does nothing to a player who is further already.</summary>
    public static void Reach(this SilentGame game, int level) => game.Do(() =>
    {
        if (level > LastLevel)
            throw new WrongInput($"Nobody comes to level {level}: {LastLevel} is the last that can be tried.");

        var (heroes, sprinklers) = (game.Service<SoldierManager>(), game.Service<SprinklerManager>());
        heroes.Unlock(SoldierType.Tomato, Earned, out _);
        sprinklers.Unlock(SprinklerType.Basic, Earned, out _);
        while (game.Service<ChapterManager>().EndlessLevelIndex < level)
        {
            game.Win();
            game.ChooseDeck();
            game.Upgrade(heroes);
            game.Upgrade(sprinklers);
            game.TakeWhatIsFree();
        }

        // Everyone has been introduced, and all runes were looked at.
        game.Loop.Scene.Find<RunePackPopup>()?.Object.Destroy();
        heroes.UnlockPopupQueue.Clear();
        sprinklers.UnlockPopupQueue.Clear();
    });

    /// <summary>The player for whom a stage of a side mode is made, and who has won all before it.</summary>
    public static void Reach(this SilentGame game, GameMode mode, int stage)
    {
        var stages = game.Service<GameModeManager>().Get<StagedGameMode>(mode) ?? throw new WrongInput($"{mode} has no stages to play.");
        if (stage < 1 || stage > stages.StageCount)
            throw new WrongInput($"{mode} has the stages 1 to {stages.StageCount}.");

        game.Reach(stages.GetPlayerLevel(stage - 1));
        game.Do(() =>
        {
            for (var index = 0; index < stage - 1; index++)
                stages.SetCompleted(index);
        });
    }

    /// <summary>Goes into a match of a league.</summary>
    public static void EnterMatch(this SilentGame game, PvPLeagueType league, DifficultyType difficulty)
    {
        (game.Data.pvp.league.current, game.Data.pvp.league.difficulty) = (league, difficulty);
        game.Do(() =>
        {
            GameManager.Mode = GameMode.PvP;
            game.Service<PvPManager>().StartMatchmaking();
        });
        game.Open(SceneList.Template(Scenes.PvPScene));
    }

    /// <summary>The cards with their levels: "Tomato 3 Corn 2 Basic 1".</summary>
    public static string DescribeDeck(this SilentGame game)
    {
        var (decks, heroes, sprinklers) = (game.Service<DeckManager>(), game.Service<SoldierManager>(), game.Service<SprinklerManager>());
        return string.Join(' ',
        [
            .. decks.GetAllPlaceables(DeckType.Soldier).Select(card => $"{card.soldierType} {heroes.GetLevel(card.soldierType)}"),
            .. decks.GetAllPlaceables(DeckType.Sprinkler).Select(card => $"{card.sprinklerType} {sprinklers.GetLevel(card.sprinklerType)}"),
        ]);
    }

    private static void Win(this SilentGame game)
    {
        var (chapters, rewards) = (game.Service<ChapterManager>(), game.Service<RewardManager>());
        var packs = chapters.GetCurrentLevelData().stageSettings.packRewards;

        // One for the win, and a small one: missions, the shop and lost tries bring so much.
        foreach (var pack in (WavePackRewardData[])[packs[^1], packs[0]])
            rewards.Claim(game.Service<ChestManager>().Draw(pack.reward.chest), Earned);

        var (chapter, saga) = (chapters.EndlessChapterIndex, game.Service<SagaRewardManager>());
        chapters.ProgressNextLevel();
        if (chapters.EndlessChapterIndex > chapter && saga.TryGetChapterRewardItemSpawnRule(chapter, out var bubble))
            rewards.Claim(bubble.reward, Earned);
    }

    private static void TakeWhatIsFree(this SilentGame game)
    {
        while (game.FindRuneStep() is { } step)
            step();
        if (game.Service<ArtifactManager>() is { IsActive: true } artifacts && artifacts.IsFreePullReady())
            artifacts.PullFree();

        // The next level takes its time.
        foreach (var chest in game.Data.runeChests.saves)
            chest.lastFreeClaimAt = Earlier(chest.lastFreeClaimAt);
        game.Data.artifacts.lastFreePullTime = Earlier(game.Data.artifacts.lastFreePullTime);

        static DateTime Earlier(DateTime time) => time == default ? time : time.AddHours(-HoursPerLevel);
    }

    /// <summary>Some hold the line, the others shoot over their heads.</summary>
    public static void ChooseDeck(this SilentGame game)
    {
        var (heroes, decks) = (game.Service<SoldierManager>(), game.Service<DeckManager>());
        var best = heroes.GetUnlockeds().OrderByDescending(Strength).ToLookup(type => heroes.GetSettings(type).attackType);
        var (fighters, shooters) = (best[AttackType.Melee], best[AttackType.Ranged]);
        foreach (var (slot, type) in fighters.Take(Fighters).Concat(shooters).Concat(fighters.Skip(Fighters))
            .Take(decks.GetSlotCount(DeckType.Soldier)).Index())
            decks.SetSlot(type, slot);

        float Strength(SoldierType type) => Stat(type, StatType.Health) * Stat(type, StatType.Attack) / Stat(type, StatType.AttackSpeed);

        float Stat(SoldierType type, StatType stat) => heroes.GetStatCurrentValue(type, stat);
    }

    /// <summary>Spends all on cards. Those in the deck come first, and of them the weakest.</summary>
    /// <returns>How many upgrades there were.</returns>
    public static int Upgrade<TType, TInfo>(this SilentGame game, RosterManager<TType, TInfo> cards)
        where TType : struct, Enum
        where TInfo : struct, ICardInfo
    {
        var count = 0;
        for (; cards.HasAnyUpgradable(); count++)
        {
            var next = cards.GetUnlockeds().Where(cards.IsUpgradable)
                .OrderByDescending(type => game.Service<DeckManager>().IsActiveOnDeck(cards.GetInfo(type).card)).ThenBy(cards.GetLevel).First();
            cards.Upgrade(next, "Career", out _);
        }

        return count;
    }
}
