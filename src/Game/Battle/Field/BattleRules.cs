namespace Sproutmere;

/// <summary>
/// What differs between the modes in how a battle goes. The installer of each mode's scene binds its own; the defaults are the
/// rules of the campaign.
/// </summary>
public sealed record BattleRules
{
    /// <summary>The player gets the perks that are made for this mode.</summary>
    public GameMode PerksOf { get; init; } = GameMode.Default;

    /// <summary>Whether an ad may follow when the player has chosen a perk.</summary>
    public bool HasPerkAds { get; init; } = true;

    /// <summary>Whether the player can leave the battle and continue it later.</summary>
    public bool IsSaved { get; init; } = true;

    /// <summary>Whether the player also builds while the enemies come. Sprinklers never rest then.</summary>
    public bool BuildsDuringFight { get; init; }

    /// <summary>The water that a plant needs for a hero, and one that grows diamond heroes. Null for what each plant says.</summary>
    public (float Plant, float Diamond)? FillAmounts { get; init; }

    /// <summary>The water that this plant needs for a hero.</summary>
    public float GetFillAmount(PlaceableSettings settings) =>
        FillAmounts is var (plant, diamond) ? settings.IsDiamond ? diamond : plant : settings.fillAmount;

    /// <summary>Whether plants can be attacked.</summary>
    public bool CanPlantsBeHit { get; init; } = true;

    /// <summary>Whether nobody can hit the enemies before they have reached the play area.</summary>
    public bool AreEnemiesSafeOnTheirWay { get; init; }

    /// <summary>Whether heroes who shoot keep their distance.</summary>
    public bool HeroesFallBack { get; init; } = true;

    /// <summary>Whether heroes fight heroes. Each side has its colour then.</summary>
    public bool HasOpponent { get; init; }

    /// <summary>Whether the player builds while a clock runs, so that no explanation may cover the boards.</summary>
    public bool BuildsAgainstTime => BuildsDuringFight || HasOpponent;

    /// <inheritdoc cref="TimeManager.FixedSpeed"/>
    public float? FixedSpeed { get; init; }

    public AudioType WaterSound { get; init; } = AudioType.WaterLoop;
}
