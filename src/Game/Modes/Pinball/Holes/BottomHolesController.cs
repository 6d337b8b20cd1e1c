namespace Sproutmere.Pinball;

/// <summary>The holes in a row: tells each of them what it holds, and when a ball fell in.</summary>
public sealed class BottomHolesController : Component
{
    private DeathZone[] _holes;
    private PinballSettings _settings;

    public static BottomHolesController Template(PinballMap map)
    {
        var row = new BottomHolesController { _holes = [.. map.Holes.Select(DeathZone.Template)] };
        return row.Put().With([.. row._holes.Select(hole => hole.Object)]);
    }

    public void Construct(PinballSettings settings, SignalBus signalBus)
    {
        _settings = settings;
        signalBus.Subscribe<BallPaidSignal>(signal => _holes[signal.Hole].HandleBallHit());
    }

    protected override void OnStarted()
    {
        foreach (var (hole, data) in _holes.Zip(_settings.HoleRewards))
            hole.SetData(data);
    }
}
