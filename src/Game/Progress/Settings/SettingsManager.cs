namespace TobHelper;

/// <summary>What the player can switch on and off, and the popup for it in the current scene.</summary>
public sealed class SettingsManager(SDKSettings sdkSettings, AudioManager audioManager, HapticManager hapticManager, GameLoop loop)
{
    public bool IsSFXEnabled => audioManager.IsSoundsEnabled;
    public bool IsMusicEnabled => audioManager.IsMusicsEnabled;
    public bool IsHapticEnabled => hapticManager.IsEnabled;

    private SettingsPopup Popup => loop.Scene.Find<SettingsPopup>();

    public void ShowPopup(Action onHide = null) => Popup?.Show(onHide);

    public void HidePopupIfShown()
    {
        if (Popup is { Shown: true } popup)
            popup.Hide();
    }

    public void SetSFX(bool isEnabled) => audioManager.SetSoundState(isEnabled);

    public void SetMusic(bool isEnabled) => audioManager.SetMusicState(isEnabled);

    public void SetHaptic(bool isEnabled)
    {
        hapticManager.SetHapticState(isEnabled);
        hapticManager.Vibrate(HapticType.Medium); // shows the player what was switched on
    }

    public void OpenPrivacyPolicy() => Open(sdkSettings.UrlPrivacyPolicy).Forget();

    private async Task Open(string page)
    {
        page = page.Replace("{0}", $"{LocalizationService.Instance.Language}");
        var address = Uri.IsWellFormedUriString(page, UriKind.Absolute) ? page : Path.Combine(AppFolders.Content, page);
        loop.Input.PageToOpen = new(address);
        if (!await loop.Input.PageToOpen.IsOpened)
            Toast.Show(LocalizationService.Get(LocalizationKey.page_not_opened, address));
    }
}
