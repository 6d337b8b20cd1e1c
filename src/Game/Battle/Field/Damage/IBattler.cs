namespace Sproutmere;

/// <summary>Anything that deals or takes damage: fighters, plants, farms, sprinklers.</summary>
public interface IBattler
{
    /// <summary>Null for plants.</summary>
    StatsController BattlerStats => null;

    Transform Transform { get; }

    /// <summary>Whether it is a hero of the opponent in a league match.</summary>
    bool PvPEnemy() => false;

    bool Boss() => false;

    /// <summary>Whether it is a farm.</summary>
    bool IsBase() => false;
}

/// <summary>A single hit. A negative amount heals.</summary>
public readonly record struct DamageInfo(float Amount, IBattler Attacker, IBattler Defender, bool IsCritical);
