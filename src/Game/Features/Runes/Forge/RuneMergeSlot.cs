namespace Sproutmere;

/// <summary>A place of the forge, which slides in when it is needed.</summary>
public sealed class RuneMergeSlot : Component
{
    private const float EnterSeconds = 0.5f;
    private const float EnterDistance = 360;

    public RuneItemView Item { get; private set; }

    public static RuneMergeSlot Template(float scale) =>
        Ui.View<RuneMergeSlot>(slot => Ui.Scaled(scale, slot.Item = Ui.RuneSocket()));

    public void SetVisible(bool isVisible)
    {
        if (Object.Active == isVisible)
            return;

        Object.Active = isVisible;
        var place = (UiRect)Object.Children[0].Transform; // the rune has motions of its own
        place.KillTweens();
        place.AnchoredPosition = new(EnterDistance, 0);
        place.MoveAnchoredXTo(0, EnterSeconds).Ease(Ease.OutCubic).Unscaled();
    }
}
