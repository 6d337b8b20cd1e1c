namespace TobHelper;

/// <summary>Covers the screen while the player has to wait. The scene between two others shows the same picture.</summary>
public sealed class LoadingView : Component
{
    private const float SecondsToAppear = 0.3f; // most waits are over by then
    private const float FadeSeconds = 0.2f;

    private static readonly Color Green = Color.Parse("#A6D956");

    private readonly SceneObject _icon = Ui.Area(Ui.Figure("carrot", 470).CentreAt(0, 0), Ui.Image("board/mound").CentreAt(0, 0)).Size(0);

    /// <param name="isTransparent">Leaves visible what the player waits for, in the dark.</param>
    public static void Show(bool isTransparent)
    {
        Hide();
        var view = Template(isTransparent);
        view.Add(new Curtain());
        if (isTransparent)
            view.Add(new Group { Alpha = 0 }).FadeTo(1, FadeSeconds).Delay(SecondsToAppear).Unscaled();
        GameLoop.Current.Persistent.Add(Ui.Canvas(CanvasOrder.Loading, view));
    }

    public static void Hide() => GameLoop.Current.Persistent.Find<LoadingView>()?.Object.FindAbove<Canvas>().Object.Destroy();

    public static SceneObject Template(bool isTransparent) => Ui.View<LoadingView>(view => Ui.Area(
        isTransparent ? Ui.Backdrop() : Ui.Patch(Green).Fill(),
        isTransparent ? null : Ui.Rays(2600, Color.White.WithAlpha(0.3f)).CentreAt(540, 900),
        view._icon.CentreAt(540, 1040),
        LoadingText.Template(64).CentreAt(540, 1180)).Fill());

    protected override void OnEnabled() => this.Sequence()
        .Append(_icon.Transform.ScaleTo(new Vector2(1.4f, 0.8f), 0.125f).Ease(Ease.InSine).Loops(2, LoopType.Yoyo))
        .Wait(1).Loops(-1).Unscaled().WhileActive();

    /// <summary>Keeps the player from pressing anything behind it, and from going back.</summary>
    private sealed class Curtain : PointerArea
    {
        protected override void OnEnabled() => Loop.Back.Enter(this, null);

        protected override void OnDisabled() => Loop.Back.Leave(this);
    }
}
