using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a day has brought. The names are those of the printed line.</summary>
public sealed class DayReport
{
    public int seed;
    public int day;

    /// <summary>The player's, in the evening.</summary>
    public int level;

    /// <summary>Battles of the campaign.</summary>
    public int wins;
    public int tries;

    /// <summary>Levels that were tried for the first time, and whether that was enough.</summary>
    public SortedDictionary<int, bool> firstTries = [];

    /// <summary>For each currency, by source or use.</summary>
    public SortedDictionary<string, SortedDictionary<string, float>> earned = [];
    public SortedDictionary<string, SortedDictionary<string, float>> spent = [];

    /// <summary>Seed tokens by activity, with those in the packs that it has brought.</summary>
    public SortedDictionary<string, float> tokens = [];

    /// <summary>Of heroes.</summary>
    public int upgrades;

    /// <summary>What is left in the evening.</summary>
    public SortedDictionary<string, float> owned = [];

    /// <summary>How many the player has, and the average level of those in the deck.</summary>
    public int heroes;
    public float deckLevel;

    /// <summary>Heroes who have the cards for their next level and lack only seed tokens, and the cheapest of these upgrades.</summary>
    public int waitingHeroes;
    public float cheapestUpgrade;

    /// <summary>How many the player has, and the middle one of those that are worn.</summary>
    public int runes;
    [JsonConverter(typeof(StringEnumConverter))] public Rarity wornRune;

    /// <summary>
    /// Kinds that were found, and how much more the heroes of the deck do and bear with them, in percent. Faster blows and weaker
    /// ones of the enemies count, too.
    /// </summary>
    public int artifacts;
    public float attack;
    public float health;

    /// <summary>The furthest that the player has come on each, from 0 to 1.</summary>
    public SortedDictionary<string, float> passes = [];
    public bool hasDoneMissions;

    /// <summary>Daily missions that were not done.</summary>
    public string[] missionsLeft;

    /// <summary>On the dice board.</summary>
    public int rolls;
    public int diceQuests;
    [JsonConverter(typeof(StringEnumConverter))] public PvPLeagueType league;
    public int cups;

    /// <summary>The place in the season of the league that has ended, and the wins for it; null if none has.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public int? seasonPlace;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public int? seasonWins;

    /// <summary>By mode.</summary>
    public SortedDictionary<string, SideBattles> sideBattles = [];

    /// <summary>That have shown themselves, and how often.</summary>
    public SortedDictionary<string, int> popups = [];

    /// <summary>By activity.</summary>
    public SortedDictionary<string, float> minutes = [];

    internal float GetEarned(CurrencyType type) => earned.GetValueOrDefault($"{type}")?.Values.Sum() ?? 0;

    internal float GetSpent(CurrencyType type) => spent.GetValueOrDefault($"{type}")?.Values.Sum() ?? 0;

    /// <summary>Notes what the player has in the evening.</summary>
    internal void LookBack(SilentGame game)
    {
        level = game.Service<ChapterManager>().EndlessLevelIndex;
        foreach (var currency in game.Data.currency.currencies.Where(currency => currency.type != CurrencyType.Coin))
            owned[$"{currency.type}"] = currency.amount;
        var (collection, deck) = (game.Service<SoldierManager>(), game.Service<DeckManager>().GetAllPlaceables(DeckType.Soldier));
        heroes = collection.GetUnlockeds().Count();
        deckLevel = (float)deck.Average(card => collection.GetLevel(card.soldierType));
        var prices = collection.GetUnlockeds().Where(hero => collection.IsUpgradableCard(hero) && !collection.IsUpgradable(hero))
            .Select(hero => collection.GetCurrentUpgradeCost(hero).currencyCost.amount).Order().ToArray();
        (waitingHeroes, cheapestUpgrade) = (prices.Length, prices.FirstOrDefault());
        var (bag, treasures) = (game.Service<RuneManager>(), game.Service<ArtifactManager>());
        runes = bag.GetRunes().Count();
        wornRune = RuneManager.AllCategories.Select(place => bag.GetEquippedRune(place)?.Grade.rarity ?? default)
            .OrderBy(RarityPriority.GetPriority).ElementAt(1);
        artifacts = treasures.GetAllOwned().Count;

        // Attack speed is the time between two blows.
        attack = 100 * ((1 + GetBonus(StatType.Attack)) / (1 + GetBonus(StatType.AttackSpeed)) - 1);
        health = 100 * ((1 + GetBonus(StatType.Health)) / (1 - GetBonus(StatType.DamageReduction)) - 1);
        var missions = game.Service<DailyMissionsManager>();
        hasDoneMissions = missions is { IsActivated: true, IsAllMissionSetRewardClaimed: true };
        missionsLeft = [.. missions.Missions.Where(mission => !mission.IsCompleted).Select(mission => $"{mission.type}")];
        (league, cups) = (game.Data.pvp.league.current, game.Data.pvp.league.cupAmount);

        float GetBonus(StatType stat) => deck.Average(card => treasures.GetStatBonus(
            new(BonusTargetKind.Hero, card.soldierType, collection.GetInfo(card.soldierType).@class, collection.GetSettings(card.soldierType).attackType),
            stat)) / 100;
    }
}

public sealed record SideBattles(int tries, int wins);
