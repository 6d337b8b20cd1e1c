namespace Sproutmere;

/// <summary>Helps to write trees of objects in the world as briefly as <see cref="Ui"/> does for screens.</summary>
internal static class BoardParts
{
    /// <summary>Sets the place of a part in its parent, and its scale. A part without an object gets one of its own.</summary>
    public static T Put<T>(this T part, float x = 0, float y = 0, float scale = 1) where T : Component
    {
        var thing = part.Object ?? new SceneObject(part.GetType().Name).Add(part).Object;
        thing.Transform.LocalPoint = new(x, y);
        thing.Transform.LocalScale = new(scale);
        return part;
    }
}
