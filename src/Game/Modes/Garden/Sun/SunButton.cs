using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Leads to the sunshine. A dot tells that it can be had for free and that something would grow faster.</summary>
public sealed class SunButton : Component
{
    private readonly BaseButton _button = new() { ClickSound = AudioType.TouchFieldGarden };
    private readonly Badge _notification = Ui.Badge();
    private SunManager _sun;
    private GardenTutorialService _tutorial;
    private bool _isDismissed;

    public static SunButton Template()
    {
        var view = new SunButton();
        return Ui.Area(
            Ui.Image("board/garden-sun").Size(170).Also(view._button)
                .With(view._notification.CentreAt(142, 8), Ui.Label(garden_sun, 38).CentreAt(85, 206))).Size(170).Add(view);
    }

    public void Construct(SunManager sun, GardenTutorialService tutorial) => (_sun, _tutorial) = (sun, tutorial);

    protected override void OnCreated() => _button.Clicked += Open;

    protected override void OnUpdate()
    {
        var isAvailable = _sun.HasFreeUse;
        _isDismissed &= isAvailable;
        var isOn = isAvailable && !_isDismissed;
        if (_notification.Object.Active != isOn)
            _notification.IsOn = isOn;
    }

    private void Open()
    {
        _isDismissed = true;
        if (!_tutorial.IsGardenTutorialActive)
            Scene.Popup<SunPopup>().Show();
    }
}
