using System.Text.Json;

namespace Sproutmere;

/// <summary>The names of pictures of fighters and sprinklers.</summary>
public static class FigureNames
{
    /// <summary>Of content/art/rig: "farmer-truck".</summary>
    public static string Figure(this SoldierType type) => JsonNamingPolicy.KebabCaseLower.ConvertName($"{type}");

    /// <summary>Of content/art/board, for its parts "-head", "-pipe" and so on: "sprinkler-basic".</summary>
    public static string Picture(this SprinklerType type) => $"sprinkler-{type}".ToLowerInvariant();
}
