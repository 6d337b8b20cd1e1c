namespace Sproutmere;

/// <summary>
/// The look of a sprinkler: its body stands upright in the middle; pipes, head and water lie on the board and turn with it.
/// </summary>
public sealed class SprinklerFigure : Component
{
    // Low and towards the player, so that the plant behind it stays in sight
    private const float BodyScale = 0.76f;
    private const float BodyPlace = -20; // in units of the pictures

    // Along the pipe, in units of the pictures
    private const float Foot = 36;
    private const float PipeLength = 128;

    private const float WaterSeconds = 0.3f;
    private const float FlashSeconds = 0.2f;

    private readonly Sprite _body = new();
    private readonly FlatPart _pipes;
    private readonly FlatPart _waterPart;
    private readonly Picture[] _waters = new Picture[3];
    private Picture _intact;
    private Picture _broken;
    private Picture _pipe;
    private Picture _brokenPipe;
    private Picture _head;
    private float _water;
    private Sequence _flash;

    private SprinklerFigure()
    {
        _pipes = new(DrawPipes) { Layer = BoardLayers.Pipes };
        _waterPart = new(DrawWater) { Layer = BoardLayers.Water };
    }

    /// <summary>What stands upright in the middle.</summary>
    public SceneObject Body => _body.Object;

    /// <summary>Rings that the pipes reach.</summary>
    public int PipeCount { get; set; } = 1;

    /// <summary>Degrees by which it is turned.</summary>
    public float Rotation { get; set; } = SprinklerSlot.RestingRotation;

    /// <summary>How far along the pipe the glove on the head is thrown.</summary>
    public float GloveWay { get; set; }

    public float GloveScale { get; set; } = 1;
    public Picture Glove { get; set; }

    public bool IsBroken
    {
        get;
        set
        {
            field = value;
            _body.Picture = value ? _broken : _intact;
        }
    }

    public bool IsWatering
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _waterPart.KillTweens();
            _waterPart.Animate(_water, value ? 1 : 0, WaterSeconds, water => _water = water);
        }
    }

    /// <summary>The look of the whole figure: half transparent while the player builds, white for a moment when the farm is hit.</summary>
    public Look Look
    {
        get => _body.Look;
        set => _body.Look = value;
    }

    /// <summary>Where the head is in the world.</summary>
    public Vector2 HeadPoint => Vector2.Transform(new(0, HeadPlace + GloveWay), PlaceOnBoard);

    private float HeadPlace => Foot + PipeLength * PipeCount;

    // The art points up.
    private Matrix3x2 PlaceOnBoard =>
        Matrix3x2.CreateRotation((BoardShape.SprinklerAngle(Rotation) - 90) * MathF.PI / 180)
        * Matrix3x2.CreateScale(BoardShape.Scale, BoardShape.Scale * BoardShape.Flatness)
        * Transform.ToWorld;

    public static SprinklerFigure Template()
    {
        var figure = new SprinklerFigure();
        return new SceneObject("Figure")
            .With(figure._body.Put(0, BodyPlace * BoardShape.Scale, BodyScale * BoardShape.Scale))
            .Also(figure._waterPart).Also(figure._pipes).Add(figure);
    }

    public void Show(SprinklerType type)
    {
        var name = type.ToString().ToLowerInvariant();
        _intact = Art.Get($"board/sprinkler-{name}");
        _broken = Art.Get($"board/sprinkler-{name}-broken");
        _pipe = Art.Get($"board/sprinkler-{name}-pipe");
        _brokenPipe = Art.Get("board/sprinkler-pipe-broken");
        _head = Art.Get($"board/sprinkler-{name}-head");
        var water = type == SprinklerType.Punch ? "basic" : name;
        for (var ring = RingType.Inner; ring <= RingType.Outer; ring++)
            _waters[(int)ring] = Art.Get($"board/water-{water}-{ring.ToString().ToLowerInvariant()}");
        IsBroken = IsBroken;
    }

    /// <summary>How far a point of the world is from the middle of its body: 0 wherever it is painted, 1 a little beside it.</summary>
    public float DistanceTo(Vector2 point) =>
        _body.IsSeenAt(point) ? 0 : ((_body.Transform.FromWorld(point) - new Vector2(0, 70)) / new Vector2(76, 90)).Length();

    /// <summary>Reacts to damage to the farm. Under many blows each flash comes to its end.</summary>
    public void Flash()
    {
        if (_flash is { IsRunning: true })
            return;

        _flash = _body.Sequence()
            .Append(_body.FlashTo(Color.White.WithAlpha(0.8f), FlashSeconds / 2).Loops(2, LoopType.Yoyo))
            .Join(_body.Transform.PunchScale(0.1f * BodyScale * BoardShape.Scale, FlashSeconds));
    }

    private static IEnumerable<ContentFault> FindFaults()
    {
        var figure = new SprinklerFigure();
        foreach (var type in Enum.GetValues<SprinklerType>().Except([SprinklerType.Undefined]))
        {
            figure.Show(type);
            foreach (var picture in new[] { figure._intact, figure._broken, figure._pipe, figure._head }.Concat(figure._waters))
            {
                if (!Art.Exists(picture.Name))
                    yield return new("data/sprinklers.csv", $"{type}", $"There is no picture '{picture.Name}'.");
            }
        }
    }

    // A transparent sprinkler is drawn as one picture, so that its pipes don't show through each other or the body.
    private void DrawPipes(Painter painter)
    {
        if (Look.Alpha == 1)
        {
            DrawPipes(painter, Look);
            return;
        }

        var outerAlpha = painter.Alpha;
        painter.Alpha *= Look.Alpha;
        painter.BeginLayer(Box.Around(Vector2.Zero, new(2 * (HeadPlace + Foot) * BoardShape.Scale)), Transform.ToWorld);
        DrawPipes(painter, Look with { Alpha = 1 });
        painter.CutOut(_body.Picture, _body.Transform.ToWorld);
        painter.EndLayer();
        painter.Alpha = outerAlpha;
    }

    private void DrawPipes(Painter painter, Look look)
    {
        var place = PlaceOnBoard;
        if (IsBroken)
        {
            painter.Draw(_brokenPipe, At(Foot) * place, look);
            return;
        }

        for (var i = 0; i < PipeCount; i++)
            painter.Draw(_pipe, At(Foot + PipeLength * i) * place, look);
        painter.Draw(_head, At(HeadPlace) * place, look);
        if (Glove != null)
            painter.Draw(Glove, Matrix3x2.CreateScale(GloveScale) * At(HeadPlace + GloveWay) * place, look);
    }

    // The streams of the rings swell one after the other.
    private void DrawWater(Painter painter)
    {
        if (_water == 0 || IsBroken)
            return;

        var place = PlaceOnBoard;
        var time = (float)Loop.Time.Seconds * 9;
        for (var ring = 0; ring < PipeCount; ring++)
            painter.Draw(_waters[ring], place, new Look { Alpha = _water * (0.82f + 0.18f * MathF.Sin(time - ring)) });
    }

    private static Matrix3x2 At(float way) => Matrix3x2.CreateTranslation(0, way);

    private sealed class FlatPart(Action<Painter> draw) : Visual
    {
        public override void Draw(Painter painter) => draw(painter);
    }
}
