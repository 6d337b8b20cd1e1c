namespace TobHelper;

/// <summary>A page that a tab shows.</summary>
public abstract class TabContentUI : Component
{
    private bool _isInit;
    private bool _isShown;

    public abstract TabContentType TabContentType { get; }

    public virtual void Show()
    {
        Initialise();
        if (_isShown)
            return;

        Object.Active = _isShown = true;
        OnShow();
    }

    public virtual void Hide()
    {
        Initialise();
        Object.Active = false;
        if (!_isShown)
            return;

        _isShown = false;
        OnHide();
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
