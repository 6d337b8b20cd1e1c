namespace Sproutmere;

/// <summary>The plant in the player's hand. It swings a little as it is carried, and its shadow lies where it would go.</summary>
public sealed class DragPlantPreview : Placeable
{
    private const float Scale = 0.55f * BoardShape.StandingScale;
    private const float Lift = 0.45f; // world units above the pointer
    private const float MostSwing = 14; // degrees
    private const float SwingPerSpeed = 2.2f; // degrees for a world unit a second
    private const float SwingSeconds = 0.12f;
    private const float HomeSeconds = 0.18f;

    private PlantFigure _figure;
    private Vector2 _lastPoint;

    /// <summary>Where the player points.</summary>
    public override Vector2 PlacementPoint => Transform.Point;

    public static DragPlantPreview Template()
    {
        var preview = new DragPlantPreview { _figure = PlantFigure.Template().Put(0, Lift / Scale) };
        return preview.Put(scale: Scale)
            .With(new Sprite { Picture = Art.Get("rig/shared/shadow") }.Put(), preview._figure)
            .Hidden();
    }

    /// <summary>Picks it up at a point of the world.</summary>
    public void Show(Vector2 position)
    {
        Transform.KillTweens();
        Transform.Point = position;
        Object.Active = true;
    }

    public void Hide() => Object.Active = false;

    /// <summary>Lets it go back to where it came from.</summary>
    public void FlyHome(Vector2 point, Action onArrived) =>
        Transform.MoveTo(point, HomeSeconds).Ease(Ease.OutCubic).Unscaled().Finally(() =>
        {
            Hide();
            onArrived();
        });

    public void SetSelectionOutline(bool isOutlined) => _figure.IsOutlined = isOutlined;

    protected override void OnDataSet() => _figure.Show(Settings);

    protected override void OnEnabled()
    {
        _lastPoint = Transform.Point;
        _figure.Mood = PlantMood.Awake;
        SetSelectionOutline(true);
        _figure.Transform.LocalRotation = 0;
        _figure.Transform.LocalScale = new(0.8f);
        _figure.Transform.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    protected override void OnUpdate()
    {
        var seconds = MathF.Max(Loop.Time.UnscaledDelta, 0.001f);
        var speed = (Transform.Point.X - _lastPoint.X) / seconds;
        _lastPoint = Transform.Point;
        var swing = Math.Clamp(speed * SwingPerSpeed, -MostSwing, MostSwing);
        var share = MathF.Min(1, seconds / SwingSeconds);
        _figure.Transform.LocalRotation += (swing - _figure.Transform.LocalRotation) * share;
    }
}
