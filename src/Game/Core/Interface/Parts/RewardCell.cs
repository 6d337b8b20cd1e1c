namespace Sproutmere;

/// <summary>A reward on a tile in the colour of its rarity: wherever something is won, sold or promised.</summary>
public sealed class RewardCell(Image tile, Image icon, Label amount) : Component
{
    public void Show(Picture picture, string text, Rarity rarity = Rarity.Rare)
    {
        tile.Picture = Art.Get($"icons/rarity/square-{$"{rarity}".ToLowerInvariant()}");
        icon.Picture = picture;
        amount.Text = text;
    }
}
