namespace Sproutmere;

/// <summary>Shows the amounts of damage and healing above fighters, if the player has switched this on.</summary>
public sealed class FloatingTextController : Component, ISceneService
{
    private const string DamageFormat = "{0:0}";
    private const string HealFormat = "+{0:0}";
    private const string CritDamageFormat = "{0:0}!";
    private const float Margin = 50; // half of a number, in units of the screen

    private readonly FloatingTextSettings _settings = FloatingTextSettings.Read();
    private readonly TextStyle _heroDamage;
    private readonly TextStyle _enemyDamage;
    private readonly TextStyle _criticalDamage;
    private readonly TextStyle _heal;
    private readonly TextStyle _word;
    private FloatingText[] _texts;
    private CircularList<FloatingText> _circularList;
    private IStorage _storage;

    public FloatingTextController()
    {
        _heroDamage = Style(_settings.HeroDamageColor);
        _enemyDamage = Style(_settings.EnemyDamageColor);
        _heal = Style(_settings.HealColor);
        _word = Style(_settings.WordColor);
        _criticalDamage = TextStyle.Label with
        {
            Size = _settings.CriticalSize,
            Fill = TextFill.Vertical(_settings.CriticalDamageTop, _settings.CriticalDamageBottom),
        };

        TextStyle Style(Color color) => TextStyle.Label with { Size = _settings.Size, Fill = color };
    }

    public bool IsDamageTextEnabled
    {
        get => _storage.Data.damageText.isDamageTextEnabled;
        private set => _storage.Data.damageText.isDamageTextEnabled = value;
    }

    public static SceneObject Template()
    {
        var controller = new FloatingTextController();
        controller._texts = [.. Enumerable.Range(0, controller._settings.Count).Select(_ => new FloatingText(controller._settings))];
        controller._circularList = new(controller._texts);
        var thing = new SceneObject("Numbers");
        thing.Add(controller);
        foreach (var text in controller._texts)
            thing.Add(text.Object);
        return thing;
    }

    public void Construct(IStorage storage) => _storage = storage;

    public void SetDamageTextState(bool isEnabled)
    {
        IsDamageTextEnabled = isEnabled;
        _storage.SaveSoon();
    }

    /// <summary>For damage to the player's heroes, plants and farms.</summary>
    public void ShowDefaultDamageText(Vector2 position, float value) => Show(position, value, DamageFormat, _heroDamage);

    /// <summary>For damage to enemies, and to the opponent of a league match.</summary>
    public void ShowEnemyDamageText(Vector2 position, float value) => Show(position, value, DamageFormat, _enemyDamage);

    public void ShowCriticalDamageText(Vector2 position, float value) => Show(position, value, CritDamageFormat, _criticalDamage);

    public void ShowHealText(Vector2 position, float value) => Show(position, value, DamageFormat, _heal);

    /// <summary>Shows a number in a style of the caller's own, even if damage numbers are off.</summary>
    public void ShowNumber(Vector2 position, float value, TextStyle style) => ShowText(position, value, DamageFormat, style);

    /// <summary>Says something about a place on the field, even if damage numbers are off. The same word moves there if it is still near.</summary>
    /// <param name="color">Null for the usual one.</param>
    public void ShowWord(Vector2 position, LocalizationKey word, Color? color = null)
    {
        var words = LocalizationService.Get(word);
        var text = Array.Find(_texts, text => text.Repeats(position, words)) ?? _circularList.Next();
        text.Show(
            position, words, color is { } fill ? _word with { Fill = fill } : _word, waitSeconds: _settings.SecondsPerWord);
        text.StayOnScreen();
    }

    private void Show(Vector2 position, float value, string format, TextStyle style)
    {
        if (IsDamageTextEnabled)
            ShowText(position, value, format, style);
    }

    private void ShowText(Vector2 position, float value, string format, TextStyle style) => _circularList.Next()
        .Show(FindRoom(position), value > 0 ? string.Format(format, value) : string.Format(HealFormat, -value), style,
            style == _criticalDamage ? _settings.CriticalTilt : 0);

    // All rise at the same pace, so those that begin apart stay apart.
    private Vector2 FindRoom(Vector2 position)
    {
        var (best, most) = (position, -1f);
        for (var i = 0; i <= 2 * _settings.MostAside; i++)
        {
            var place = position + new Vector2(_settings.Room.X * ((i + 1) / 2) * (i % 2 == 0 ? -1 : 1), 0);
            if (i > 0 && Loop.Display.ToScreen(place).X is < Margin or > Screen.Width - Margin)
                continue; // half of it would be cut off

            var room = MeasureRoom(place);
            if (room >= _settings.Room.Y)
                return place;
            if (room > most)
                (best, most) = (place, room);
        }

        return best;
    }

    // How much higher or lower the next number over this place is.
    private float MeasureRoom(Vector2 place)
    {
        const float rounding = 0.01f;
        var room = float.MaxValue;
        foreach (var text in _texts)
        {
            var way = Vector2.Abs(text.Transform.Point - place);
            if (text.Object.Active && way.X < _settings.Room.X - rounding)
                room = MathF.Min(room, way.Y);
        }

        return room;
    }
}
