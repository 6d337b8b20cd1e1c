using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Marks a record that artists write as the list of its values: [540, 346, 0.8].</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ListFormAttribute : Attribute;

/// <summary>Where something stands, and how large.</summary>
[ListForm]
public record Place(float X, float Y, [Between(0.1, 4)] float Scale)
{
    public Vector2 Point => new(X, Y);
}

/// <summary>A picture in its place: ["prop-tree", 540, 346, 0.8].</summary>
[ListForm]
public sealed record Prop([PictureName("board/{0}")] string Picture, float X, float Y, [Between(0.1, 4)] float Scale) : Place(X, Y, Scale);
