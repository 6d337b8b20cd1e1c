using static Sproutmere.ShopBundleOfferUnlockRequirementType;
using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class ShopBundleOffer(ShopBundleOfferSettings settings, SoldierManager heroes, OfferServices services)
    : LimitedOffer(settings, ResourceFrom.Bundles, services)
{
    public ShopBundleOfferSettings Settings => settings;
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.Bundles, settings.product);
    public string Title => LocalizationService.Get(settings.titleKey);
    public decimal Price => Services.Store.GetPrice(settings.product);
    public string PriceText => GetPriceText(settings.product);

    /// <summary>What it would cost without the offer. Empty if nothing is saved.</summary>
    public string OldPriceText => Services.Store.GetOldPriceText(settings.product, settings.offerValue);

    /// <summary>How many the player can still buy. Null if that has no end, or isn't told.</summary>
    public string AvailabilityText => settings.showAvailabilityText && settings.purchaseLimit > 0
        ? LocalizationService.Get(available_with_number, settings.purchaseLimit - Saved.purchaseCount, settings.purchaseLimit)
        : null;

    /// <summary>Whom the player gets to know with his first cards. Null if he has all heroes of it.</summary>
    public string UnlockText => settings.rewards.Find(IsNewHero) is { type: RewardType.Cards } hero ? GetUnlockText(hero) : null;

    /// <summary>The player has to achieve something before he can buy it.</summary>
    public bool IsLocked => !IsUnlocked;

    /// <summary>What that is. Empty if there are several ways.</summary>
    public string UnlockConditionText
    {
        get
        {
            if (settings.unlockRequirementGroups.Any(group => group.requirements.Count > 0))
                return "";
            if (Find(LevelReached) is { } level)
                return LocalizationService.Get(reach_level_with_parameter, level.level, CaseStyle.UpperCase);
            if (Find(WorldTierReached) is { } world)
                return LocalizationService.Get(unlock_with_world_without_color, world.worldTier, CaseStyle.UpperCase);
            return Find(SoldierUnlocked) is { } hero
                ? LocalizationService.Get(unlock_hero_with_parameter, LocalizationService.Get(heroes.GetInfo(hero.soldierType).title))
                : "";

            ShopBundleOfferUnlockRequirement Find(ShopBundleOfferUnlockRequirementType type) =>
                settings.unlockRequirements.FirstOrDefault(requirement => requirement.type == type);
        }
    }

    protected override LimitedOfferStorage Saved => AllSaved.GetSaveData(settings.type);
    protected override string System => "Bundle";
    protected override string OfferId => $"{settings.type}";

    // Nobody pays for what he has, or meets whom he knows.
    protected override bool IsOfUse =>
        settings.rewards.Count > 0 && settings.rewards.TrueForAll(Services.Rewards.CanUse)
        && (!settings.isForNewHero || settings.rewards.Exists(IsNewHero));

    protected override bool IsUnlocked => ShopBundleOfferUnlockRequirementEvaluator.AreRequirementsMet(
        settings, Services.Chapters.EndlessLevelIndex, Services.Chapters.EndlessWorldIndex, heroes.IsUnlocked,
        type => AllSaved.GetSaveData(type).purchaseCount);

    private ShopBundleOffersSectionStorage AllSaved => Services.Storage.Data.shop.bundleOffers;

    /// <summary>As long as it is locked, its time hasn't begun, even if it was open once. Whoever has bought of it goes on where he was.</summary>
    public override void Update()
    {
        if (IsLocked && Saved.purchaseCount == 0)
            (Saved.offerStartDate, Saved.refreshCooldownUntil) = (default, default);
        base.Update();
    }

    public override void ShowPopup() => Services.Loop.Scene.Popup<ShopBundleOfferPopup>().Show(this);

    public bool IsNewHero(RewardData reward) =>
        reward is { type: RewardType.Cards, cards: { cardType: PlaceableType.Plant, soldierType: var hero } } && !heroes.IsUnlocked(hero);

    public string GetUnlockText(RewardData hero) =>
        LocalizationService.Get(get_instantly, LocalizationService.Get(heroes.GetInfo(hero.cards.soldierType).title));

    public void Buy(Func<Task> celebrate = null) => Sell(settings.product, settings.rewards, $"{settings.product}", celebrate, Title);
}
