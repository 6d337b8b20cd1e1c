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
