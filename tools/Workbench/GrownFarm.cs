using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Farm;
using Sproutmere.Garden;
using Sproutmere.Pinball;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// The saved game of a player who has come far and was interrupted in a battle. It holds every kind of record that a save can hold.
/// </summary>
public static class GrownFarm
{
    private static readonly JsonSerializerSettings UniversalTimes = new() { DateTimeZoneHandling = DateTimeZoneHandling.Utc };

    public static string Write()
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        game.OpenMenu();
        new ScriptedPlayer(game).PlayTo(wave: 2);
        game.Do(() => AddRareRecords(game.Data, game.Loop.Clock));
        game.Storage.SaveNow();
        return game.SavedGame;
    }

    /// <summary>Leaves times as they are written, with their zone.</summary>
    public static JObject Parse(string savedGame) =>
        JsonConvert.DeserializeObject<JObject>(savedGame, new JsonSerializerSettings { DateParseHandling = DateParseHandling.None });

    /// <summary>
    /// Each value with its place, without the names of types. Days were once written with their midnight.
    /// </summary>
    public static IEnumerable<string> ReadValues(string savedGame) =>
        from value in JsonConvert.DeserializeObject<JObject>(savedGame, UniversalTimes).Descendants().OfType<JValue>()
        where !value.Path.EndsWith("$type", StringComparison.Ordinal)
        let format = value.Value is DateTime { TimeOfDay.Ticks: 0 } ? "yyyy-MM-dd" : null
        let text = value.ToString(format, CultureInfo.InvariantCulture)
        select $"{value.Path.Replace(".$values", "", StringComparison.Ordinal)}: {text}";

    /// <summary>What neither a showcase nor an evening with the game brings.</summary>
    private static void AddRareRecords(Data data, Clock clock)
    {
        var now = clock.UtcNow;
        data.firstLaunch = false;
        var offer = new OfferKeyReference(InAppPurchaseProductCategory.Bundles, InAppPurchaseProductType.StarterPack);
        var offers = data.shop.offerManager;
        offers.NoteShown(offer, now);
        offers.GetTriggerState(offer, 1).consecutiveCount = 2;
        offers.loginOfferCooldowns.Add(new(offer, now));
        data.shop.failOffers.saves.Add(new() { type = FailOfferType.Power, lastPurchasedAt = clock.Today });
        data.rewards.pending.Add(new() { reward = "Gem=50", resourceInfo = ResourceInfo.Source(ResourceFrom.Shop, "gift") });

        data.levelProgress.perkOffers.Add(new() { perks = [new(PerkEffectType.IncreaseCharacterHealth, PerkRarity.Common, SoldierType.Carrot, default)], isBought = true });
        data.levelProgress.offer.placed.Add(1);
        data.levelProgress.offer.paid = new() { placeableType = PlaceableType.Plant, soldierType = SoldierType.Carrot, mergeLevel = 3 };

        data.chapters.randomSeeds.Add(new() { endlessChapterIndex = 12, seed = 7 });
        data.gameModes.Get(GameMode.Endless).completionMap[1] = true;
        data.sprinklerScramble.levels.Add(new() { levelId = 2, isCompleted = true, currentBlitzChance = 1 });
        data.missions.weeklyMissionSetStorage.missions.AddRange(
        [
            new UpgradeDifferentHeroesSave { type = MissionType.UpgradeDifferentHeroes, goal = 3, UpgradedHeroes = [SoldierType.Carrot] },
            new KillEnemyWithHeroSave { type = MissionType.KillEnemiesWithGivenHero, goal = 90, requiredHeroType = SoldierType.Carrot },
            new PlayWithNewHeroesSave { type = MissionType.PlayWithNewHeroes, goal = 3, playedHeroes = [SoldierType.Carrot] },
            new PlayWithDifferentSprinklersSave { type = MissionType.UseDifferentSprinklers, goal = 2 },
            new PlayWithRangedAndMeleeHeroesSave { type = MissionType.PlayWithRangedAndMeleeHeroes, goal = 2, rangedHeroCount = 3, meleeHeroCount = 2 },
            new UseSameClassHeroesSave { type = MissionType.UseSameClassHeroes, goal = 2, requiredHeroCount = 2 },
            new LoginXTimesSave { type = MissionType.LoginXTimes, goal = 5, lastLoginDate = clock.Today },
        ]);
        data.pvp.leaderboard.playerProfiles.Add(new() { nameIndex = 3, avatarIndex = 2, cupAmount = 140 });
        data.pinball.round.record.launches.Add(new() { step = 60 });
        data.pinball.round.kept.Add(new() { reward = "Gem=5", multiplier = 1, order = RevealOrder.YellowZone, hole = 1, balls = 2 });
        data.farm.boosts.Get(FarmBoostType.Spray).freeUses = 1;
        data.garden.plant.saves.Add(new()
        {
            vaseIndex = VaseIndex.First, rarity = Rarity.Common, soldierType = SoldierType.Carrot, isPlanted = true, seedCost = 1,
            growthDurationHours = 4, plantedAt = now, growthEndsAt = now.AddHours(4),
        });
    }
}
