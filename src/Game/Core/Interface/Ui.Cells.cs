namespace Sproutmere;

partial class Ui
{
    /// <summary>A tile for a reward, filled with <see cref="RewardCell.Show"/>.</summary>
    public static RewardCell RewardCell(float size = 144)
    {
        var (tile, icon, amount) = (Image("icons/rarity/square-rare"), Image("icons/gem"), Label("", size * 0.25f));
        tile.CornerScale = size / 128;
        tile.Size(size, size * 132 / 128).With(
            icon.Size(size * 0.74f).CentreAt(size / 2, size * 0.48f),
            amount.At(right: size * 0.06f, bottom: size * 0.04f));
        return tile.Object.Add(new RewardCell(tile, icon, amount));
    }
}
