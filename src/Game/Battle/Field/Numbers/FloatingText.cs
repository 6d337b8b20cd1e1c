namespace Sproutmere;

/// <summary>A number or a word that pops up over a fighter or a farm, rises and fades.</summary>
public sealed class FloatingText : Component
{
    public const int Layer = 5; // above all fighters

    private readonly SceneObject _text = new("Text");
    private readonly Label _label;
    private readonly FloatingTextSettings _settings;

    private Vector2 _startPos;
    private float _age;
    private float _fadeStart;

    public FloatingText(FloatingTextSettings settings)
    {
        _settings = settings;
        _label = Ui.Label("", TextStyle.Label);
        _text.Transform.LocalScale = new(1 / BoardShape.ArtUnits);
        _text.Add(_label.Object);

        var thing = new SceneObject("Number") { Active = false };
        thing.Add(new Canvas { InWorld = true, Layer = Layer });
        thing.Add(_text);
        thing.Add(this);
    }

    /// <summary>Shows a text. Replaces the previous one if it is still there.</summary>
    /// <param name="waitSeconds">Longer than a number needs to be read.</param>
    public void Show(Vector2 position, string text, TextStyle style, float tilt = 0, float waitSeconds = 0)
    {
        _fadeStart = _settings.FadeDelay + waitSeconds;
        _label.Style = style;
        _label.Text = text;
        _text.Transform.LocalRotation = tilt;
        (_startPos, _age) = (position, 0);
        Object.Active = true;
        Move();
    }

    /// <summary>Whether the same text would lie over this one if it appeared at a place.</summary>
    public bool Repeats(Vector2 position, string text)
    {
        var way = Vector2.Abs(position - _startPos);
        return Object.Active && _label.Text == text
            && way.X < _label.Measure(float.MaxValue).X / BoardShape.ArtUnits && way.Y < _settings.Room.Y;
    }

    /// <summary>Moves a text that would be cut off at the side.</summary>
    public void StayOnScreen()
    {
        const float margin = 24;
        var place = Loop.Display.ToScreen(_startPos);
        var end = _startPos + new Vector2(_label.Measure(float.MaxValue).X / 2 / BoardShape.ArtUnits, 0);
        var room = MathF.Min(Loop.Display.ToScreen(end).X - place.X + margin, Screen.Width / 2);
        _startPos = Loop.Display.ToWorld(place with { X = Math.Clamp(place.X, room, Screen.Width - room) });
        Move();
    }

    protected override void OnUpdate()
    {
        _age += Loop.Time.Delta;
        Move();
        if (_age > _fadeStart + _settings.FadeDuration)
            Object.Active = false;
    }

    private void Move()
    {
        var way = _age < _settings.MoveDuration ? _age / _settings.MoveDuration : 1;
        Transform.Point = _startPos + new Vector2(0, _settings.TargetRise * way);

        // It starts larger than it is, and then shrinks to its size.
        var growth = _age < _settings.PopSeconds
            ? _settings.PopScale * _age / _settings.PopSeconds
            : MathF.Max(1, _settings.PopScale - (_settings.PopScale - 1) * (_age / _settings.PopSeconds - 1));
        Transform.LocalScale = new(growth);
        _label.Alpha = 1 - Math.Clamp((_age - _fadeStart) / MathF.Max(_settings.FadeDuration, 0.0001f), 0, 1);
    }
}

public sealed record FloatingTextSettings
{
    /// <summary>The most numbers at once. The next one replaces the oldest.</summary>
    public int Count { get; init; } = 40;

    public float MoveDuration { get; init; } = 0.7f; // seconds
    public float TargetRise { get; init; } = 1; // world units

    /// <summary>A number that comes while another is still so near appears beside it. World units, as broad and high as most numbers.</summary>
    public Vector2 Room { get; init; } = new(1.25f, 0.6f);

    /// <summary>How far from its fighter a number may appear, in numbers.</summary>
    [AtLeast(0)] public int MostAside { get; init; } = 2;

    public float FadeDelay { get; init; } = 0.35f;
    public float FadeDuration { get; init; } = 0.35f;
    public float SecondsPerWord { get; init; } = 1.4f; // longer than a number
    [AtLeast(0.01)] public float PopSeconds { get; init; } = 0.08f;
    public float PopScale { get; init; } = 1.25f;

    public float Size { get; init; } = 44;
    public float CriticalSize { get; init; } = 76;
    public float CriticalTilt { get; init; } = 6; // degrees

    public Color HeroDamageColor { get; init; } = Color.Parse("#FFB3A1");
    public Color EnemyDamageColor { get; init; } = Color.White;
    public Color CriticalDamageTop { get; init; } = Color.Parse("#FFF07A");
    public Color CriticalDamageBottom { get; init; } = Color.Parse("#FF8A1F");
    public Color HealColor { get; init; } = Color.Parse("#B8F25C");
    public Color WordColor { get; init; } = Color.Parse("#FFE9A3");

    public static FloatingTextSettings Read() => Settings.Read<FloatingTextSettings>("damage-numbers");
}
