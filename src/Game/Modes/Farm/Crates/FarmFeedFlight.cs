namespace Sproutmere.Farm;

/// <summary>Throws a few crops to an animal.</summary>
public sealed class FarmFeedFlight : Component
{
    private const int Count = 3;
    private const float Duration = 0.45f;
    private const float ArcHeight = 260;
    private const float Stagger = 0.08f;
    private const float SpinDegrees = 180;

    private static readonly Vector2 Spread = new(45, 30);

    private readonly Image[] _crops = [.. Enumerable.Range(0, Count).Select(_ => Ui.Image("icons/crop/peas-ripe").Size(110).Hidden())];

    public static FarmFeedFlight Template() => Ui.View<FarmFeedFlight>(flight => Ui.Area([.. flight._crops]));

    public Sequence Launch(Picture icon, Vector2 from, Vector2 to)
    {
        var flight = this.Sequence();
        foreach (var (i, crop) in _crops.Index())
        {
            var spread = Spread * new Vector2(Loop.Random.Range(-1f, 1), Loop.Random.Range(-1f, 1));
            var place = crop.Transform;
            (crop.Picture, place.Point, place.LocalRotation) = (icon, from, 0);
            flight
                .Insert(i * Stagger, () => crop.Object.Active = true)
                .Insert(i * Stagger, place.JumpTo(to + spread, ArcHeight, Duration).Ease(Ease.OutQuad))
                .Insert(i * Stagger, place.RotateBy(SpinDegrees, Duration).Ease(Ease.InOutSine))
                .Insert(i * Stagger + Duration, () => crop.Object.Active = false);
        }

        return flight.Finally(() =>
        {
            foreach (var crop in _crops)
                crop.Object.Active = false;
        });
    }
}
