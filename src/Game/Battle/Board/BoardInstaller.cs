namespace Sproutmere;

/// <summary>
/// The boards of a battle: <see cref="LevelProcedural"/> builds them, a <see cref="SlotsManager"/> keeps the slots of each, and
/// on them stand plants and sprinklers. The scene also brings a <see cref="DragDropController"/> and a <see cref="VFXManager"/>.
/// </summary>
public sealed class BoardInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(Settings.Read<SlotSettings>("slots"));
        bindings.Single<PlaceableFactory>();
        bindings.Single<BlockerFactory>();
        bindings.Single<SprinklerHitBehaviorBuilder>();
        bindings.Single<MergeHintManager>();
        bindings.Single<LevelProcedural>();
    }
}
