namespace TobHelper;

/// <summary>How far the player has come on a trail.</summary>
public class TrailSectionStorage : OfferTimes
{
    public int claimedCount;
    public bool grandPrizeClaimed;
    public int configVersion;
}

partial class ShopStorage
{
    public TrailSectionStorage farmTrail = new();
    public TrailSectionStorage pinballTrail = new();
}
