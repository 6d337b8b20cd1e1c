namespace Sproutmere;

/// <summary>A large rune chest that falls in and opens.</summary>
public sealed class AnimatedRuneChest : Component
{
    private const float Scale = 1.55f;

    private static readonly Vector2 Foot = new(540, Screen.Height - 1612);

    private SceneObject _chest;
    private Image _box;
    private Image _lid;
    private SceneObject _shadow;
    private Image _light;

    /// <summary>The point on the screen where runes come out.</summary>
    public SceneObject Mouth { get; private set; }

    public static AnimatedRuneChest Template() => Ui.View<AnimatedRuneChest>(chest => Ui.Area(
        chest._shadow = Ui.Patch(Color.Parse("#2A123060"), 330).Size(660).CentreAt(540, 1600),
        (chest._light = Ui.Image("ui/chest-light")).CentreAt(540, 790).Hidden(),
        chest._chest = Ui.Area(
            (chest._lid = Ui.Image("icons/chest/big-rune-normal-lid")).At(bottom: 0),
            (chest._box = Ui.Image("icons/chest/big-rune-normal-box")).At(bottom: 0),
            chest.Mouth = Ui.Area().Size(0).At(bottom: 150)).Size(340, 310).CentreAt(540, 1372)));

    /// <summary>Falls in, still closed.</summary>
    public Tween FallIn(RuneChestType type)
    {
        _box.Picture = Part(type, "box");
        _lid.Picture = Part(type, "lid");
        _lid.Object.MoveToFront(); // closed, it covers the box
        _light.Object.Active = false;

        var place = _chest.Transform;
        place.KillTweens();
        (place.Point, place.LocalScale, place.LocalRotation) = (Foot + new Vector2(0, 1600), new(Scale), 0);
        _shadow.Transform.LocalScale = Vector2.Zero;
        _shadow.Transform.ScaleTo(new Vector2(1, 0.13f), 0.4f).Ease(Ease.InQuad).Unscaled();
        return this.Sequence()
            .Append(place.MoveTo(Foot + new Vector2(0, 155 * Scale), 0.4f).Ease(Ease.InQuad))
            .Append(place.ScaleTo(new Vector2(1.12f, 0.84f) * Scale, 0.09f).Ease(Ease.OutQuad))
            .Append(place.ScaleTo(Scale, 0.4f).Ease(Ease.OutElastic))
            .Unscaled();
    }

    /// <summary>Shakes until the lid springs open.</summary>
    public Tween OpenChest(RuneChestType type) => this.Sequence()
        .Append(_chest.Transform.ShakeRotation(6, 0.3f))
        .Append(() =>
        {
            _lid.Picture = Part(type, "lid-open");
            _lid.Object.MoveToBack();
            _light.Object.Active = true;
            _light.Alpha = 0;
            _light.FadeTo(0.7f, 0.25f).Unscaled();
        })
        .Unscaled();

    /// <summary>Gives way when something comes out.</summary>
    public void Squash()
    {
        _chest.Transform.KillTweens();
        _chest.Transform.LocalScale = new(Scale);
        _chest.Transform.PunchScale(new Vector2(0.1f, -0.12f) * Scale, 0.3f, vibrato: 2).Unscaled();
    }

    private static Picture Part(RuneChestType type, string part) => Art.Get($"icons/chest/big-rune-{type}-{part}".ToLowerInvariant());
}
