namespace TobHelper;

/// <summary>The looks that the player owns of each hero, and the one that it wears.</summary>
public sealed class HeroSkinsStorage
{
    public List<SelectedSkinsMap> SelectedMap = [];

    public SelectedSkinsMap Get(SoldierType type)
    {
        var map = SelectedMap.Find(map => map.type == type);
        if (map == null)
            SelectedMap.Add(map = new() { type = type });
        map.EnsureDefaults();
        return map;
    }

    /// <summary>Adds what an older or damaged saved game lacks. Returns whether anything changed.</summary>
    public bool EnsureDefaults() => SelectedMap.Aggregate(false, (changed, map) => map.EnsureDefaults() | changed);
}

public sealed class SelectedSkinsMap
{
    public SoldierType type;

    /// <summary>0 is the hero's first look, which everyone has.</summary>
    public int variantID;

    public List<int> unlockedVariantIDs = [0];

    public bool EnsureDefaults()
    {
        var isNegative = variantID < 0;
        variantID = Math.Max(0, variantID);
        return isNegative | Own(0) | Own(variantID);
    }

    /// <summary>Returns whether it is new.</summary>
    public bool Own(int variant)
    {
        if (unlockedVariantIDs.Contains(variant))
            return false;

        unlockedVariantIDs.Add(variant);
        return true;
    }
}

partial class Data
{
    [ChangesWithTime] public HeroSkinsStorage skins = new();
}
