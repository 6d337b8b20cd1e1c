using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells a newcomer what has happened to a plant that an enemy has knocked out. Once, unless something covers it.</summary>
public sealed class WitheredPlantHint : IInfoPopup
{
    private const float PictureSize = 110;
    private const float Head = 30; // screen units above the place of a plant

    private IStorage _storage;
    private Placeable _plant;

    private TutorialStorage Told => _storage.Data.tutorial;

    public static SceneObject Template() => Template<WitheredPlantHint>(width: 680, PictureSize);

    public void Construct(IStorage storage)
    {
        _storage = storage;
        SignalBus.Subscribe<PlantWitheredSignal>(OnPlantWithered);
    }

    protected override void OnDisabled() => Told.witheredPlantHintShown |= !WasCovered;

    protected override void OnLateUpdate() => PointFromAbove(_plant, Head); // heavy steps shake the camera

    private void OnPlantWithered(PlantWitheredSignal signal)
    {
        if (IsActive || Told.witheredPlantHintShown || Told.areLessonsOff || IsSilent || signal.attacker is not EnemyController enemy)
            return;

        _plant = signal.plant;
        Show(null, plant_withered_info);
        Picture.DestroyChildren();
        Picture.With(Ui.FigureBesideText(enemy.Settings.path, PictureSize, PictureSize).CentreAt(PictureSize / 2, PictureSize));
        PointFromAbove(_plant, Head);
    }
}
