namespace Sproutmere.Pinball;

/// <summary>Makes more of every ball that falls through. Some gates slide along a rail.</summary>
public sealed class PCMultiplierGate(PCMultiplierGateData data, Vector2 place) : Component
{
    private const float HalfWidth = 0.84f;
    private const float RailLength = 10.4f; // of the picture

    private SceneObject _picture;

    /// <summary>The balls that join each.</summary>
    public int Multiplier => (int)MathF.Round(data.multiplier);

    private bool IsMoving => data.speed > 0;
    private bool SlidesOnce => data.from == data.to; // from its place to there
    private float From => SlidesOnce ? place.X : ToBoard(data.from);
    private float To => ToBoard(data.to);
    private float Left => MathF.Min(From, To);
    private float Range => MathF.Abs(To - From);

    public static PCMultiplierGate Create(PCMultiplierGateData data, Vector2 place)
    {
        var gate = new PCMultiplierGate(data, place);
        gate._picture = new SceneObject("Picture").Also(new Canvas { InWorld = true, Order = PinballBoard.Things }).With(
            new Sprite { Picture = Art.Get(gate.IsMoving ? "pinball/gate-moving" : "pinball/gate") }.Put(),
            Ui.Label(FormattableString.Invariant($"x{data.multiplier}"), 64).Put(0, 4));
        gate._picture.Transform.LocalScale = new(1 / PinballMap.Unit);
        gate.Put(place.X, place.Y).With(gate._picture);
        gate.MoveTo(0);
        return gate;
    }

    /// <summary>What it slides on, or null.</summary>
    public SceneObject CreateRail()
    {
        if (!IsMoving)
            return null;

        var rail = PinballBoard.Picture("pinball/gate-rail", new(Left, place.Y), PinballBoard.Ground);
        rail.Transform.LocalScale *= new Vector2(Range / RailLength, 1);
        return rail;
    }

    /// <param name="step">Of the physics, since the belt began to move.</param>
    public void MoveTo(int step)
    {
        if (!IsMoving)
            return;

        var way = step * GameTime.PhysicsStep * data.speed * ConveyorMap.DesignUnit;
        way = SlidesOnce ? MathF.Min(way, Range) : way % (2 * Range);
        var share = way < Range ? way : 2 * Range - way; // there and back
        Transform.Point = place with { X = Left + (From <= To ? share : Range - share) };
    }

    /// <summary>Whether a ball has just fallen through, for the first time.</summary>
    public bool TryPass(PCBall ball)
    {
        var (before, now) = (ball.LastPoint, ball.Transform.Point);
        return before.Y > place.Y && now.Y <= place.Y && MathF.Abs(now.X - Transform.Point.X) < HalfWidth && ball.TryProcessGate(this);
    }

    public void Punch()
    {
        _picture.Transform.KillTweens();
        _picture.Transform.LocalScale = new(1 / PinballMap.Unit);
        _picture.Transform.PunchScale(0.15f / PinballMap.Unit, 0.3f);
    }

    private static float ToBoard(float x) => Screen.Width / PinballMap.Unit / 2 + x * ConveyorMap.DesignUnit;
}
