namespace Sproutmere;

/// <summary>A chain of joints that follows the pointer, and shows as a hose.</summary>
internal sealed class ChainPage : TabContentUI
{
    private const int Joints = 12;
    private const float Segment = 58;
    private const float Height = 1330;

    private static readonly Vector2 Tap = new(130, -1010); // from the upper left corner of the garden

    private readonly UiRect[] _joints = [.. Enumerable.Range(0, Joints).Select(index => new UiRect { SizeDelta = Vector2.Zero, LocalPoint = new(index == 0 ? 0 : Segment, 0) })];
    private readonly PointerArea _garden = new() { Draggable = true };
    private StretchyChainIK2D _chain;
    private Image _can;
    private Image _pull;
    private BaseButton _stretchButton;
    private BaseButton _bowButton;
    private Label _lengthText;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static ChainPage Template() => Ui.View<ChainPage>(page =>
    {
        var root = page._joints.Reverse().Aggregate((SceneObject)null, (below, joint) => new SceneObject("Joint", joint).With(below));
        page._chain = new(page._joints);
        page._can = Ui.Image("icons/garden/water").Size(110).CentreAt(760, 420);
        page._pull = Ui.Image("icons/star").Size(76).CentreAt(300, 260);
        (page._chain.Target, page._chain.PullTarget, page._chain.ArcSlack) = (page._can.Transform, page._pull.Transform, 60);
        return Exhibit.Page("ui/back-uncommon", "Chain",
            Exhibit.Card("StretchyChainIK2D", "The hose follows a press or a drag. The star pulls it to its side.",
                Ui.Area(
                    Ui.Patch(Color.Parse("#B9E46C"), corner: 24).Fill(),
                    Ui.Area(root).Size(0).CentreAt(Tap.X, -Tap.Y),
                    Ui.Area().Also(new Hose(page._joints)),
                    Ui.Image("board/sprinkler-basic").Size(130, 170).CentreAt(Tap.X, -Tap.Y - 40), page._pull, page._can)
                    .Also(new Clip { Corner = 24 }).Also(page._garden).Also(page._chain).Height(Height - 240),
                Ui.Row(18,
                    (page._stretchButton = Ui.Button(Ui.Label("Stretch", 40))).Grow(),
                    (page._bowButton = Ui.Button(Ui.Label("Pull", 40), ButtonColor.Blue)).Grow(),
                    Ui.Pill(page._lengthText = Ui.Label(""), 76).Width(230))));
    });

    protected override void OnCreated()
    {
        _garden.Pressed += Follow;
        _garden.Dragged += Follow;
        _stretchButton.Clicked += () => _chain.AllowStretch = !_chain.AllowStretch;
        _bowButton.Clicked += () => _chain.PullTarget = _chain.PullTarget == null ? _pull.Transform : null;
    }

    protected override void OnUpdate() => _lengthText.Text = Percent.Write(100 * _chain.CurrentStretch);

    private void Follow() => _can.Transform.Point = _garden.PointerPoint;
}

/// <summary>Draws a hose through the joints of a chain.</summary>
internal sealed class Hose(UiRect[] joints) : Visual
{
    private const float Width = 40;
    private const float Rim = 7;

    public override void Draw(Painter painter)
    {
        Draw(painter, TextStyle.InkColor, Width);
        Draw(painter, Color.Parse("#6DBE3C"), Width - 2 * Rim);
        Draw(painter, Color.Parse("#A6E26A"), Width - 4.4f * Rim);
    }

    private void Draw(Painter painter, Color color, float width)
    {
        for (var i = 0; i + 1 < joints.Length; i++)
        {
            var way = joints[i + 1].Point - joints[i].Point;
            var place = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation(joints[i].Point);
            painter.DrawBox(new(-width / 2, -width / 2, way.Length() + width, width), color, place, corner: width / 2);
        }
    }
}
