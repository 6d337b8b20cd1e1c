namespace TobHelper;

/// <summary>A mission of the player. Kinds that must remember more have a class of their own.</summary>
public class MissionSave
{
    public const int MostPoints = 1000;

    public MissionType type;

    /// <summary>May pass the goal.</summary>
    public int progress;

    public int goal;

    /// <summary>What it is worth when it is claimed.</summary>
    [Between(0, MostPoints)] public int rewardMissionPoint;

    public bool isClaimed;

    public bool IsCompleted => progress >= goal;

    public bool IsClaimable => IsCompleted && !isClaimed;

    /// <summary>What its text tells, in the player's language.</summary>
    public virtual object[] GetDescriptionParams(SoldierRepository heroes) => [goal];
}

/// <summary>Counts each hero once.</summary>
public sealed class UpgradeDifferentHeroesSave : MissionSave
{
    public List<SoldierType> UpgradedHeroes = [];
}

public sealed class KillEnemyWithHeroSave : MissionSave
{
    public SoldierType requiredHeroType;

    public override object[] GetDescriptionParams(SoldierRepository heroes) =>
        [goal, LocalizationService.Get(heroes.GetInfo(requiredHeroType).title, CaseStyle.TitleCase)];
}

/// <summary>Counts each hero once.</summary>
public sealed class PlayWithNewHeroesSave : MissionSave
{
    public List<SoldierType> playedHeroes = [];
}

/// <summary>Counts each sprinkler once.</summary>
public sealed class PlayWithDifferentSprinklersSave : MissionSave
{
    public List<SprinklerType> playedSprinklers = [];
}

/// <summary>Asks for a deck with exactly these heroes.</summary>
public sealed class PlayWithRangedAndMeleeHeroesSave : MissionSave
{
    public int rangedHeroCount;
    public int meleeHeroCount;

    public override object[] GetDescriptionParams(SoldierRepository heroes) => [goal, rangedHeroCount, meleeHeroCount];
}

/// <summary>Asks for a deck with exactly so many heroes of a class.</summary>
public sealed class UseSameClassHeroesSave : MissionSave
{
    public SoldierClass requiredHeroClass;
    public int requiredHeroCount;

    public override object[] GetDescriptionParams(SoldierRepository heroes) =>
        [goal, requiredHeroCount, LocalizationService.Get(LocalizedClass.GetLocalizedClass(requiredHeroClass))];
}

/// <summary>Counts each day once.</summary>
public sealed class LoginXTimesSave : MissionSave
{
    public DateOnly lastLoginDate;
}
