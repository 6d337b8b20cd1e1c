namespace Sproutmere;

public static class RarityPictures
{
    /// <summary>The same picture in the colour of another rarity, whose name is the last part of the picture's.</summary>
    public static Picture Of(this Picture picture, Rarity rarity)
    {
        var color = $"{(rarity == Rarity.Undefined ? Rarity.Common : rarity)}".ToLowerInvariant();
        return Art.Get(picture.Name[..(picture.Name.LastIndexOf('-') + 1)] + color);
    }
}
