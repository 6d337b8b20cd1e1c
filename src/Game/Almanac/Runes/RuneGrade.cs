namespace Core;

/// <summary>How good a rune is. Merging leads from grade to grade.</summary>
public readonly record struct RuneGrade(Rarity rarity, Tier tier = Tier.Undefined)
{
    /// <summary>Sorts grades; a better one is greater.</summary>
    public int Order => RarityPriority.GetPriority(rarity) * 10 + (int)tier;

    /// <summary>"Epic" or "Epic.Tier1".</summary>
    public static RuneGrade Parse(string text)
    {
        var (rarity, tier) = text.SplitIn('.');
        return new(Written.Kind<Rarity>(rarity), tier == "" ? Tier.Undefined : Written.Kind<Tier>(tier));
    }
}
