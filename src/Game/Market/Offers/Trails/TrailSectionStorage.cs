namespace TobHelper;

/// <summary>How far the player has come on a trail. Times are UTC.</summary>
public sealed class TrailSectionStorage
{
    public DateTime offerStartDate;

    /// <summary>Until then the trail rests.</summary>
    public DateTime refreshCooldownUntil;

    public int claimedCount;
    public bool grandPrizeClaimed;
    public int configVersion;
}

partial class ShopStorage
{
    public TrailSectionStorage farmTrail = new();
}
