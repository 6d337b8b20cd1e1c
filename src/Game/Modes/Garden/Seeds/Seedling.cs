namespace Sproutmere.Garden;

/// <summary>A seed on its way into a vase.</summary>
public static class Seedling
{
    private const float Delay = 0.15f; // until the popup is gone
    private const float GrowSeconds = 0.2f;
    private const float FlySeconds = 0.9f;
    private const float SinkSeconds = 0.14f;
    private const float FlyHeight = 260;

    /// <summary>Ends when it has sunk into the soil.</summary>
    public static async Task Fly(Scene scene, Vector2 from, Vector2 to)
    {
        var seedling = Ui.Image("icons/garden/seedling").Size(150);
        var canvas = scene.Add(Ui.Canvas(GardenOrder.Sun, seedling));
        var place = seedling.Transform;
        (place.Point, place.LocalScale) = (from, Vector2.Zero);
        await seedling.Sequence()
            .Wait(Delay)
            .Append(place.ScaleTo(1.15f, GrowSeconds).Ease(Ease.OutBack))
            .Append(place.JumpTo(to, FlyHeight, FlySeconds).Ease(Ease.InOutSine))
            .Append(place.ScaleTo(0, SinkSeconds).Ease(Ease.InBack)).Task;
        AudioManager.Instance.PlaySound(AudioType.SeedPlanting);
        canvas.Destroy();
    }
}
