namespace Sproutmere.Garden;

/// <summary>A speech bubble over a plant.</summary>
public sealed class VaseBubble : Component
{
    private const float Tail = 44;
    private const float Gap = 0; // to the plant

    private const float RevealSeconds = 0.45f;
    private const float HiddenScale = 0.6f;

    public static VaseBubble Template(params ReadOnlySpan<SceneObject> content) =>
        Ui.Row(10, content).On("icons/ui/bubble", new(18, 10, 18, 18))
            .With(Ui.Image("icons/ui/bubble-tail").Size(52, 58).At(bottom: -Tail).Free()).Hidden().Object.Add(new VaseBubble());

    /// <param name="top">How high the plant reaches above the foot of the vase.</param>
    public void Show(float top)
    {
        this.At(bottom: top + Gap + Tail);
        if (Object.Active)
            return;

        Object.Active = true;
        Transform.KillTweens();
        Transform.LocalScale = new(HiddenScale);
        Transform.ScaleTo(1, RevealSeconds).Ease(Ease.OutBack, 2.4f);
    }

    public void Hide() => Object.Active = false;
}
