namespace Sproutmere;

/// <summary>A reward on a tile in the colour of its rarity, wherever something is won, sold or promised.</summary>
public sealed class RewardCell : Component
{
    internal Image Tile;
    internal Image Icon;
    internal Label Amount;

    public void Show(Picture icon, string amount, Rarity rarity = Rarity.Rare)
    {
        Tile.Picture = Tile.Picture.Of(rarity);
        Icon.Picture = icon;
        Amount.Text = amount;
    }
}

partial class Ui
{
    /// <summary>A tile for a reward, to be filled with <see cref="Sproutmere.RewardCell.Show"/>.</summary>
    public static RewardCell RewardCell(float size = 144) => View<RewardCell>(cell => (cell.Tile = Image("icons/rarity/square-rare"))
        .Size(size, size * 132 / 128).With(
            cell.Icon = Image("icons/gem").Size(size * 0.74f).CentreAt(size / 2, size * 0.48f),
            cell.Amount = Label("", size * 0.25f).At(right: size * 0.06f, bottom: size * 0.04f)));
}
