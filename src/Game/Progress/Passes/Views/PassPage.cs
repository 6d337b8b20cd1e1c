namespace Sproutmere;

/// <summary>The ground of a pass, which fills the screen: figures hop up one by one and look over a large sheet.</summary>
public sealed class PassPage : Component
{
    /// <summary>Room for the content.</summary>
    public const float SheetWidth = Screen.Width - 50;

    private const float FigureHeight = 240;
    private const float HopDepth = 320;
    private const float HopDuration = 0.35f;
    private const float HopStagger = 0.08f;

    private static readonly float[] Places = [140, 315, 770, 945]; // from the left

    private readonly List<SceneObject> _figures = [];

    internal SceneObject Seat(string[] characters)
    {
        var row = Ui.Area();
        foreach (var (character, place) in characters.Zip(Places))
        {
            var rig = Ui.Figure(character, FigureHeight).Also(new Animator { IsUnscaled = true });
            if (place > Screen.Width / 2)
                rig.Transform.LocalScale *= new Vector2(-1, 1); // all look to the middle
            var figure = new SceneObject(character).With(rig);
            row.With(Ui.Area(figure).Size(0).CentreAt(place, 440));
            _figures.Add(figure);
        }

        return row;
    }

    protected override void OnEnabled()
    {
        foreach (var (i, figure) in _figures.Index())
        {
            figure.KillTweens();
            figure.Transform.LocalPoint = new(0, -HopDepth);
            figure.Transform.MoveLocalYTo(0, HopDuration).Ease(Ease.OutBack).Delay(i * HopStagger).Unscaled();
        }
    }
}

partial class Ui
{
    private static readonly Color SheetEdge = Color.Parse("#3A1F2E");

    /// <param name="characters">Four of them.</param>
    /// <param name="content">Fills the sheet.</param>
    public static SceneObject PassPage(
        LocalizationKey title, RemainingTimeLabel time, Color ground, Color sheet, string[] characters, SceneObject content) =>
        View<PassPage>(page => Area(
            Patch(ground).Fill(),
            Area(Rays(2300, Color.White.WithAlpha(0.35f)).CentreAt(Screen.Width / 2, 330)).At(top: 0).Size(Screen.Width, 460).Also(new Clip()),
            page.Seat(characters),
            Patch(SheetEdge, corner: 42).At(12, 402, 12, -60),
            Patch(Color.White, corner: 38).At(17, 407, 17, -60),
            Patch(sheet, corner: 32).At(25, 415, 25, -60),
            content.At(25, 415, 25, 0),
            Ribbon(Label(title, 60)).CentreAt(Screen.Width / 2, 107),
            time.CentreAt(Screen.Width / 2, 240)).Solid());
}
