namespace Sproutmere.Pinball;

/// <summary>Numbers that pop up over a hole and rise.</summary>
public sealed class FloatingRewardController : Component, ISceneService
{
    private const int LabelCount = 8;
    private const float ScaleInDuration = 0.35f;
    private const float MoveDuration = 0.6f;
    private const float TargetRise = 100;
    private const float ScaleOutDuration = 0.25f;

    private CircularList<Label> _rewards;

    public static FloatingRewardController Template() => Ui.View<FloatingRewardController>(controller =>
    {
        Label[] labels = [.. Enumerable.Range(0, LabelCount).Select(_ => Ui.Label("", 76).Hidden())];
        controller._rewards = new(labels);
        return Ui.Area([.. labels.Select(label => label.Object)]);
    });

    public void Show(Vector2 screenPosition, int amount)
    {
        var label = _rewards.Next();
        label.Object.KillTweens();
        label.Text = $"{amount}";
        label.Object.Active = true;
        label.Transform.Point = screenPosition;
        label.Transform.LocalScale = Vector2.Zero;
        label.Sequence()
            .Append(label.Transform.ScaleTo(1, ScaleInDuration).Ease(Ease.OutBack))
            .Append(label.Transform.MoveYTo(screenPosition.Y + TargetRise, MoveDuration).Ease(Ease.OutQuad))
            .Append(label.Transform.ScaleTo(0, ScaleOutDuration).Ease(Ease.InBack))
            .Then(() => label.Object.Active = false);
    }
}
