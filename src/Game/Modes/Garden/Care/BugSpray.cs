namespace Sproutmere.Garden;

/// <summary>Drives bugs away.</summary>
public sealed class BugSpray : NeedDraggable
{
    private const int Squirts = 3;
    private const float SquirtSeconds = 0.4f;
    private const float Recoil = 9;
    private const float Distance = 150; // from the nozzle to the plant
    private const float LeftmostPlant = 300; // further to the left there is no room beside it

    private static readonly Vector2 Nozzle = new(92, 154); // from the foot

    private readonly Sprite _mist = new() { Picture = Art.Get("board/garden-mist") };

    public override PlantNeedType NeedType => PlantNeedType.Spray;

    protected override Vector2 Grip => new(0, 90);

    protected override void OnCreated() => this.With(_mist.Put(Nozzle.X, Nozzle.Y).Hidden());

    protected override (Vector2 Point, bool IsMirrored) PlaceAt(VaseSlot slot)
    {
        var isMirrored = slot.Transform.Point.X < LeftmostPlant;
        var side = isMirrored ? -1 : 1;
        return (slot.PlantPoint - new Vector2(side * (Distance + Nozzle.X), Nozzle.Y), isMirrored);
    }

    protected override async Task Pour(VaseSlot slot)
    {
        for (var i = 0; i < Squirts; i++)
        {
            AudioManager.Instance.PlaySound(AudioType.Spray);
            _mist.Object.Active = true;
            (_mist.Transform.LocalScale, _mist.Look) = (new(0.25f), default);
            Transform.PunchRotation(Recoil * Transform.LocalScale.X, SquirtSeconds);
            _mist.Transform.ScaleTo(1.25f, SquirtSeconds).Ease(Ease.OutCubic);
            await _mist.FadeTo(0, SquirtSeconds).Ease(Ease.InQuad).Task;
        }

        _mist.Object.Active = false;
    }
}
