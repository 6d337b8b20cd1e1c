using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Turns completed missions into points, and points into rewards. Takes along the heroes that a mission asks for.</summary>
public sealed class MissionsHabit : IHabit
{
    public string Activity => "missions";

    public bool Follow(LivingPlayer player) =>
        TryClaim<DailyMissionsManager>(player) | TryClaim<WeeklyMissionsManager>(player) | TryTakeAlong(player);

    private static bool TryClaim<T>(LivingPlayer player) where T : MissionsManager
    {
        var missions = player.Service<T>();
        if (missions.ClaimableMissionsCount == 0 && !missions.IsAnyMissionSetRewardClaimable)
            return false;

        player.Do<MissionsPopup>(() =>
        {
            foreach (var mission in missions.Missions.Where(mission => mission.IsClaimable).ToArray())
                missions.Claim(mission);
            missions.ClaimAllMissionSetRewards();
        });
        return true;
    }

    private static bool TryTakeAlong(LivingPlayer player)
    {
        var (decks, heroes) = (player.Service<DeckManager>(), player.Service<SoldierManager>().GetUnlockeds());
        var wanted = player.Service<DailyMissionsManager>().Missions.Where(mission => !mission.IsCompleted).Select(mission => mission switch
        {
            KillEnemyWithHeroSave { requiredHeroType: var hero } => hero,
            PlayWithNewHeroesSave { playedHeroes: var played } => heroes.Except(played).FirstOrDefault(),
            _ => SoldierType.Undefined,
        });
        var hero = wanted.FirstOrDefault(hero => heroes.Contains(hero) && !decks.IsActiveOnDeck(hero));
        if (hero == SoldierType.Undefined)
            return false;

        player.Do(() => decks.SetSlot(hero, decks.GetSlotCount(DeckType.Soldier) - 1));
        return true;
    }
}
