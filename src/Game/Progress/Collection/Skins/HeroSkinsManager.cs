namespace Sproutmere;

/// <summary>Manages the skins of heroes. A new one is put on at once.</summary>
public sealed class HeroSkinsManager(SignalBus signalBus, IStorage storage, SkinVariantSettings variantSettings)
    : IInitializable, IRewardTaker
{
    public IReadOnlyList<RewardType> Takes => [RewardType.SkinVariant];

    private HeroSkinsStorage Saved => storage.Data.skins;

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        if (Saved.EnsureDefaults())
            storage.SaveSoon();
    }

    public bool CanUse(RewardData reward) => !IsVariantUnlocked(reward.skinVariant.soldierType, reward.skinVariant.variantIndex);

    public void UnlockVariant(SoldierType type, int variantIndex)
    {
        if (!IsVariantIndexValid(type, variantIndex))
            return;

        var map = Saved.Get(type);
        if (map.Own(variantIndex) | map.variantID != variantIndex)
            Wear(map, variantIndex);
    }

    /// <summary>Puts on a look that the player owns.</summary>
    public bool TrySelectVariant(SoldierType type, int variantIndex)
    {
        if (!IsVariantUnlocked(type, variantIndex) || Saved.Get(type).variantID == variantIndex)
            return false;

        Wear(Saved.Get(type), variantIndex);
        return true;
    }

    public bool IsVariantUnlocked(SoldierType type, int variantIndex) =>
        IsVariantIndexValid(type, variantIndex) && Saved.Get(type).unlockedVariantIDs.Contains(variantIndex);

    public bool IsVariantIndexValid(SoldierType type, int variantIndex) =>
        variantIndex >= 0 && variantIndex < variantSettings.GetVariants(type).Count;

    /// <summary>All looks, whether the player has them or not.</summary>
    public IReadOnlyList<VariantInfo> GetVariants(SoldierType type) => variantSettings.GetVariants(type);

    /// <summary>The look that the hero wears.</summary>
    public int GetVariantIndex(SoldierType type) =>
        Math.Clamp(Saved.Get(type).variantID, 0, Math.Max(0, variantSettings.GetVariants(type).Count - 1));

    public VariantInfo GetInfo(SoldierType type) => GetInfo(type, GetVariantIndex(type));

    /// <summary>A look of the hero, or an empty one for an unknown hero.</summary>
    public VariantInfo GetInfo(SoldierType type, int variantIndex) =>
        variantSettings.GetVariants(type) is { Count: > 0 } variants ? variants.GetClamped(variantIndex) : new();

    /// <summary>The projectile of the hero's current look at a merge rank, or null if the look has none of its own.</summary>
    public string GetProjectileOverride(SoldierType type, int rank) =>
        GetInfo(type).projectiles is { Count: > 0 } projectiles ? projectiles.GetClamped((rank - 1) / 3) : null;

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.SkinVariant)
            UnlockVariant(signal.reward.skinVariant.soldierType, signal.reward.skinVariant.variantIndex);
    }

    private void Wear(SelectedSkinsMap map, int variantIndex)
    {
        map.variantID = variantIndex;
        storage.SaveSoon();
        signalBus.Fire(new HeroSkinChangedSignal(map.type));
    }
}

public readonly record struct HeroSkinChangedSignal(SoldierType type);
