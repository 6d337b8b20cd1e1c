namespace TobHelper;

/// <summary>A tab. The chosen one and the others each have a face of their own.</summary>
public sealed class TabButtonUI : BaseButton
{
    private const float PopSeconds = 0.5f;
    private const float PaleAlpha = 0.5f;

    internal SceneObject SelectedFace;
    internal Group OtherFace;
    internal Image SelectedIcon;
    internal Image Icon;
    internal SceneObject LockSign;
    private Func<string> _lockMessage;

    public int Index { get; set; }
    public bool IsSelected { get; private set; }
    public bool IsLocked { get; private set; }

    /// <summary>Whether it looks as if it can't be chosen now.</summary>
    public bool IsPale { set => OtherFace.Alpha = value ? PaleAlpha : 1; }

    /// <summary>Where something new flies to.</summary>
    public UiRect IconRect => (IsSelected ? SelectedIcon : Icon).Rect;

    /// <summary>Locks the tab. A click then asks for the message and shows it, in the language of that moment.</summary>
    public void Lock(Func<string> message)
    {
        _lockMessage = message;
        IsLocked = true;
        LockSign.Active = true;
    }

    public void Unlock()
    {
        IsLocked = false;
        LockSign.Active = false;
    }

    public void ChangeSelectionState(bool state)
    {
        IsSelected = state;
        Interactable = !state;
        SelectedFace.Active = state;
        OtherFace.Object.Active = !state;
        SelectedIcon.Transform.KillTweens(complete: true);
        if (!state || !IsActive)
            return;

        var icon = SelectedIcon.Transform;
        (icon.LocalScale, icon.LocalRotation) = (new(0.75f), 45);
        icon.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        icon.RotateTo(0, PopSeconds).Ease(Ease.OutBack);
    }

    protected override void OnClicked()
    {
        if (IsLocked)
            Toast.Show(_lockMessage());
        else
            base.OnClicked();
    }
}
