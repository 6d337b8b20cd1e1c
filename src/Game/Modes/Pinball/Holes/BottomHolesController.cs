namespace Sproutmere.Pinball;

/// <summary>The holes in a row: hands out what each of them holds, and leads every ball to its own.</summary>
public sealed class BottomHolesController : Component
{
    private DeathZone[] _holes;
    private PinballSettings _settings;

    public static BottomHolesController Template(PinballMap map)
    {
        var row = new BottomHolesController { _holes = [.. map.Holes.Select(DeathZone.Template)] };
        return row.Put().With([.. row._holes.Select(hole => hole.Object)]);
    }

    public void Construct(PinballSettings settings, PinballBoard board)
    {
        _settings = settings;
        board.Fell += (ball, hole) => _holes[hole].HandleBallHit(ball);
    }

    protected override void OnStarted()
    {
        foreach (var (hole, data) in _holes.Zip(_settings.HoleRewards))
            hole.SetData(data);
    }
}
