namespace Sproutmere.Garden;

/// <summary>The watering can.</summary>
public sealed class Water : NeedDraggable
{
    private const float TiltSeconds = 0.22f;
    private const float PourSeconds = 1.1f;
    private const float PourAngle = -38;

    private static readonly Vector2 Rose = new(116, 118); // from the foot

    public override PlantNeedType NeedType => PlantNeedType.Water;

    protected override Vector2 Grip => new(-10, 100);

    protected override (Vector2 Point, bool IsMirrored) PlaceAt(VaseSlot slot) =>
        (slot.PourPoint - Vector2.Transform(Rose, Matrix3x2.CreateRotation(PourAngle * MathF.PI / 180)), false);

    protected override async Task Pour(VaseSlot slot)
    {
        AudioManager.Instance.PlaySound(AudioType.Watering);
        await Transform.RotateTo(PourAngle, TiltSeconds).Ease(Ease.OutBack).Task;
        slot.Pot.Plant.IsWatered = true;
        Transform.PunchRotation(5, PourSeconds, vibrato: 5);
        await this.Seconds(PourSeconds / 2);
        slot.Pot.Plant.Rejoice();
        await this.Seconds(PourSeconds / 2);
        slot.Pot.Plant.IsWatered = false;
    }
}
