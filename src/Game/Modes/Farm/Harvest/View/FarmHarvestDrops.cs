namespace Sproutmere.Farm;

/// <summary>
/// Crops that were cut: they hop out of their beds, lie there, and fly to the crates together. <see cref="FarmFieldManager.Harvest"/>
/// decides what they bring.
/// </summary>
public sealed class FarmHarvestDrops : Component
{
    private const float DropSize = 170;
    private const float StartScale = 1.5f; // as large as it was in its bed
    private const float DropDuration = 0.35f;
    private const float DropArcHeight = 120;
    private const float DeliverDuration = 0.5f;
    private const float DeliverArcHeight = 320;
    private const float DeliverStagger = 0.07f;
    private const float DeliverScale = 0.5f;

    private static readonly Vector2 WeightPlace = new(0, 150);
    private static readonly Vector2 ScatterRange = new(70, 30);
    private static readonly Vector2 ScatterDrop = new(0, -60);

    private readonly List<Image> _drops = [];
    private Sequence _delivery;

    public static FarmHarvestDrops Template() => Ui.View<FarmHarvestDrops>(_ => Ui.Area());

    /// <param name="weight">Kilograms.</param>
    public void Drop(Picture icon, float weight, SceneObject plant)
    {
        var drop = Ui.Image(icon).Size(DropSize);
        Object.With(drop);
        _drops.Add(drop);
        drop.Transform.Point = plant.Transform.Point;
        drop.Transform.LocalScale = new(StartScale);
        drop.Transform.ScaleTo(1, DropDuration).Unscaled();

        var random = Loop.Random;
        var scatter = ScatterDrop + ScatterRange * new Vector2(random.Range(-1f, 1), random.Range(-1f, 1));
        drop.Transform.JumpTo(plant.Transform.Point + scatter, DropArcHeight, DropDuration).Ease(Ease.OutQuad).Unscaled();

        var weightText = Ui.FadeText(new FadeText { Style = Ui.Gain("", 54).Style, Rise = 90, Duration = 1 });
        Object.With(weightText);
        weightText.Transform.Point = plant.Transform.Point + WeightPlace;
        weightText.Play($"{weight:0.0} KG");
    }

    /// <param name="onArrived">Runs for each crop.</param>
    /// <param name="onDelivered">Runs after the last, but not if the farm was left before.</param>
    public void DeliverTo(SceneObject destination, Action onArrived, Action onDelivered)
    {
        var place = destination.Transform.Point;
        _delivery = this.Sequence().Unscaled();
        foreach (var (i, drop) in _drops.Index())
        {
            var departure = i * DeliverStagger;
            _delivery
                .Insert(departure, () => drop.Transform.KillTweens())
                .Insert(departure, drop.Transform.JumpTo(place, DeliverArcHeight, DeliverDuration).Ease(Ease.InQuad))
                .Insert(departure, drop.Transform.ScaleTo(DeliverScale, DeliverDuration))
                .Insert(departure + DeliverDuration, () =>
                {
                    drop.Object.Active = false;
                    onArrived();
                });
        }

        _delivery.Append(() =>
        {
            ClearImmediately();
            onDelivered();
        });
    }

    public void ClearImmediately()
    {
        Object.DestroyChildren();
        _drops.Clear();
    }

    // A tap is enough if the player is in a hurry.
    protected override void OnUpdate()
    {
        if (Loop.Input.IsPressed)
            _delivery?.Complete();
    }

    protected override void OnDisabled()
    {
        _delivery?.Kill();
        ClearImmediately();
    }
}
