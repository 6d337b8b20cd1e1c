namespace TobHelper;

/// <summary>A switch with two pictures.</summary>
public sealed class ToggleButton : BaseButton
{
    private const string On = "icons/ui/toggle-on";
    private const string Off = "icons/ui/toggle-off";

    /// <summary>Reports every change, whether by the player or by code.</summary>
    public Observable<bool> IsOn { get; } = new();

    public static ToggleButton New() => Ui.Image(Off).Object.Add(new ToggleButton());

    public void Set(bool isOn)
    {
        Object.Get<Image>().Picture = Art.Get(isOn ? On : Off);
        IsOn.Value = isOn;
    }

    public void Toggle() => Set(!IsOn.Value);

    protected override void OnClicked()
    {
        Toggle();
        base.OnClicked();
    }
}
