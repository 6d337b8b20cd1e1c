namespace Sproutmere.Farm;

/// <summary>Throws a sack of fertilizer.</summary>
public sealed class FarmFertilizeFlight : Component
{
    private const float Duration = 0.5f;
    private const float ArcHeight = 400;
    private const float SpinDegrees = 180;

    private readonly Image _sack = Ui.Image("icons/fertilizer").Size(130);
    private readonly Outcome _outcome = new();

    public bool IsFlying => _outcome.IsExpected;

    public static FarmFertilizeFlight Template() => Ui.View<FarmFertilizeFlight>(flight =>
        Ui.Area(flight._sack.With(Ui.Effect("fertilizer-trail", playsWhenShown: true)).Hidden()).Also(flight._outcome));

    public void Launch(SceneObject from, SceneObject to, Action onArrived)
    {
        var sack = _sack.Transform;
        (sack.Point, sack.LocalRotation, _sack.Object.Active) = (from.Transform.Point, 0, true);
        var flight = this.Sequence().Unscaled()
            .Append(sack.JumpTo(to.Transform.Point, ArcHeight, Duration).Ease(Ease.Linear))
            .Join(sack.RotateBy(SpinDegrees, Duration).Ease(Ease.InOutSine))
            .Then(_outcome.Come);
        _outcome.Expect(() =>
        {
            flight.Kill();
            _sack.Object.Active = false;
            onArrived();
        });
    }
}
