namespace TobHelper;

/// <summary>The button of all screens. It makes a sound when it is pressed.</summary>
public class BaseButton : Button
{
    public AudioType ClickSound { get; set; } = AudioType.ButtonClick;

    /// <summary>For a button that changes its colour.</summary>
    public ButtonColor ButtonColor { set => Object.Get<Image>().Picture = Art.Get(Ui.GroundOf(value)); }

    /// <summary>Does what a click of the player would do.</summary>
    public void Click()
    {
        if (IsInteractable)
            OnClicked();
    }

    protected override void OnPressed()
    {
        base.OnPressed();
        if (IsInteractable)
            AudioManager.Instance.PlaySound(ClickSound);
    }
}
