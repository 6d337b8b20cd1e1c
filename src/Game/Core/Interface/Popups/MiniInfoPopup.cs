namespace TobHelper;

/// <summary>Says a few words about something on the screen.</summary>
public sealed class MiniInfoPopup : PassingPopup
{
    private Bubble _bubble;
    private Label _titleText;
    private Label _descriptionText;

    protected override bool IsOnlyText => true;

    public static SceneObject Template() => Ui.Overlay<MiniInfoPopup>(popup =>
    [
        popup._bubble = Ui.Bubble(660,
            popup._titleText = Ui.Words("", 38),
            popup._descriptionText = Ui.Words("")),
    ]);

    public void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<ShowMiniInfoPopupSignal>(OnShowPopup);
        signalBus.Subscribe<IHideInfoSignal>(OnHideInfo);
    }

    public void Show(string title, string description, Vector2 screenPos, Action onHide = null)
    {
        _titleText.Text = title;
        _descriptionText.Text = description;
        _descriptionText.Object.Active = description != "";
        _bubble.PointAt(screenPos);
        Show(onHide);
    }

    protected override void OnInit() => Window = _bubble.Rect;

    private void OnShowPopup(ShowMiniInfoPopupSignal signal) =>
        Show(signal.Title, signal.Description, signal.ScreenPos, signal.OnHide);

    private void OnHideInfo(IHideInfoSignal _)
    {
        if (Shown)
            Hide();
    }
}

/// <param name="ScreenPos">What it is about, in screen units.</param>
/// <param name="OnHide">May be none.</param>
public readonly record struct ShowMiniInfoPopupSignal(string Title, string Description, Vector2 ScreenPos, Action OnHide = null);

/// <summary>All bubbles disappear when a signal of this kind is fired.</summary>
public interface IHideInfoSignal;

public readonly record struct HideInfoSignal : IHideInfoSignal;
