namespace Sproutmere;

/// <summary>
/// A button that may cost something. Whoever only wanted to close a bubble, or to see the game again, pays for nothing that lies there.
/// </summary>
public class CostlyButton : BaseButton
{
    private const float SecondsOfDoubleClick = 0.4f; // from press to press

    private double _pressedAt = double.NegativeInfinity;
    private bool _isSecondClick;

    /// <summary>Whether each purchase costs more than the last. Then a double click pays once: nobody has seen the second price.</summary>
    public bool IsPriceRising { get; init; }

    protected override void OnPressed()
    {
        if (Loop.Pointer.IsAnswered)
            return; // nor does it give way

        _isSecondClick = IsPriceRising && Loop.Time.UnscaledSeconds < _pressedAt + SecondsOfDoubleClick;
        if (!_isSecondClick)
            _pressedAt = Loop.Time.UnscaledSeconds;
        base.OnPressed();
    }

    protected override void OnClicked()
    {
        if (!Loop.Pointer.IsAnswered && !_isSecondClick)
            base.OnClicked();
    }
}
