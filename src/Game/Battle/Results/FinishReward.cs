namespace Sproutmere;

public enum FinishRewardType
{
    Undefined,
    Energy,
    Pack,
    SeedToken,
    SeedTools,
    Crown,
}

/// <summary>What a battle has brought, on the panels that end it.</summary>
public sealed class FinishReward(FinishRewardType type, Image icon, Label amountText) : Component
{
    public FinishRewardType Type => type;

    /// <summary>Without a picture, the present one stays.</summary>
    public void Setup(Picture picture, string amount)
    {
        icon.Picture = picture ?? icon.Picture;
        amountText.Text = amount;
        Object.Active = true;
    }

    public void ResetModel()
    {
        icon.Picture = null;
        amountText.Text = "";
        Object.Active = false;
    }
}

partial class Ui
{
    /// <summary>A tile for something that a battle may have brought; it takes no room until it has.</summary>
    public static FinishReward FinishReward(FinishRewardType type, Rarity tile)
    {
        var cell = RewardCell(198);
        cell.Tile.Picture = cell.Tile.Picture.Of(tile);
        return cell.Object.Add(new FinishReward(type, cell.Icon, cell.Amount)).Hidden();
    }
}
