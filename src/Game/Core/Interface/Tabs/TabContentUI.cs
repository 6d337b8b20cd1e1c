namespace TobHelper;

/// <summary>A page that a tab shows.</summary>
public abstract class TabContentUI : Component
{
    private SignalBus _signalBus;
    private bool _isInit;
    private bool _isShown;

    public abstract TabContentType TabContentType { get; }

    /// <summary>What reports call the page. Null if they don't tell of it.</summary>
    protected virtual string ScreenName => null;

    public void ConstructContent(SignalBus signalBus) => _signalBus = signalBus;

    public virtual void Show()
    {
        Initialise();
        if (_isShown)
            return;

        Object.Active = _isShown = true;
        OnShow();
        if (ScreenName != null)
            _signalBus.Fire(new ScreenOpenedSignal(ScreenName));
    }

    public virtual void Hide()
    {
        Initialise();
        Object.Active = false;
        if (!_isShown)
            return;

        _isShown = false;
        OnHide();
        if (ScreenName != null)
            _signalBus.Fire(new ScreenClosedSignal(ScreenName));
    }

    /// <summary>Once, as soon as the tabs are ready.</summary>
    protected virtual void OnInit() { }

    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    private void Initialise()
    {
        if (_isInit)
            return;

        _isInit = true;
        OnInit();
    }
}
