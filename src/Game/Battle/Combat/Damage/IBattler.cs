namespace Sproutmere;

/// <summary>Anything that deals or takes damage: fighters, plants, farms, sprinklers.</summary>
public interface IBattler
{
    /// <summary>Null for plants.</summary>
    StatsController BattlerStats { get; }

    Transform Transform { get; }

    /// <summary>Whether it is a hero of the opponent in a league match.</summary>
    bool PvPEnemy();

    bool Boss();

    /// <summary>Whether it is a farm.</summary>
    bool IsBase();
}

/// <summary>A single hit. A negative amount heals.</summary>
public readonly record struct DamageInfo(float Amount, IBattler Attacker, IBattler Defender, bool IsCritical);
