namespace Sproutmere;

/// <summary>The barn of a farm, which looks worse with less health.</summary>
public sealed class BaseView : Component
{
    private const float FlashSeconds = 0.2f;
    private const float BarDepth = 26; // below the barn, in units of the art

    // Each is shown above its share of the health.
    private static readonly (float Share, string Picture)[] States =
        [(0.8f, ""), (0.55f, "-damaged-1"), (0.3f, "-damaged-2"), (0, "-damaged-3"), (-1, "-ruin")];

    private readonly Sprite _barn = new();
    private readonly string _picture;
    private Sequence _flash;

    /// <param name="side">That of its heroes.</param>
    public BaseView(Layers side)
    {
        _picture = side == Layers.PLAYER_SOLDIER ? "board/farm-blue" : "board/farm-base";
        HealthBar = Ui.Bar(side == Layers.ENEMY_SOLDIER ? "red" : "green", 30).Width(206);
        HealthBar.Rect.LocalPoint = new(0, -BarDepth);
        Show(1);
    }

    public BarFill HealthBar { get; }

    public void Show(float healthRatio) =>
        _barn.Picture = Art.Get(_picture + Array.Find(States, state => healthRatio > state.Share).Picture);

    /// <summary>Reacts to damage. Under many blows each flash comes to its end.</summary>
    public void Flash()
    {
        if (_flash is { IsRunning: true })
            return;

        _flash = _barn.Sequence()
            .Append(_barn.FlashTo(Color.White.WithAlpha(0.8f), FlashSeconds / 2).Loops(2, LoopType.Yoyo))
            .Join(_barn.Transform.PunchScale(new Vector2(0.06f, -0.06f), FlashSeconds));
    }

    /// <param name="height">The height of the barn's front above the object.</param>
    internal void JoinTo(SceneObject farm, float height)
    {
        var body = new SceneObject("Barn");
        body.Transform.LocalPoint = new(0, height);
        body.Transform.LocalScale = new(1 / BoardShape.ArtUnits);
        var barn = new SceneObject("Picture");
        barn.Add(_barn);
        body.Add(barn);
        body.Add(HealthBar.Object);
        farm.Add(body);
        farm.Add(this);
    }
}
