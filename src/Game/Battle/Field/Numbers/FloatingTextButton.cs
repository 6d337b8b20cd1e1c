using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The button for damage numbers. It is only shown during fights.</summary>
public sealed class FloatingTextButton : Component
{
    private FloatingTextController _floatingTextController;
    private BaseButton _button;
    private Image _image;

    internal static SceneObject Template() => Ui.View<FloatingTextButton>(view =>
        view._button = Ui.CreamButton(view._image = Ui.Image("icons/damage-text"))
            .With(Ui.Label(damage_numbers, 32).Size(150, 44).CentreAt(50, 124))
            .Also(new TimeToSee()).Hidden()); // many press "Fight" twice

    public void Construct(FloatingTextController floatingTextController, SignalBus signalBus)
    {
        _floatingTextController = floatingTextController;
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _button.Clicked += Toggle;
    }

    protected override void OnEnabled() => ShowState();

    private void Toggle()
    {
        _floatingTextController.SetDamageTextState(!_floatingTextController.IsDamageTextEnabled);
        ShowState();
    }

    private void ShowState() =>
        _image.Picture = Art.Get(_floatingTextController.IsDamageTextEnabled ? "icons/damage-text" : "icons/damage-text-off");

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Undefined)
            Object.Active = signal.state == WaveState.Playing;
    }
}
