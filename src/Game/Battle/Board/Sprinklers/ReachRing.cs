namespace Sproutmere;

/// <summary>Shows where a sprinkler in hand can go, and how far its water would reach from there.</summary>
public sealed class ReachRing : Visual
{
    private const float PlaceScale = 0.5f;
    private const float FadeSeconds = 0.15f;

    private static readonly Color PlaceColor = Color.Parse("#FFE45CE0");

    private readonly Picture _place = Art.Get("board/water-reach-1");
    private Picture _reach;
    private float _strength;

    public ReachRing() => Layer = BoardLayers.Water;

    /// <summary>The slot of the sprinkler is highlighted.</summary>
    public bool IsOffered { get; set; }

    /// <summary>0 hides the reach again.</summary>
    public int Rings
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (value > 0)
                _reach = Art.Get($"board/water-reach-{value}");
            this.KillTweens();
            this.Animate(_strength, value > 0 ? 1 : 0, FadeSeconds, strength => _strength = strength);
        }
    }

    public override void Draw(Painter painter)
    {
        var board = Matrix3x2.CreateScale(BoardShape.Scale, BoardShape.Scale * BoardShape.Flatness) * Transform.ToWorld;
        if (_strength > 0)
            painter.Draw(_reach, Matrix3x2.CreateScale(0.9f + 0.1f * _strength) * board, new Look { Alpha = _strength });
        if (!IsOffered)
            return;

        var breath = MathF.Sin((float)Loop.Time.UnscaledSeconds * 5);
        var look = new Look { Flash = PlaceColor, Alpha = 0.85f + 0.15f * breath };
        painter.Draw(_place, Matrix3x2.CreateScale(PlaceScale * (1 + 0.05f * breath)) * board, look);
    }
}
