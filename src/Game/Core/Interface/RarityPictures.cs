namespace Sproutmere;

public static class RarityPictures
{
    /// <summary>The same picture in the colours of another rarity: all of them end in its name.</summary>
    public static Picture Of(this Picture picture, Rarity rarity)
    {
        var color = $"{(rarity == Rarity.Undefined ? Rarity.Common : rarity)}".ToLowerInvariant();
        return Art.Get(picture.Name[..(picture.Name.LastIndexOf('-') + 1)] + color);
    }
}
