namespace Sproutmere;

/// <summary>Writes trees of things in the world as short as <see cref="Ui"/> does for screens.</summary>
internal static class BoardParts
{
    /// <summary>Says where a part stands under its parent and how large it is. One without an object gets its own.</summary>
    public static T Put<T>(this T part, float x = 0, float y = 0, float scale = 1) where T : Component
    {
        var thing = part.Object ?? new SceneObject(part.GetType().Name).Add(part).Object;
        thing.Transform.LocalPoint = new(x, y);
        thing.Transform.LocalScale = new(scale);
        return part;
    }
}
