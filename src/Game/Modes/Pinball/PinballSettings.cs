namespace Sproutmere.Pinball;

/// <summary>What the balls of Barn Pinball cost and win.</summary>
public sealed record PinballSettings
{
    /// <summary>Of balls that come by themselves. Gifts may take the stock above it.</summary>
    [AtLeast(0)] public int MaxBall { get; init; } = 100;

    /// <summary>Balls of a volley. Then the launcher waits until the board is clear.</summary>
    [AtLeast(1)] public int ActiveMaxBall { get; init; } = 10;

    [AtLeast(1)] public int ChickenMaxEggs { get; init; } = 100;
    public RewardData ChickenReward { get; init; }
    [AtLeast(1)] public int FertilizerMaxSickles { get; init; } = 100;
    public RewardData FertilizerReward { get; init; }

    /// <summary>What a launch may cost. The first is always open.</summary>
    public IReadOnlyList<PinballMultiplierSetting> multiplierSettings { get; init; } = [new() { multiplier = 1, color = Color.White }];

    public PinballTokenSettings seedTokenSettings { get; init; }
    public PinballTokenSettings toolTokenSettings { get; init; }

    /// <summary>From left to right.</summary>
    public IReadOnlyList<HoleRewardData> HoleRewards { get; init; } = [];

    public IReadOnlyList<WeightedRewardData> yellowZoneRewards { get; init; } = [];
    public IReadOnlyList<WeightedRewardData> middleGiftRewards { get; init; } = [];

    public static PinballSettings Read() => Settings.Read<PinballSettings>("pinball");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/pinball.json";
        var settings = Read();
        if (settings.multiplierSettings is not [{ maxBall: 0 }, ..])
            yield return new(file, nameof(multiplierSettings), "The first has to be open from 0 balls on.");
        if (settings.HoleRewards.Count != new PinballMap().Holes.Count)
            yield return new(file, nameof(HoleRewards), "It needs one for each hole of the board.");
        foreach (var token in new[] { settings.seedTokenSettings, settings.toolTokenSettings })
        {
            if (token is not { hitsToFill: > 0, reward.type: not RewardType.Undefined })
                yield return new(file, $"{token?.tokenType}", "A target needs hits to fill it, and a reward.");
        }

        foreach (var factor in settings.multiplierSettings.Skip(1).Where(factor => factor.maxBall < factor.multiplier))
            yield return new(file, $"{nameof(multiplierSettings)}, x{factor.multiplier}", $"It opens with {factor.maxBall} balls, which can't pay it.");
        foreach (var (name, rewards) in new[] { (nameof(yellowZoneRewards), settings.yellowZoneRewards), (nameof(middleGiftRewards), settings.middleGiftRewards) })
        {
            if (rewards.Count == 0 || rewards.Any(entry => entry.reward.type == RewardType.Undefined))
                yield return new(file, name, "It needs rewards.");
        }

        if (settings.ChickenReward.type == RewardType.Undefined || settings.FertilizerReward.type == RewardType.Undefined)
            yield return new(file, $"{nameof(ChickenReward)}, {nameof(FertilizerReward)}", "Each bar needs a reward.");
    }

    /// <summary>The highest that a stock of balls can pay once.</summary>
    public PinballMultiplierSetting GetAffordableMultiplierSetting(int ballCount) =>
        multiplierSettings.Where(entry => entry.multiplier <= ballCount).MaxBy(entry => entry.multiplier) ?? multiplierSettings[0];

    public PinballMultiplierSetting GetMultiplierSetting(int multiplier) =>
        multiplierSettings.FirstOrDefault(entry => entry.multiplier == multiplier) ?? multiplierSettings[0];

    public PinballTokenSettings GetTokenSettings(CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.Tool => toolTokenSettings,
        CurrencyType.SeedToken => seedTokenSettings,
        _ => null,
    };
}

/// <summary>A launch for several balls at once, which multiplies all that this ball wins.</summary>
public sealed record PinballMultiplierSetting
{
    [AtLeast(1)] public int multiplier { get; init; } = 1;

    /// <summary>The stock from which it can be chosen.</summary>
    [AtLeast(0)] public int maxBall { get; init; }

    public Color color { get; init; } = Color.White;
}

/// <summary>A target that fills with each hit, and then pays.</summary>
public sealed record PinballTokenSettings
{
    public CurrencyType tokenType { get; init; }
    [AtLeast(1)] public int hitsToFill { get; init; } = 4;
    public RewardData reward { get; init; }
}

/// <summary>What a hole gives for each ball. A yellow one shows its amount, and gives what is drawn.</summary>
public readonly record struct HoleRewardData(int amount, PinballRewardType secondaryType, int secondaryAmount)
{
    public bool hasSecondaryReward => secondaryType != PinballRewardType.Undefined && secondaryAmount > 0;
}

public readonly record struct WeightedRewardData(RewardData reward, float weight = 100);

internal static class WeightedRewards
{
    /// <summary>Draws one. If none has any weight, all have the same chance.</summary>
    public static RewardData GetWeightedRandomReward(this IReadOnlyList<WeightedRewardData> rewards, Randomness random)
    {
        if (rewards.Count == 0)
            return default;

        var total = rewards.Sum(entry => MathF.Max(0, entry.weight));
        if (total <= 0)
            return random.Pick(rewards).reward;

        var rest = random.Range(0, total);
        foreach (var entry in rewards)
        {
            rest -= MathF.Max(0, entry.weight);
            if (rest <= 0 && entry.weight > 0)
                return entry.reward;
        }

        return rewards[^1].reward;
    }

    /// <summary>What a ball that cost more wins. Runes and what exists only once stay as they are.</summary>
    public static RewardData MultiplyRewardAmount(this RewardData reward, int multiplier) =>
        multiplier < 2 || reward.type is RewardType.Rune or RewardType.RunePack or RewardType.RuneChest ? reward : reward.Scale(multiplier);
}
