namespace TobHelper;

/// <summary>
/// A bubble with one button, for what should not happen by accident:
/// <c>tooltip.SetButtonText("20").Pop(Buy)</c>. A press beside it means no.
/// </summary>
public sealed class ConfirmTooltip : PassingPopup, IOnDemand
{
    private Bubble _bubble;
    private BaseButton _confirmButton;
    private Label _textButton;
    private Action _onConfirm;

    public static SceneObject Template() => Ui.Overlay<ConfirmTooltip>(popup =>
    [
        popup._bubble = Ui.Bubble(320, popup._confirmButton = Ui.CostlyButton(popup._textButton = Ui.Label("", 48))),
    ]);

    public ConfirmTooltip SetButtonText(string text)
    {
        _textButton.Text = text;
        return this;
    }

    public ConfirmTooltip PointAt(Vector2 screenPoint)
    {
        _bubble.PointAt(screenPoint);
        return this;
    }

    public void Pop(Action onConfirm)
    {
        _onConfirm = onConfirm;
        Show();
    }

    protected override void OnInit()
    {
        Window = _bubble.Rect;
        _confirmButton.Clicked += Confirm;
    }

    protected override void OnHide() => _onConfirm = null;

    private void Confirm()
    {
        Invoker.InvokeOnce(ref _onConfirm);
        Hide();
    }
}
