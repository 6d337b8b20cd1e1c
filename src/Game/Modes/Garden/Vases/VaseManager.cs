using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Knows which vases are open: most open as the player's level rises, the last one for gems.</summary>
public sealed class VaseManager(GardenSettings settings, IStorage storage, ChapterManager chapterManager, Cashier cashier)
    : IInitializable
{
    private VaseStorage Saved => storage.Data.garden.vase;

    public void Initialize()
    {
        foreach (var vase in settings.Vases.All.Where(vase => !vase.CostsGems))
            GetSaveData(vase.vaseIndex).isUnlocked = chapterManager.EndlessLevelIndex >= vase.requiredLevel;
        storage.SaveSoon();
        if (settings.Vases.All.Count() < settings.Vases.Rows.Count)
            Log.Warning("A vase of the garden stands in its table twice: the first row counts.");
    }

    public VaseSaveData GetSaveData(VaseIndex vaseIndex) => Saved.Get(vaseIndex);

    public VaseData GetVaseData(VaseIndex vaseIndex) => settings.Vases.GetVaseData(vaseIndex);

    public bool IsActive(VaseIndex vaseIndex) => GetSaveData(vaseIndex).isUnlocked;

    /// <summary>It has opened, but the player has not seen its lock spring open.</summary>
    public bool ShouldPlayUnlockReveal(VaseIndex vaseIndex) => GetSaveData(vaseIndex) is { isUnlocked: true, unlockRevealShown: false };

    public void MarkUnlockRevealShown(VaseIndex vaseIndex)
    {
        GetSaveData(vaseIndex).unlockRevealShown = true;
        storage.SaveSoon();
    }

    /// <summary>Whether the player may buy it, if he has the gems.</summary>
    public bool IsOnSale(VaseIndex vaseIndex) =>
        !IsActive(vaseIndex) && GetVaseData(vaseIndex) is { CostsGems: true } vase && chapterManager.EndlessLevelIndex >= vase.requiredLevel;

    public bool HasRequiredGemForUnlock(VaseIndex vaseIndex) =>
        cashier.CanPay(new(CurrencyType.Gem, GetVaseData(vaseIndex).requiredGemAmount));

    /// <param name="blockedReason">Why it did not work, in the player's language. Empty if gems were missing: then he has been told.</param>
    public bool TryUnlockWithGem(VaseIndex vaseIndex, out string blockedReason)
    {
        blockedReason = "";
        var vase = GetVaseData(vaseIndex);
        if (IsActive(vaseIndex))
            return true;

        if (!vase.CostsGems)
            blockedReason = LocalizationService.Get(unlock_unavaliable);
        else if (!IsOnSale(vaseIndex))
            blockedReason = MenuButton.DescribeLock(vase.requiredLevel);
        if (blockedReason != ""
            || !cashier.TryPay(new(CurrencyType.Gem, vase.requiredGemAmount), ResourceInfo.Sink(ResourceSink.Main, nameof(VaseManager))))
        {
            return false;
        }

        GetSaveData(vaseIndex).isUnlocked = true;
        storage.SaveSoon();
        return true;
    }
}
