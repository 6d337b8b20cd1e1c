namespace TobHelper;

/// <summary>
/// A label that shows a text of the game in the player's language. What is set shows with <see cref="SetText"/>:
/// <c>label.SetKey(LocalizationKey.wave_with_number).SetValues(3, 12).SetText()</c>.
/// </summary>
public sealed class LocalizedRichText : Label
{
    private LocalizationKey _key;
    private LocalizationOptions _options;
    private object[] _values = [];

    public LocalizedRichText SetKey(LocalizationKey key)
    {
        _key = key;
        return this;
    }

    public LocalizedRichText SetOptions(LocalizationOptions options)
    {
        _options = options;
        return this;
    }

    public LocalizedRichText SetValue(object value) => SetValues(value);

    public LocalizedRichText SetValues(params object[] values)
    {
        _values = values;
        return this;
    }

    public void SetText() =>
        Text = _values.Length == 0 ? LocalizationService.Get(_key, _options) : LocalizationService.Get(_key, _values, _options);

    protected override void OnCreated()
    {
        SetText();
        LocalizationService.Instance.OnLanguageChanged += SetText;
    }

    protected override void OnDestroyed() => LocalizationService.Instance.OnLanguageChanged -= SetText;
}
