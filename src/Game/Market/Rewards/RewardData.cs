namespace TobHelper;

/// <summary>Anything the player can be given. Only the field that belongs to <see cref="type"/> counts.</summary>
public partial record struct RewardData
{
    public RewardType type;
    public RewardCurrency currency;
    public RewardChest chest;
    public RewardCardPack cardPack;
    public CardRewardData cards;
    public UniversalCardRewardData universalCards;
    public SpeedUpRewardData speedUp;
    public EnergyRewardData energy;
    public SkinVariantRewardData skinVariant;
    public RewardArtifactData artifact;
    public RewardDiceData dice;
    public RewardPinballData pinball;
    public RuneRewardData rune;
    public RewardRunePack runePack;
    public RewardRuneChest runeChest;

    /// <summary>Shows <see cref="customIcon"/> in place of its usual picture.</summary>
    public bool useCustomIcon;
    public Picture customIcon;

    public static RewardData Of(CurrencyType currency, float amount) => new()
    {
        type = RewardType.Currency,
        currency = new(new(currency, amount)),
    };

    public static RewardData Of(SoldierType hero, int cards) => new()
    {
        type = RewardType.Cards,
        cards = new(PlaceableType.Plant, hero, SprinklerType.Undefined, cards),
    };

    public static RewardData Of(SprinklerType sprinkler, int cards) => new()
    {
        type = RewardType.Cards,
        cards = new(PlaceableType.Sprinkler, SoldierType.Undefined, sprinkler, cards),
    };

    /// <summary>Cards of a hero or sprinkler.</summary>
    public static RewardData Of(CardId card, int amount) =>
        card.cardType == CardType.Sprinkler ? Of((SprinklerType)card.typeID, amount) : Of((SoldierType)card.typeID, amount);

    /// <summary>Seed packs.</summary>
    public static RewardData Of(ChestSettingsSet packs, int amount) => new() { type = RewardType.Chest, chest = new(packs, amount) };

    /// <summary>Multiplies the amount, but never reduces it to 0.</summary>
    public static float ScaleAmount(float amount, float multiplier)
    {
        var scaled = MathF.Round(amount * multiplier);
        return multiplier > 0 && amount > 0 && scaled < 1 ? 1 : scaled;
    }

    public static int ScaleAmount(int amount, float multiplier) => (int)ScaleAmount((float)amount, multiplier);

    public static List<RewardData> ScaleAll(IEnumerable<RewardData> rewards, float multiplier) =>
        [.. (rewards ?? []).Select(reward => reward.Scale(multiplier))];

    public readonly RewardData Scale(float multiplier) => ChangeAmount(amount => ScaleAmount(amount, multiplier));

    public readonly RewardData Multiply(float multiplier) => Scale(multiplier);

    /// <summary>Packs of cards or runes draw their number anew at each call.</summary>
    public readonly int GetAmount() => type switch
    {
        RewardType.Currency => (int)currency.currency.amount,
        RewardType.Chest => chest.amount,
        RewardType.CardPack => cardPack.GetAmount(),
        RewardType.Cards => cards.amount,
        RewardType.UniversalCards => universalCards.amount,
        RewardType.SpeedUp => speedUp.amount,
        RewardType.Energy => energy.amount,
        RewardType.Dice => dice.amount,
        RewardType.Rune => rune.amount,
        RewardType.RunePack => runePack.GetAmount(),
        RewardType.RuneChest => runeChest.GetRolls(),
        RewardType.Pinball => pinball.amount,
        _ => 1,
    };

    /// <summary>Between which numbers a pack draws its amount, if it does.</summary>
    internal readonly (int Least, int Most)? AmountRange => type switch
    {
        RewardType.CardPack when cardPack.useRandomAmount => (cardPack.amountMin, cardPack.amountMax),
        RewardType.RunePack when runePack.useRandomAmount => (runePack.amountMin, runePack.amountMax),
        _ => null,
    };

    /// <summary>With the fractions that currencies may have.</summary>
    internal readonly float ExactAmount => type == RewardType.Currency ? currency.currency.amount : GetAmount();

    /// <summary>Minutes of all speed-ups.</summary>
    public readonly int GetDuration() => type == RewardType.SpeedUp ? speedUp.duration * speedUp.amount : 0;

    /// <summary>Distinguishes rewards of the same type in reports.</summary>
    public readonly string GenerateAnalyticsKey() => type switch
    {
        RewardType.Chest => $"SeedPack_{chest.ChestSettings.rarity}",
        RewardType.UniversalCards => $"UniversalCard_{universalCards.cardType}_{universalCards.rarity}",
        RewardType.SkinVariant => $"SkinVariant_{skinVariant.soldierType}_{skinVariant.variantIndex}",
        RewardType.Rune => $"Rune_{rune.itemId}",
        RewardType.RunePack => $"RunePack_{runePack.category}_{runePack.rarity}",
        RewardType.RuneChest => runeChest.chest == null ? "RuneChest" : $"RuneChest_{runeChest.chest.type}",
        _ => "",
    };

    /// <summary>The same reward with another amount. Rewards that exist only once don't change.</summary>
    internal readonly RewardData ChangeAmount(Func<float, float> change)
    {
        var reward = this;
        switch (type)
        {
            case RewardType.Currency:
                reward.currency.currency = currency.currency with { amount = change(currency.currency.amount) };
                break;
            case RewardType.Chest:
                reward.chest.amount = Change(chest.amount);
                break;
            case RewardType.CardPack:
                reward.cardPack.amountMin = Change(cardPack.amountMin);
                reward.cardPack.amountMax = Change(cardPack.amountMax);
                reward.cardPack.amountFixed = Change(cardPack.amountFixed);
                break;
            case RewardType.Cards:
                reward.cards.amount = Change(cards.amount);
                break;
            case RewardType.UniversalCards:
                reward.universalCards.amount = Change(universalCards.amount);
                break;
            case RewardType.SpeedUp:
                reward.speedUp.amount = Change(speedUp.amount);
                break;
            case RewardType.Energy:
                reward.energy.amount = Change(energy.amount);
                break;
            case RewardType.Dice:
                reward.dice.amount = Change(dice.amount);
                break;
            case RewardType.Rune:
                reward.rune.amount = Change(rune.amount);
                break;
            case RewardType.RunePack:
                reward.runePack.amountMin = Change(runePack.amountMin);
                reward.runePack.amountMax = Change(runePack.amountMax);
                reward.runePack.amountFixed = Change(runePack.amountFixed);
                break;
            case RewardType.RuneChest:
                reward.runeChest.rolls = Change(runeChest.GetRolls());
                break;
            case RewardType.Pinball:
                reward.pinball.amount = Change(pinball.amount);
                break;
        }

        return reward;

        int Change(int amount) => (int)change(amount);
    }
}
