namespace Sproutmere;

/// <summary>Some of the player's plants in small, as they stand on the board. With none, the row takes no room.</summary>
public sealed class PlantRow : Component
{
    private const int Places = 4;

    public static PlantRow Template() => Ui.View<PlantRow>(_ => Ui.TextRow(0).Object);

    /// <param name="plants">If they are too many, the last ones are only counted.</param>
    public void Show(IReadOnlyList<PlaceablePlant> plants)
    {
        Object.DestroyChildren();
        Object.Active = plants.Count > 0;
        var shown = plants.Count > Places ? Places - 1 : plants.Count;
        foreach (var plant in plants.Take(shown))
            Add(plant.Settings);
        if (plants.Count > shown)
            Object.With(Ui.Sentence($"+{plants.Count - shown}", 36));
    }

    private void Add(PlaceableSettings plant)
    {
        var figure = PlantFigure.Template().Put(0, -30);
        var place = Ui.Area(figure.Object).Size(64, 92);
        if (MergeBadgeRepository.GetBadge(plant.mergeLevel) is { } badge)
        {
            place.With(Ui.Image(badge).Size(MergeBadgeRepository.GetWidth(plant.mergeLevel, 50)).CentreAt(50, 76)
                .With(Ui.Label($"{plant.mergeLevel}", 30)));
        }

        Object.With(place);
        figure.Show(plant); // it got its services when it came into the scene
        figure.Transform.LocalScale = new(MathF.Min(0.32f, 72 / figure.Top)); // some are tall
    }
}
