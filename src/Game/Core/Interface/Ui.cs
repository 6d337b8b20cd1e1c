namespace Sproutmere;

/// <summary>
/// The building blocks of all screens. What several screens share is defined here once, in the sizes of the art direction;
/// a screen adds only what is its own.
/// </summary>
public abstract partial class Ui : UiParts
{
    /// <summary>Takes the room that is left in a row or column.</summary>
    public static SceneObject Space() => Area().Size(0).Grow();
}
