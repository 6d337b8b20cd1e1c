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

/// <summary>A reward on the panels at the end of a battle.</summary>
public sealed class FinishReward(FinishRewardType type, Image icon, Label amountText) : Component
{
    public FinishRewardType Type => type;

    public Label Amount => amountText;

    /// <summary>Without a picture, the current one stays.</summary>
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
    /// <summary>A tile for a possible reward of a battle. It takes up no room until there is one.</summary>
    public static FinishReward FinishReward(FinishRewardType type, Rarity tile)
    {
        var cell = RewardCell(180);
        cell.Tile.Picture = cell.Tile.Picture.Of(tile);
        return cell.Object.Add(new FinishReward(type, cell.Icon, cell.Amount)).Hidden();
    }

    /// <summary>The same as a pill, where there is little room.</summary>
    public static FinishReward SmallFinishReward(FinishRewardType type)
    {
        var pill = Pill("icons/energy", Label(""), 58);
        return pill.Object.Add(new FinishReward(type, SignOf(pill), pill)).Hidden();
    }
}
