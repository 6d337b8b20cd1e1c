namespace Sproutmere;

/// <summary>
/// A button that may cost something. Who only wanted to close a bubble, or to see the game again, pays for nothing that lies there.
/// </summary>
public class CostlyButton : BaseButton
{
    private const float SecondsOfDoubleClick = 0.4f; // from press to press

    private double _pressedAt = double.NegativeInfinity;
    private bool _isSecondClick;

    /// <summary>Whether each purchase costs more than the last. Then a double click pays once: nobody has seen the second price.</summary>
    public bool IsPriceRising { get; init; }

    /// <summary>Whether it also hears the click that brings the window to the front: whoever hits "Play" wants to play.</summary>
    public bool HearsFirstClick { get; init; }

    private bool IsMeant => !Loop.Pointer.IsAnswered || HearsFirstClick && Loop.Pointer.IsFirstPress;

    protected override void OnPressed()
    {
        if (!IsMeant)
            return; // nor does it give way

        _isSecondClick = IsPriceRising && Loop.Time.UnscaledSeconds < _pressedAt + SecondsOfDoubleClick;
        if (!_isSecondClick)
            _pressedAt = Loop.Time.UnscaledSeconds;
        base.OnPressed();
    }

    protected override void OnClicked()
    {
        if (IsMeant && !_isSecondClick)
            base.OnClicked();
    }
}
