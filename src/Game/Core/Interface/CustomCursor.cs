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

        var shape = input.PointerShape == PointerShape.Hand ? "hand" : "arrow";
        var isClicked = input.IsHeld || Loop.Time.UnscaledSeconds < _clickEnd;
        input.PointerPicture = Art.Get($"icons/pointer/{shape}{(isClicked ? "-clicked" : "")}");
    }
}
