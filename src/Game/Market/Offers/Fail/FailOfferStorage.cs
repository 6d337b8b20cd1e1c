namespace TobHelper;

public sealed class FailOfferStorage
{
    public List<FailOfferSave> saves = [];

    public FailOfferSave GetSave(FailOfferType type)
    {
        if (saves.Find(save => save.type == type) is { } known)
            return known;

        saves.Add(new() { type = type });
        return saves[^1];
    }
}

public sealed class FailOfferSave
{
    public FailOfferType type;

    /// <summary>The local day of the last purchase.</summary>
    public DateOnly lastPurchasedAt;
}

partial class ShopStorage
{
    public FailOfferStorage failOffers = new();
}
