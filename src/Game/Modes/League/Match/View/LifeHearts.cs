namespace Sproutmere;

/// <summary>The lives of a player. The first that he loses stands at the inner end, towards the other player.</summary>
public sealed class LifeHearts : Component
{
    // The lost heart swells and breaks, and its place shakes.
    private const float SwellSeconds = 0.3f;
    private const float BreakSeconds = 0.35f;
    private const float ShakeSeconds = 0.3f;

    private Place[] _places; // from the outer end inwards

    /// <summary>How many are left.</summary>
    public int Count
    {
        set
        {
            for (var i = 0; i < _places.Length; i++)
                _places[i].Heart.Active = i < value;
        }
    }

    /// <param name="isOpponents">The opponent's inner end is the left one.</param>
    public static LifeHearts Template(float size, float spacing, bool isOpponents) => Ui.View<LifeHearts>(hearts =>
    {
        hearts._places = [.. Enumerable.Range(0, PvPMatchController.MAX_LIVES).Select(_ => CreatePlace(size))];
        var leftToRight = isOpponents ? hearts._places.Reverse() : hearts._places;
        return Ui.Row(spacing, [.. leftToRight.Select(place => place.Ground)]);
    });

    /// <summary>Breaks the heart after the remaining ones.</summary>
    public void Break(int remaining)
    {
        var (ground, heart, left, right) = _places[remaining];
        AudioManager.Instance.PlaySound(AudioType.PvPLoseLife);
        this.Sequence()
            .Append(heart.Transform.ScaleTo(1.3f, SwellSeconds).Ease(Ease.OutBack))
            .Append(() => (heart.Active, left.Active, right.Active) = (false, true, true))
            .Append(Fall(left, -1))
            .Join(Fall(right, 1))
            .Join(ground.Transform.ShakeRotation(30, ShakeSeconds))
            .Append(() =>
            {
                heart.Transform.LocalScale = Vector2.One;
                left.Active = right.Active = false;
            });
    }

    private static Tween Fall(SceneObject half, int side)
    {
        var rect = (UiRect)half.Transform;
        rect.AnchoredPosition = Vector2.Zero;
        return rect.JumpAnchoredTo(new(side * 60, -90), 50, BreakSeconds);
    }

    private static Place CreatePlace(float size)
    {
        SceneObject heart, left, right;
        var ground = Ui.Image("icons/heart-empty").Size(size).With(
            heart = Ui.Image("icons/heart").Fill(),
            left = Ui.Image("icons/heart-broken-left").Size(size).Hidden(),
            right = Ui.Image("icons/heart-broken-right").Size(size).Hidden());
        return new(ground, heart, left, right);
    }

    private readonly record struct Place(SceneObject Ground, SceneObject Heart, SceneObject Left, SceneObject Right);
}
