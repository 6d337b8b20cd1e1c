namespace TobHelper;

/// <summary>The button of all screens. A press can be heard and felt.</summary>
public class BaseButton : Button
{
    private HapticManager _hapticManager;

    public AudioType ClickSound { get; set; } = AudioType.ButtonClick;

    public void ConstructButton(HapticManager hapticManager = null) => _hapticManager = hapticManager;

    /// <summary>Does what a click of the player would do.</summary>
    public void Click()
    {
        if (IsInteractable)
            OnClicked();
    }

    protected override void OnPressed()
    {
        base.OnPressed();
        if (!IsInteractable)
            return;

        AudioManager.Instance.PlaySound(ClickSound);
        _hapticManager?.Vibrate(HapticType.Light);
    }
}
