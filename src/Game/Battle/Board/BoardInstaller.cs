namespace Sproutmere;

/// <summary>
/// The boards of a battle: <see cref="LevelProcedural"/> builds them, a <see cref="SlotsManager"/> keeps the slots of each, and
/// on them stand plants and sprinklers.
/// </summary>
public sealed class BoardInstaller : IInstaller
{
    public static IEnumerable<SceneObject> Parts() =>
    [
        VFXManager.Template(), new DragDropController().Put(), CharacterInfoMiniPopup.Template(), BlockerInfoPopup.Template(),
        SoilInfoPopup.Template(), MergeInfoPopup.Template(), SuperMergeView.Template(),
    ];

    public void Install(Bindings bindings)
    {
        bindings.Instance(SlotSettings.Read());
        bindings.Single<PlaceableFactory>();
        bindings.Single<PlaceableCards>();
        bindings.Single<BlockerFactory>();
        bindings.Single<SprinklerHitBehaviorBuilder>();
        bindings.Single<MergeHintManager>();
        bindings.Single<LevelProcedural>();
    }
}
