using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells a newcomer, when the fight begins, why one of his plants will send nobody. Once, unless something covers it.</summary>
public sealed class DryPlantHint : IInfoPopup
{
    private const float Head = 45; // screen units above the place of a plant

    private StageManager _stages;
    private IStorage _storage;
    private Placeable _plant;

    private TutorialStorage Told => _storage.Data.tutorial;

    public static SceneObject Template() => Template<DryPlantHint>();

    public void Construct(StageManager stages, IStorage storage)
    {
        (_stages, _storage) = (stages, storage);
        SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
    }

    protected override void OnDisabled() => Told.dryPlantHintShown |= !WasCovered;

    protected override void OnLateUpdate() => PointFromAbove(_plant, Head); // the camera is on its way to the fight

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Playing || Told.dryPlantHintShown || IsSilent)
            return;

        _plant = _stages.ActiveStage.SlotsManagers.Select(board => board.FindDryPlant()).FirstOrDefault(plant => plant != null);
        if (_plant == null)
            return;

        Show(Art.Get("board/water-warning"), scramble_short_hose_info);
        PointFromAbove(_plant, Head);
    }
}
