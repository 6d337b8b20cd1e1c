namespace Sproutmere;

/// <summary>Makes whatever can be put on a board. It stands at the top of the scene until a slot takes it.</summary>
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
