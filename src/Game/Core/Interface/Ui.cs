namespace Sproutmere;

/// <summary>
/// The words in which all screens of the game are written. What several screens share stands here once, in the measures of
/// the art direction; a screen adds only what is its own.
/// </summary>
public abstract partial class Ui : UiParts
{
    /// <summary>Takes the room that is left in a row or column.</summary>
    public static SceneObject Space() => Area().Size(0).Grow();
}
