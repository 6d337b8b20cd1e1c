namespace Sproutmere.Farm;

/// <summary>Where everything stands on the farm, from the upper left corner of the screen: "farm" in content/art/board/grow.json.</summary>
public sealed record FarmMap
{
    /// <summary>The middle of each bed. Those behind come first.</summary>
    public IReadOnlyList<Place> Beds { get; init; } = [];

    /// <summary>What stands around them.</summary>
    public IReadOnlyList<Prop> Props { get; init; } = [];

    public static FarmMap Read() => Settings.ReadArt<FarmMap>("board/grow.json", "farm");

    public SceneObject[] DrawProps() =>
    [
        .. from prop in Props
           select Ui.Area(new Sprite { Picture = Art.Get($"board/{prop.Picture}") }.Put(scale: prop.Scale)).Size(0).CentreAt(prop.X, prop.Y),
    ];
}
