using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The rune chests in the shop, from the level on at which there are runes.</summary>
public sealed class RuneChestShopSectionView : Component, IShopSectionView
{
    private RuneManager _runeManager;
    private RuneChestManager _chestManager;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.View<RuneChestShopSectionView>(_ => Ui.ShopSection(
        "icons/rune", rune_chests_section_title, null,
        [.. RuneChestsRepository.OfTheGame.Chests.Select(chest => RuneChestCardView.Template(chest).Object)])).Object;

    public void Construct(RuneManager runeManager, RuneChestManager chestManager, SignalBus signalBus)
    {
        (_runeManager, _chestManager, _signalBus) = (runeManager, chestManager, signalBus);
        _signalBus.Subscribe<FeatureUnlockedSignal>(_ => Refresh());
    }

    public int GetClaimableCount() => _runeManager.IsUnlocked ? _chestManager.GetFreeReadyCount() : 0;

    protected override void OnEnabled() => Refresh();

    private void Refresh() => Object.Active = _runeManager.IsUnlocked;
}
