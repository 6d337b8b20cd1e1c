namespace TobHelper;

partial class Data
{
    public LocalizationStorage localization = new();
}

public sealed class LocalizationStorage
{
    public bool isDeviceLanguageSet;
    public LocalizationLanguage language;
}
