using Sproutmere.Farm;
using Sproutmere.LuckyDefense;
using Sproutmere.LuckyRoll;
using static Sproutmere.MissionType;

namespace Sproutmere;

/// <summary>What counts for which mission, in whatever list it stands.</summary>
public sealed class MissionTrackers(
    DailyMissionsManager daily, WeeklyMissionsManager weekly, LuckyRollQuestManager quests, DeckManager deckManager, SoldierManager soldierManager,
    IStorage storage, SignalBus signalBus, GameLoop loop) : IInitializable, ITickable
{
    private const float TimeStep = 60; // seconds

    private readonly MissionList[] _lists = [daily, weekly, quests];
    private readonly HashSet<MissionType> _counted = [PlayForXMinutes];
    private float _elapsedTime;

    /// <summary>The kinds that a player can complete.</summary>
    public IReadOnlySet<MissionType> Counted => _counted;

    private static bool IsLeague => GameManager.Mode.HasFlag(GameMode.PvP);

    private SoldierType[] Deck => [.. deckManager.GetAllPlaceables(DeckType.Soldier).Select(card => card.soldierType)];

    public void Initialize()
    {
        // Collection
        On<SoldierUpgradedSignal>(UpgradeHeroes);
        On(UpgradeDifferentHeroes, (SoldierUpgradedSignal signal, UpgradeDifferentHeroesSave mission) =>
            CountNew(mission.UpgradedHeroes, [signal.type]));
        On<SprinklerUpgradedSignal>(UpgradeSprinklers);
        On<CardPackOpenedSignal>(OpenSeedPacks);
        On<CurrencyChangedSignal>(CollectSeedTokens, signal =>
            signal.type == CurrencyType.SeedToken ? Math.Max(0, (int)signal.value) : 0);

        // The beginning of a battle
        OnBattle(StartFightXTimes, (MissionSave _) => 1);
        OnBattle(PlayWithNewHeroes, (PlayWithNewHeroesSave mission) => CountNew(mission.playedHeroes, Deck));
        OnBattle(PlayWithRangedAndMeleeHeroes, (PlayWithRangedAndMeleeHeroesSave mission) =>
            Deck.Count(IsRanged) == mission.rangedHeroCount && Deck.Count(IsMelee) == mission.meleeHeroCount ? 1 : 0);
        OnBattle(UseSameClassHeroes, (UseSameClassHeroesSave mission) =>
            Deck.Count(hero => ClassOf(hero) == mission.requiredHeroClass) == mission.requiredHeroCount ? 1 : 0);

        // What happens in it
        On<SoldierKilledSignal>(KillEnemies, signal => IsByHero(signal) ? 1 : 0);
        OnKillsIn(GameMode.Default, KillEnemiesOnCampaign, KillBossesOnCampaign);
        OnKillsIn(GameMode.Endless, KillEnemiesOnEndless, KillBossesOnEndless);
        OnKillsIn(GameMode.SprinklerScramble, KillEnemiesOnSprinklerScramble, KillBossesOnSprinklerScramble);
        On(KillEnemiesWithGivenHero, (SoldierKilledSignal signal, KillEnemyWithHeroSave mission) =>
            IsByHero(signal) && ((PlayerController)signal.killedBy).Settings.type == mission.requiredHeroType ? 1 : 0);
        On<SoldierKilledSignal>(KillEnemiesWithSprinklers, signal =>
            signal.killedBy is PlaceableSprinkler sprinkler && !sprinkler.IsPvPEnemy() ? 1 : 0);
        On(UseDifferentSprinklers, (SprinklerPlacedSignal signal, PlayWithDifferentSprinklersSave mission) =>
            CountNew(mission.playedSprinklers, [signal.type]));
        On<BlockerUnlockedSignal>(RemoveBlockers);
        On<PerkActivatedSignal>(SelectPerkCards);
        On<WaveEndedSignal>(CompleteWaves, signal => signal.isLost ? 0 : 1);
        On<WaveEndedSignal>(CompleteBossWaves, signal => signal.isBossWave ? 1 : 0);

        // Its end
        On<StageEndedSignal>(CompleteLevels, signal => signal.win ? 1 : 0);
        On<DefenseEndedSignal>(CompleteLevels, signal => signal.IsWon ? 1 : 0);
        On(ConsecutiveWins, (StageEndedSignal signal, MissionSave mission) => signal.win ? 1 : -mission.progress);
        On(ConsecutiveWins, (DefenseEndedSignal signal, MissionSave mission) => signal.IsWon ? 1 : -mission.progress);
        On<GameStateSignal>(PlayPvPMatches, signal => IsLeague && signal.state is GameState.Finish or GameState.Fail ? 1 : 0);
        On<StageEndedSignal>(WinPvPMatches, signal => IsLeague && signal.win ? 1 : 0);
        On<PvPLeaguePromoteSignal>(AdvancePvPLeague, signal => signal.isPromoted ? 1 : 0);

        On(WinPvPMatchesInARow, (StageEndedSignal signal, MissionSave mission) => !IsLeague ? 0 : signal.win ? 1 : -mission.progress);
        OnEndIn(GameMode.Endless, PlayEndless);
        OnEndIn(GameMode.SprinklerScramble, PlaySprinklerScramble);

        // Beside battles
        On<DiceRolledSignal>(RollDice);
        On<DiceRolledSignal>(RollDefaultDice, signal => signal.Type == DiceType.Default ? 1 : 0);
        On<DiceRolledSignal>(RollGoldenDice, signal => signal.Type == DiceType.Golden ? 1 : 0);
        On<ArtifactPullCompletedSignal>(ArtifactDig, signal => signal.batchSize);
        On<ArtifactUpgradedSignal>(ArtifactUpgrade);
        On<FarmFieldFertilizeUsedSignal>(FarmUseFertilizer, signal => signal.amount);
        On<FarmFieldHarvestedSignal>(FarmCollectHarvest);
        On<RewardedAdCompletedSignal>(WatchAds, signal => signal.isSuccess ? 1 : 0);

        // The habit
        On<MissionCompletedSignal>(CompleteDailyMissions, signal => signal.Manager is DailyMissionsManager ? 1 : 0);
        On(LoginXTimes, (GameStateSignal _, LoginXTimesSave mission) => CountToday(mission));
    }

    public void Tick()
    {
        _elapsedTime += loop.Time.UnscaledDelta;
        if (_elapsedTime < TimeStep)
            return;

        _elapsedTime = 0;
        Count(PlayForXMinutes, (MissionSave _) => 1);
    }

    private void On<TSignal>(MissionType type) => On<TSignal>(type, _ => 1);

    private void On<TSignal>(MissionType type, Func<TSignal, int> count) =>
        On(type, (TSignal signal, MissionSave _) => count(signal));

    private void On<TSignal, TMission>(MissionType type, Func<TSignal, TMission, int> count) where TMission : MissionSave
    {
        _counted.Add(type);
        signalBus.Subscribe<TSignal>(signal => Count(type, (TMission mission) => count(signal, mission)));
    }

    // Whoever continues a battle has begun it before.
    private void OnBattle<T>(MissionType type, Func<T, int> count) where T : MissionSave => On(type, (GameStateSignal signal, T mission) =>
        signal.state == GameState.Playing && !storage.Data.levelProgress.HasActiveGame ? count(mission) : 0);

    private void OnKillsIn(GameMode mode, MissionType enemies, MissionType bosses)
    {
        On<SoldierKilledSignal>(enemies, signal => GameManager.Mode.HasFlag(mode) && IsByHero(signal) ? 1 : 0);
        On<SoldierKilledSignal>(bosses, signal =>
            GameManager.Mode.HasFlag(mode) && signal.soldier.Boss() ? 1 : 0);
    }

    private void OnEndIn(GameMode mode, MissionType type) => On<GameStateSignal>(type, signal =>
        GameManager.Mode.HasFlag(mode) && signal.state is GameState.Finish or GameState.Fail ? 1 : 0);

    private void Count<T>(MissionType type, Func<T, int> count) where T : MissionSave
    {
        foreach (var list in _lists)
            list.Count(type, count);
    }

    // Some heroes end themselves.
    private static bool IsByHero(SoldierKilledSignal signal) =>
        signal is { killedBy: PlayerController { IsPvPEnemy: false }, soldier: not PlayerController { IsPvPEnemy: false } };

    private static int CountNew<T>(List<T> known, T[] these)
    {
        var added = these.Except(known).ToArray();
        known.AddRange(added);
        return added.Length;
    }

    private bool IsRanged(SoldierType hero) => soldierManager.GetSettings(hero).attackType == AttackType.Ranged;

    private bool IsMelee(SoldierType hero) => !IsRanged(hero);

    private SoldierClass ClassOf(SoldierType hero) => soldierManager.GetInfo(hero).@class;

    private int CountToday(LoginXTimesSave mission) => loop.Clock.BeginsDay(ref mission.lastLoginDate) ? 1 : 0;
}
