using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;
using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>How rewards are named and shown, wherever they are won, sold or promised.</summary>
partial class RewardManager
{
    private const int MinutesPerDay = 24 * 60;
    private const int MinutesToCountInDays = 2 * MinutesPerDay;

    public string GetTitle(RewardData reward) => reward.type switch
    {
        RewardType.Cards when reward.cards.cardType == PlaceableType.Sprinkler => Words(sprinklers.GetInfo(reward.cards.sprinklerType).title),
        RewardType.Cards => LocalizationService.Get(hero_cards_with_parameter, Words(soldiers.GetInfo(reward.cards.soldierType).title)),
        RewardType.CardPack when reward.cardPack.placeableType == PlaceableType.Sprinkler =>
            LocalizationService.Get(LocalizedRarity.GetLocalizedCards(PlaceableType.Sprinkler, reward.cardPack.rarity)),
        RewardType.CardPack => LocalizationService.Get(
            hero_cards_with_parameter, Words(LocalizedRarity.GetLocalizedRarity(reward.cardPack.rarity))),
        RewardType.SkinVariant => Words(GetSkin(reward).title),
        RewardType.Chest => Words(LocalizedRarity.GetLocalizedPackRarity(reward.chest.GetRarity())),
        RewardType.RuneChest => Words(reward.runeChest.chest.titleKey),
        RewardType.Rune => Words(ItemData.GetTitle(reward.rune.itemId)),
        _ => Words(TitleKeyOf(reward)),
    };

    public Picture GetIcon(RewardData reward) => reward.useCustomIcon ? reward.customIcon : reward.type switch
    {
        RewardType.Currency => currencySettings.Get(reward.currency.currency.type).Icon,
        RewardType.NoAds => Art.Get("icons/no-ads"),
        RewardType.InfiniteSkipIts => Art.Get("icons/skip-it-unlimited"),
        RewardType.Chest => Art.Get($"icons/pack/{reward.chest.GetRarity()}".ToLowerInvariant()),
        RewardType.CardPack when reward.cardPack.placeableType == PlaceableType.Sprinkler => Art.Get("board/sprinkler-basic"),
        RewardType.CardPack => Art.Get("icons/card/pack-common").Of(reward.cardPack.rarity),
        RewardType.Cards when reward.cards.cardType == PlaceableType.Sprinkler => Art.Get($"board/{reward.cards.sprinklerType.Picture()}"),
        RewardType.Cards => Art.Get("icons/card/pack-common").Of(GetRewardRarity(reward)),
        RewardType.UniversalCards => Art.Get("icons/card/universal-common").Of(reward.universalCards.rarity),
        RewardType.SpeedUp => Art.Get("icons/speed-up"),
        RewardType.Energy => Art.Get("icons/energy"
            + (reward.energy.type == EnergyType.GameMode ? "-mode" : "")
            + (reward.energy.statType == EnergyStatType.Capacity ? "-capacity" : "")),
        RewardType.SkinVariant => Art.Get("icons/skin"),
        RewardType.Artifact => reward.artifact.definition.icon,
        RewardType.Dice => Art.Get(reward.dice.type == DiceType.Golden ? "icons/dice-golden" : "icons/dice"),
        RewardType.Rune => ItemData.GetIcon(reward.rune.itemId),
        RewardType.RunePack => Art.Get("icons/rune-pack"),
        RewardType.RuneChest => reward.runeChest.chest.icon,
        RewardType.Pinball => Art.Get(reward.pinball.type switch
        {
            PinballRewardType.Tool => "icons/tool",
            PinballRewardType.Seed => "icons/seed-token",
            _ => "icons/pinball/" + $"{reward.pinball.type}".ToLowerInvariant(),
        }),
        _ => Art.Get("icons/gift"),
    };

    /// <summary>The rarity of the reward. Those without one are common.</summary>
    public Rarity GetRewardRarity(RewardData reward) => reward.type switch
    {
        RewardType.Chest => reward.chest.GetRarity(),
        RewardType.CardPack => reward.cardPack.rarity,
        RewardType.Cards => reward.cards.cardType == PlaceableType.Sprinkler
            ? sprinklers.GetInfo(reward.cards.sprinklerType).rarity
            : soldiers.GetInfo(reward.cards.soldierType).rarity,
        RewardType.UniversalCards => reward.universalCards.rarity,
        RewardType.SkinVariant => soldiers.GetInfo(reward.skinVariant.soldierType).rarity,
        RewardType.Artifact => reward.artifact.definition.rarity,
        RewardType.Dice => reward.dice.type == DiceType.Golden ? Rarity.Legendary : Rarity.Common,
        RewardType.Rune => reward.rune.rarity,
        RewardType.RunePack => reward.runePack.rarity,
        RewardType.RuneChest => reward.runeChest.chest.rarity,
        _ => Rarity.Undefined,
    };

    /// <summary>"x50", or nothing for rewards that exist only once.</summary>
    public static string GetAmountText(RewardData reward) => reward.type switch
    {
        RewardType.NoAds or RewardType.InfiniteSkipIts or RewardType.SkinVariant or RewardType.Artifact => "",
        RewardType.SpeedUp => GetDurationText(reward.GetDuration()),
        _ when reward.AmountRange is { } range => $"x{range.Least}-{range.Most}",
        _ when reward.GetAmount() is > 0 and var amount => $"x{GameUtilities.ChangeMoneyFormat(amount)}",
        _ => "",
    };

    /// <summary>For large places, where some currencies have a picture of a heap.</summary>
    public Picture GetLargeIcon(RewardData reward) => reward.type == RewardType.Currency && !reward.useCustomIcon && reward.GetAmount() > 1
        ? currencySettings.Get(reward.currency.currency.type).multipleIcon
        : GetIcon(reward);

    /// <summary>
    /// Puts a reward on a tile: in the colour of its rarity or, for currencies and such, in one that suits its picture. A tap says what it is.
    /// </summary>
    public void Show(RewardCell cell, RewardData reward)
    {
        Explain(cell.Object, reward, cell.Amount);
        cell.Show(
            GetLargeIcon(reward),
            GetAmountText(reward),
            GetRewardRarity(reward) is not Rarity.Undefined and var rarity ? rarity : currencySettings.Get(reward.currency.currency.type)?.rarity ?? Rarity.Rare);
        if (reward is { type: RewardType.Cards, cards.cardType: PlaceableType.Plant, useCustomIcon: false })
            cell.ShowHero(skins.GetInfo(reward.cards.soldierType).path);
        else if (reward is { type: RewardType.SkinVariant, useCustomIcon: false })
            cell.ShowHero(GetSkin(reward).path, sign: GetIcon(reward));
    }

    /// <summary>Lets a tap on something say which reward it shows, how much of it, and what that is good for.</summary>
    /// <param name="amount">Where the amount stands, if it may grow.</param>
    public void Explain(SceneObject thing, RewardData reward, Label amount = null) =>
        (thing.Get<NameTag>() ?? thing.Add(new NameTag())).Words = () =>
            ($"{GetTitle(reward)} {amount?.Text ?? GetAmountText(reward)}".TrimEnd(), GetUse(reward));

    /// <summary>
    /// What looks the same counts together, also where it has to be given one by one: packs of later worlds look like those of the first.
    /// </summary>
    public static List<RewardData> MergeAlike(IEnumerable<RewardData> rewards) =>
    [
        .. rewards.GroupBy(reward => reward.type switch
        {
            RewardType.Chest => reward.chest.GetRarity(),
            RewardType.Energy => reward.energy with { amount = 0 },
            _ => new object(),
        }).Select(alike => alike.Aggregate((sum, next) => sum.ChangeAmount(amount => amount + next.ExactAmount))),
    ];

    /// <summary>Fills a row or grid with tiles of these rewards, in place of what was there.</summary>
    public List<RewardCell> Show(Layout place, IReadOnlyList<RewardData> rewards, float cellSize)
    {
        place.Object.DestroyChildren();
        List<RewardCell> cells = [.. rewards.Select(_ => Ui.RewardCell(cellSize))];
        foreach (var (cell, reward) in cells.Zip(rewards))
        {
            place.With(cell);
            Show(cell, reward);
        }

        return cells;
    }

    private VariantInfo GetSkin(RewardData reward) =>
        skins.GetVariants(reward.skinVariant.soldierType)[reward.skinVariant.variantIndex];

    private static string GetDurationText(int minutes) => minutes switch
    {
        < 0 => LocalizationService.Get(duration_infinite, CaseStyle.UpperCase),
        >= MinutesToCountInDays when minutes % MinutesPerDay == 0 => LocalizationService.Get(duration_d, minutes / MinutesPerDay),
        _ when minutes % 60 == 0 => LocalizationService.Get(duration_h, minutes / 60),
        _ => LocalizationService.Get(timer_hm, minutes / 60, minutes % 60),
    };

    private static string GetUse(RewardData reward) => reward.type switch
    {
        RewardType.Currency => CurrencySettings.Of(reward.currency.currency.type).Use,
        RewardType.Energy => LocalizationService.Get(reward.energy.type.Info),
        _ => "",
    };

    private static LocalizationKey TitleKeyOf(RewardData reward) => reward.type switch
    {
        RewardType.Currency => CurrencyManager.GetLocalizationKey(reward.currency.currency.type),
        RewardType.NoAds => no_ads,
        RewardType.InfiniteSkipIts => infinite_skip_its,
        RewardType.UniversalCards => wild_card,
        RewardType.SpeedUp => speed_up,
        RewardType.Energy => reward.energy.type.Title,
        RewardType.Artifact => reward.artifact.definition.titleKey,
        RewardType.Dice => reward.dice.type == DiceType.Golden ? golden_dice : dice,
        RewardType.Pinball => reward.pinball.type switch
        {
            PinballRewardType.Wheat => wheat,
            PinballRewardType.Egg => egg,
            PinballRewardType.Ball => ball,
            PinballRewardType.Sickle => sickle,
            PinballRewardType.Tool => currency_tool,
            PinballRewardType.Seed => currency_seed_token,
            _ => gift,
        },
        _ => gift,
    };

    private static string Words(LocalizationKey key) => LocalizationService.Get(key, CaseStyle.TitleCase);
}
