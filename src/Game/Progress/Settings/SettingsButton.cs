namespace TobHelper;

/// <summary>The button for the settings: a cogwheel in the menu, a pause sign in battle.</summary>
public sealed class SettingsButton : Component
{
    private BaseButton _button;
    private SettingsManager _manager;

    public static SceneObject Template() => Template("icons/settings");

    public static SceneObject Template(string icon)
    {
        var button = Ui.IconButton(icon);
        return button.Also(new SettingsButton { _button = button });
    }

    public void Construct(SettingsManager manager) => _manager = manager;

    protected override void OnCreated() => _button.Clicked += () => _manager.ShowPopup();

    // Escape opens the settings too when there is nothing else to close.
    protected override void OnEnabled() => Loop.Back.EnterBehind(this, _button.Click);

    protected override void OnDisabled() => Loop.Back.Leave(this);
}
