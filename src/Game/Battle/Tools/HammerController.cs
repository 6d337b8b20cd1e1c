namespace Sproutmere;

/// <summary>The picture of the hammer when it strikes.</summary>
public sealed class HammerController : Component, ISceneService
{
    private const float Size = 1.5f * BoardShape.StandingScale;
    private static readonly Vector2 Middle = new(24, 46); // of the picture, as seen from the end of the handle, around which it turns

    // Where the end of the handle is held, as seen from the foot of the blocker, in world units
    private static readonly Vector2 Hold = new(-1.9f, 0.55f);

    // Degrees
    private const float Raised = 40;
    private const float Down = -62;

    public static SceneObject Template() => new HammerController()
        .Put(scale: Size)
        .With(new Sprite { Picture = Art.Get("icons/hammer") }.Put(Middle.X, Middle.Y))
        .Also(new Canvas { InWorld = true, Layer = BoardLayers.Tool })
        .Hidden();

    /// <param name="position">The foot of its target.</param>
    public void PlayHammerSequence(Vector2 position, Action onHit, Action onHide)
    {
        Object.Active = true;
        (Transform.Point, Transform.LocalRotation, Transform.LocalScale) = (position + Hold, 0, new(0.3f * Size));
        this.Sequence()
            .Append(Transform.ScaleTo(Size, 0.2f).Ease(Ease.OutBack))
            .Join(Transform.RotateTo(Raised, 0.25f).Ease(Ease.OutQuad))
            .Append(Transform.RotateTo(Down, 0.1f).Ease(Ease.InQuad))
            .Append(onHit)
            .Append(Transform.RotateTo(Down / 2, 0.2f).Ease(Ease.OutQuad))
            .Append(Transform.ScaleTo(0, 0.15f).Ease(Ease.InBack))
            .Append(onHide);
    }

    public void Hide()
    {
        this.KillTweens();
        Object.Active = false;
    }
}
