namespace Sproutmere;

/// <summary>Chooses the missions of a new day or week, only such that the player can meet with what he has.</summary>
public sealed class MissionDraw(
    MissionsRepository repository, SoldierManager soldierManager, SprinklerManager sprinklerManager, DeckManager deckManager,
    GameModeManager gameModes, Clock clock, Randomness random)
{
    private bool IsDeckFull => !deckManager.HasEmptySlot(DeckType.Soldier);

    private int HeroCount => soldierManager.GetUnlockedsCount();

    private int DeckSize => deckManager.GetSlotCount(DeckType.Soldier);

    /// <param name="index">The number of the day or week, from 0.</param>
    public List<MissionSave> Draw(MissionPlan plan, int index)
    {
        if (repository.CircularityEnabled && plan.Sets.Count > 0)
            index %= plan.Sets.Count;
        var set = index < plan.Sets.Count ? plan.Sets[index] : [];
        var pool = plan.Pool.ToArray();
        random.Shuffle(pool);

        // What can't be met gives its place to a mission of the pool, of a kind that isn't there yet.
        var possible = set.Where(CanBeMet).ToList();
        var others = pool.Where(CanBeMet).DistinctBy(mission => mission.type)
            .Where(mission => !possible.Exists(other => other.type == mission.type));
        return [.. possible.Concat(others).Take(set.Count > 0 ? set.Count : repository.MissionCountForPooledSets).Select(Create)];
    }

    private bool CanBeMet(MissionData mission) => mission.type switch
    {
        MissionType.UpgradeDifferentHeroes or MissionType.PlayWithNewHeroes => mission.goal <= HeroCount,
        MissionType.UseDifferentSprinklers => mission.goal <= sprinklerManager.GetUnlockedsCount(),

        // The next hero fills an empty place of the deck, and then it may never fit again.
        MissionType.PlayWithRangedAndMeleeHeroes => IsDeckFull && CountRanged() > 0 && CountRanged() < HeroCount,
        MissionType.UseSameClassHeroes => IsDeckFull,

        MissionType.PlayPvPMatches or MissionType.WinPvPMatches or MissionType.AdvancePvPLeague =>
            gameModes.IsActive(GameMode.PvP),
        _ => true,
    };

    private MissionSave Create(MissionData data)
    {
        var mission = data.type switch
        {
            MissionType.UpgradeDifferentHeroes => new UpgradeDifferentHeroesSave(),
            MissionType.KillEnemiesWithGivenHero => new KillEnemyWithHeroSave
            {
                requiredHeroType = random.Pick(soldierManager.GetUnlockeds()),
            },
            MissionType.PlayWithNewHeroes => new PlayWithNewHeroesSave(),
            MissionType.UseDifferentSprinklers => new PlayWithDifferentSprinklersSave(),
            MissionType.PlayWithRangedAndMeleeHeroes => DrawLineUp(),
            MissionType.UseSameClassHeroes => DrawClass(),
            MissionType.LoginXTimes => new LoginXTimesSave { lastLoginDate = clock.Today, progress = 1 }, // the player is here
            _ => new MissionSave(),
        };
        (mission.type, mission.goal, mission.rewardMissionPoint) =
            (data.type, data.goal, data.rewardMissionPoint ?? repository.RewardMissionPoint);
        return mission;
    }

    private PlayWithRangedAndMeleeHeroesSave DrawLineUp()
    {
        var ranged = DrawCount(CountRanged(), DeckSize - 1);
        return new() { rangedHeroCount = ranged, meleeHeroCount = DeckSize - ranged };
    }

    private UseSameClassHeroesSave DrawClass()
    {
        var classes = soldierManager.GetUnlockeds().GroupBy(hero => soldierManager.GetInfo(hero).@class).ToArray();
        var heroes = random.Pick(classes);
        return new() { requiredHeroClass = heroes.Key, requiredHeroCount = DrawCount(heroes.Count(), DeckSize) };
    }

    /// <summary>How many heroes of a kind stand in the deck, so that the player has enough of them and enough others.</summary>
    private int DrawCount(int ofKind, int most)
    {
        var others = HeroCount - ofKind;
        return random.Range(Math.Max(1, DeckSize - others), Math.Min(ofKind, most) + 1);
    }

    private int CountRanged() =>
        soldierManager.GetUnlockeds().Count(hero => soldierManager.GetSettings(hero).attackType == AttackType.Ranged);
}
