namespace Sproutmere;

/// <summary>How much experience a run level needs, and what merges bring.</summary>
public sealed record ExpConfig
{
    /// <summary>Players below this level don't gain any.</summary>
    public int minimumLevelForExpGain { get; init; } = 2;

    /// <summary>For the second run level.</summary>
    [AtLeast(1)] public int initialExpRequirement { get; init; } = 50;

    /// <summary>The factor for each further level.</summary>
    [AtLeast(1)] public float expMod { get; init; } = 1.3f;

    /// <summary>For a merge to merge level 1.</summary>
    public float baseMergeExp { get; init; } = 10;

    /// <summary>The share that each further merge level adds.</summary>
    public float mergeExpMod { get; init; } = 0.25f;

    /// <summary>The experience needed to get from the previous level to this one.</summary>
    public int GetExpForLevel(int level)
    {
        if (level <= 1)
            return 0;

        var need = (float)initialExpRequirement;
        for (var i = 2; i < level; i++)
            need = MathF.Floor(expMod * need);
        return (int)need;
    }

    /// <param name="level">The merge level of the new plant.</param>
    public int CalculateExpForMerge(int level) => (int)(baseMergeExp * level * (mergeExpMod * (level - 1) + 1));

    public static ExpConfig Read() => Settings.Read<ExpConfig>("experience");
}
