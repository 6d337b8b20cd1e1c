namespace Sproutmere;

/// <summary>Whoever hurts or can be hurt: fighters, plants, farms, sprinklers.</summary>
public interface IBattler
{
    /// <summary>May be missing.</summary>
    StatsController BattlerStats { get; }

    Transform Transform { get; }

    /// <summary>A hero of the opponent in a league match.</summary>
    bool PvPEnemy();

    bool Boss();

    /// <summary>A farm.</summary>
    bool IsBase();
}

/// <summary>One hit. A negative amount heals.</summary>
public readonly record struct DamageInfo(float Amount, IBattler Attacker, IBattler Defender, bool IsCritical);
