namespace Sproutmere;

/// <summary>A broad beam across the field. It consists of rays, several of which can hit the same target.</summary>
public sealed class Laser : Special
{
    private const float Length = 30; // world units
    private const int RayCount = 5;
    private const float BodyRadius = 0.45f; // world units, of an ordinary fighter
    private const float PaintedWidth = 1.2f; // world units
    private const float PaintedLength = 0.44f;

    private readonly List<HealthTarget> _struck = new(16);
    private Vector2 _direction;

    protected override bool Begin()
    {
        if (Target is not { } target)
            return false;

        _direction = Vector2.Normalize(target.Transform.Point - Transform.Point);
        return true;
    }

    protected override void Hit(int hit)
    {
        var beam = Field.Play("laser", Transform.Point + new Vector2(0, HealthTarget.UsualHeight));
        beam.Transform.Up = Field.Play("laser-start", beam.Transform.Point).Transform.Up = _direction;
        beam.Transform.LocalScale = new(Settings.Width / PaintedWidth, Length / PaintedLength);

        _struck.Clear();
        var foes = Gather(Transform.Point, Length);
        for (var ray = 0; ray < RayCount; ray++)
        {
            var aside = Settings.Width * (ray / (RayCount - 1f) - 0.5f);
            for (var i = 0; i < foes.Count; i++)
            {
                if (IsCrossed(foes[i], aside))
                    _struck.Add(foes[i]);
            }
        }

        foreach (var foe in _struck)
            Field.Play("laser-hit", foe.Centre);
        Strike(_struck);
    }

    private bool IsCrossed(HealthTarget foe, float aside)
    {
        var way = foe.Transform.Point - Transform.Point;
        var across = way.X * _direction.Y - way.Y * _direction.X;
        return Vector2.Dot(way, _direction) > 0 && MathF.Abs(across - aside) <= BodyRadius + foe.Bulk;
    }
}
