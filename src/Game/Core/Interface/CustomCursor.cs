namespace Sproutmere;

/// <summary>The pointer in the style of the game: an arrow, a hand over what can be pressed, and for a moment the click.</summary>
public sealed class CustomCursor : Component
{
    private const float ClickSeconds = 0.2f;

    private double _clickEnd;

    // Last, when everything has said which shape it wants.
    protected override void OnLateUpdate()
    {
        var input = Loop.Input;
        if (input.IsPressed)
            _clickEnd = Loop.Time.UnscaledSeconds + ClickSeconds;

        var isClicked = input.IsHeld || Loop.Time.UnscaledSeconds < _clickEnd;
        input.PointerPicture = Art.Get(input.PointerShape == PointerShape.Hand
            ? isClicked ? "icons/pointer/hand-clicked" : "icons/pointer/hand"
            : isClicked ? "icons/pointer/arrow-clicked" : "icons/pointer/arrow");
    }
}
