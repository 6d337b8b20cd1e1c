namespace TobHelper;

/// <summary>
/// A layer that fills the screen: the menu, the display of a battle, its result. Panels also fade while the game is paused.
/// The hooks stand in the order in which they run.
/// </summary>
public class IPanel : Component
{
    private Group _canvasGroup;
    private Tween _canvasTween;
    private bool _isInit;
    private bool _isOpen;

    /// <summary>After the panel has appeared in full.</summary>
    public event Action<IPanel> OnOpened;

    public event Action<IPanel> OnClosed;

    /// <summary>Whether it is open from the start of its scene.</summary>
    public virtual bool IsDefaultOpen => false;

    /// <summary>Opens the panel unless it is open. Without a duration, this takes until the next frame.</summary>
    public void Open(float duration = 0, float delay = 0)
    {
        if (_isOpen)
            return;

        Initialise();
        BeforeOpen();
        Object.Active = true;
        _canvasTween?.Kill();
        _canvasTween = _canvasGroup.FadeTo(1, duration).Delay(delay).Unscaled().Then(FinishOpen);
        TellVisible().Forget();
    }

    /// <summary>Closes an open panel, at once if there is no duration. A panel that is still appearing stays.</summary>
    public void Close(float duration = 0, float delay = 0)
    {
        if (!_isOpen)
            return;

        Initialise();
        _canvasGroup.Interactable = _canvasGroup.BlocksPointer = false;
        if (duration == 0 && delay == 0)
        {
            _canvasGroup.Alpha = 0;
            FinishClose();
            return;
        }

        _canvasTween?.Kill();
        _canvasTween = _canvasGroup.FadeTo(0, duration).Delay(delay).Unscaled().Then(FinishClose);
    }

    /// <summary>Once, before the panel is used for the first time.</summary>
    protected virtual void OnInit() { }

    protected virtual void BeforeOpen() { }

    /// <summary>A frame after the panel began to appear.</summary>
    protected virtual void AfterVisible() { }

    protected virtual void AfterOpen() { }

    protected virtual void AfterClose() { }

    protected override void OnCreated()
    {
        _isOpen |= IsDefaultOpen;
        Initialise();
    }

    private void Initialise()
    {
        if (_isInit)
            return;

        _canvasGroup = Object.Get<Group>();
        OnInit();
        _isInit = true;
    }

    private void FinishOpen()
    {
        _canvasGroup.Interactable = _canvasGroup.BlocksPointer = true;
        AfterOpen();
        _isOpen = true;
        OnOpened?.Invoke(this);
    }

    private async Task TellVisible()
    {
        await this.NextFrame();
        AfterVisible();
    }

    private void FinishClose()
    {
        Object.Active = false;
        AfterClose();
        _isOpen = false;
        OnClosed?.Invoke(this);
    }
}
