namespace Sproutmere;

/// <summary>Lets texts that a view has put together be written anew when the player changes the language.</summary>
public sealed class LanguageListener(Action write) : Component
{
    protected override void OnCreated() => LocalizationService.Instance.OnLanguageChanged += write;

    protected override void OnDestroyed() => LocalizationService.Instance.OnLanguageChanged -= write;
}
