using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The rune chests in the shop, from the level on at which there are runes.</summary>
public sealed class RuneChestShopSectionView : Component
{
    private RuneManager _runeManager;
    private RuneChestManager _chestManager;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.View<RuneChestShopSectionView>(_ => Ui.Column(24, Align.Stretch,
        [
            Ui.Ribbon(Ui.Label(rune_chests_section_title, 60)).Unstretched(),
            .. RuneChestsRepository.OfTheGame.Chests.Select(chest => RuneChestCardView.Template(chest).Object),
        ])).Object;

    public void Construct(RuneManager runeManager, RuneChestManager chestManager, SignalBus signalBus)
    {
        (_runeManager, _chestManager, _signalBus) = (runeManager, chestManager, signalBus);
        _signalBus.Subscribe<FeatureUnlockedSignal>(_ => Refresh());
    }

    /// <summary>How many chests can be opened for nothing now.</summary>
    public int GetClaimableCount() => _runeManager.IsUnlocked ? _chestManager.GetFreeReadyCount() : 0;

    protected override void OnEnabled() => Refresh();

    private void Refresh() => Object.Active = _runeManager.IsUnlocked;
}
