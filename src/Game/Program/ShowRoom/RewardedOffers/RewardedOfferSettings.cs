namespace Sproutmere;

public enum RewardedOfferTypes
{
    None = 0,
    DoubleGun = 1,
    DoubleShoot = 2,
    DoubleIncome = 3,
    DoublePower = 4,
}

/// <summary>When something doubled is offered for an ad, and what.</summary>
public sealed record RewardedOfferSettings
{
    public int PopupOfferStartLevel { get; init; } = 2;
    public int PopupOfferFrequency { get; init; } = 1; // levels
    public int ButtonMainMenuStartLevel { get; init; } = 5;
    public int ButtonInGameStartLevel { get; init; } = 2;
    public int ButtonInGameChangeFrequency { get; init; } = 10; // levels

    public IReadOnlyList<RewardedOfferTypeSettings> PopupOffers { get; init; } = [];
    public IReadOnlyList<RewardedOfferTypeSettings> MainMenuOffers { get; init; } = [];
    public IReadOnlyList<RewardedOfferTypeSettings> InGameOffers { get; init; } = [];
}

/// <summary>How an offer looks on its button and in the popup.</summary>
/// <param name="Background">Behind the icon of the button.</param>
public sealed record RewardedOfferTypeSettings(
    RewardedOfferTypes Type, string Name, string Title, string Description, string Icon, string Background)
{
    /// <summary>Examples. They give nothing yet: whoever uses them listens to <see cref="RewardedOfferPanelClickedSignal"/>.</summary>
    public static RewardedOfferTypeSettings[] All { get; } =
    [
        new(RewardedOfferTypes.DoubleGun, "Two weapons", "Double arms", "Every hero takes one in each hand.", "icons/sword", "ui/inset-blue"),
        new(RewardedOfferTypes.DoubleShoot, "Two shots", "Double shots", "Where one seed flew, fly two.", "icons/attack/ranged", "ui/inset-purple"),
        new(RewardedOfferTypes.DoubleIncome, "Two harvests", "Double coins", "The next wave pays twice.", "icons/coin-heap", "ui/inset-gold"),
        new(RewardedOfferTypes.DoublePower, "Two hearts", "Double power", "Heroes hit harder and fall later.", "icons/heart", "ui/inset-green"),
    ];
}
