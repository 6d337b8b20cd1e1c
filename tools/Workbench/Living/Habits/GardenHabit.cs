using Sproutmere.Garden;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Goes through the garden in each visit: harvests, cares for those who ask for it, and sows.</summary>
public sealed class GardenHabit : IHabit
{
    private static readonly TimeSpan Pause = TimeSpan.FromHours(1); // in which hardly anything happens there

    private DateTime _nextRound;

    public string Activity => "garden";

    public bool Follow(LivingPlayer player)
    {
        var now = player.Game.Loop.Clock.UtcNow;
        if (!player.Service<GardenFeatureManager>().IsUnlocked || now < _nextRound)
            return false;

        _nextRound = now + Pause;
        player.Do(() => player.Service<GameManager>().StartLevel(GameMode.ZenGarden));
        while (player.Game.Loop.Scene.Find<GardenView>() is { } garden)
            player.Do((player.HasTime ? FindWork(player, garden) : null) ?? player.Service<GameManager>().LoadMainMenu);
        return true;
    }

    /// <summary>The next thing to do, or null. Rare heroes come first, because there are never seeds for all.</summary>
    private static Action FindWork(LivingPlayer player, GardenView garden) =>
        garden.Slots.Reverse().Select(slot => FindWork(player, slot)).FirstOrDefault(work => work != null)
        ?? (player.Service<SunManager>() is { HasFreeUse: true } sun ? () => sun.TryStartSunBoost(SunUsageMode.Default) : null);

    private static Action FindWork(LivingPlayer player, VaseSlot slot)
    {
        var (vase, vases, plants, needs) = (slot.VaseIndex, player.Service<VaseManager>(), player.Service<PlantManager>(), player.Service<NeedManager>());
        if (slot.CollectButton.IsActive)
            return slot.CollectButton.Click;
        if (vases.ShouldPlayUnlockReveal(vase))
            return () => { }; // its lock springs open before the player's eyes
        if (vases.IsOnSale(vase) && vases.HasRequiredGemForUnlock(vase))
            return () => vases.TryUnlockWithGem(vase, out _);
        if (slot.IsReadyToPlant)
            return CanSow(player, slot) ? () => plants.TryPlant(vase) : null;
        if (plants.GetSave(vase).isGrowthCompleted)
            return () => { }; // it grows up before the player's eyes
        return needs.GetActiveNeed(vase) is not PlantNeedType.None and var need && needs.CanUseNeedToday(need)
            ? () => needs.TryApplyNeed(vase, need)
            : null;
    }

    private static bool CanSow(LivingPlayer player, VaseSlot slot) =>
        player.Service<SeedHeroes>().HasUnlockedHeroCandidate(slot.Rarity)
        && player.Service<SeedManager>().CurrentSeed >= player.Service<GardenSettings>().Plants.GetData(slot.Rarity).seedCost;
}
