namespace Sproutmere;

/// <summary>Creates everything that can be put on a board. It belongs to the scene itself until a slot takes it.</summary>
public sealed class PlaceableFactory(Scene scene)
{
    public Placeable Create(PlaceableSettings settings)
    {
        Placeable placeable = settings.type == PlaceableType.Sprinkler ? PlaceableSprinkler.Template() : PlaceablePlant.Template();
        scene.Add(placeable.Object);
        placeable.SetData(settings);
        return placeable;
    }
}
