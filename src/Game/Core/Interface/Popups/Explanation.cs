namespace Sproutmere;

/// <summary>Opens a bubble with a few words when its button is pressed.</summary>
/// <param name="values">What stands in the text for {0}, {1} and so on.</param>
public sealed class Explanation(LocalizationKey title, LocalizationKey text, params object[] values) : Component
{
    private SignalBus _signalBus;

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnCreated()
    {
        var button = Object.Get<BaseButton>();
        button.Clicked += () => _signalBus.Fire(new ShowMiniInfoPopupSignal(
            LocalizationService.Get(title), LocalizationService.Get(text, values), button.ScreenPoint));
    }
}

partial class Ui
{
    /// <inheritdoc cref="Explanation"/>
    public static BaseButton InfoButton(LocalizationKey title, LocalizationKey text, params object[] values) =>
        InfoButton().Also(new Explanation(title, text, values));
}
