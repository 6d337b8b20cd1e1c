namespace Sproutmere.LuckyDefense;

/// <summary>A number of the battle beside its sign. Each change rises from it, and it blinks when the player wants more than there is.</summary>
public sealed class BattleCounter : Component
{
    private const float CountSeconds = 0.6f;
    private const float BlinkSeconds = 0.4f;
    private const int Changes = 3; // side by side
    private const float ChangeWidth = 92;

    private static readonly Color Plus = Color.Parse("#B8F25C");
    private static readonly Color Minus = Color.Parse("#FF9C86");
    private static readonly Color Lacking = Color.Parse("#FF3B30");

    private readonly Func<float, string> _format;
    private readonly Label _text;
    private readonly Image _icon;
    private readonly FadeText[] _changes;
    private readonly bool _isFewerBetter;
    private float _shown;
    private float _value;
    private Tween _blink;

    private BattleCounter(Label text, Image icon, FadeText[] changes, Func<float, string> format, bool isFewerBetter) =>
        (_text, _icon, _changes, _format, _isFewerBetter) = (text, icon, changes, format, isFewerBetter);

    /// <param name="format">Writes the number.</param>
    /// <param name="isFewerBetter">Whether the player is glad of a smaller number.</param>
    /// <param name="ground">The picture behind it, or null.</param>
    /// <param name="risesFrom">Where changes appear, from the upper edge.</param>
    public static BattleCounter Template(
        string icon, float width, Func<float, string> format, bool isFewerBetter = false, string ground = "ui/pill", float risesFrom = -14)
    {
        var (text, sign) = (Ui.Label("", 40), Ui.Image(icon));
        FadeText[] changes = [.. Enumerable.Range(0, Changes).Select(index =>
            Ui.FadeText(new FadeText { Style = TextStyle.Label with { Size = 46 }, Duration = 0.9f }).CentreAt(30 + index * ChangeWidth, risesFrom))];
        (ground == null ? text : text.On(ground)).Padding = new(70, 0, 24, 0);
        return text.Size(width, 60)
            .With(sign.Size(72).At(left: -8)).With([.. changes.Select(change => change.Object)]).Object
            .Add(new BattleCounter(text, sign, changes, format, isFewerBetter));
    }

    /// <summary>Counts on while the game waits, because lessons give money then.</summary>
    /// <param name="isImmediate">The battle begins with it.</param>
    public void Show(float value, bool isImmediate = false)
    {
        if (isImmediate)
        {
            this.KillTweens();
            (_shown, _value) = (value, value);
            _text.Text = _format(value);
            return;
        }

        if (value == _value)
            return;

        Rise(value - _value);
        _value = value;
        this.KillTweens();
        this.Animate(_shown, value, CountSeconds, Write).Ease(Ease.OutCubic).Unscaled();
        _icon.Transform.KillTweens(complete: true);
        _icon.Transform.PunchScale(0.3f, 0.3f, vibrato: 2).Unscaled();
    }

    /// <summary>Draws attention to what is lacking.</summary>
    public void Blink()
    {
        if (_blink is { IsRunning: true })
            return;

        _text.Look = _text.Look with { Tint = Color.White };
        _blink = _text.TintTo(Lacking, BlinkSeconds).Ease(Ease.InOutSine).Loops(2, LoopType.Yoyo).Unscaled();
    }

    private void Write(float value) => _text.Text = _format(_shown = value);

    private void Rise(float change)
    {
        var text = _changes.MinBy(text => text.Object.Active ? text.Alpha : 0); // a free one, or the faintest
        text.Style = text.Style with { Fill = change > 0 != _isFewerBetter ? Plus : Minus };
        text.Play($"{(change > 0 ? "+" : "-")}{GameUtilities.ChangeMoneyFormat(MathF.Abs(change))}");
    }
}
