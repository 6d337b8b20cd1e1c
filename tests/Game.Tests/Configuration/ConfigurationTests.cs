using System.Numerics;
using Newtonsoft.Json.Linq;
using Pelico.Configuration;
using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ConfigurationTests
{
    private const string Complete = """
        {
          "segmentation": { "hammerCost": 35, "shovelCost": 15, "hammerRVEnabled": true },
          "gameplay": { "easeDifficultyDelay": 3 }
        }
        """;

    [Theory]
    [InlineData(Complete, 35, 15, true, 3)]
    [InlineData("""{ "segmentation": { "hammerCost": 35 }, "gameplay": { "easeDifficultyDelay": -3 } }""", 35, 0, false, 1)]
    [InlineData("""{ "segmentation": { "hammerCost": "a lot", "shovelCost": 15 } }""", 0, 15, false, 1)] // the rest is read
    [InlineData("""{ "segmentation": 5 }""", 20, 20, true, 1)]
    [InlineData("""{ "segmentation": { "hammerCost": 35 """, 20, 20, true, 1)]
    [InlineData("", 20, 20, true, 1)]
    public void TheGameUsesTheCatalogAndItsOwnValuesWithoutOne(string catalog, int hammer, int shovel, bool ad, int delay)
    {
        using var game = new TestGame(_ => Config.Service.Initialize(catalog));

        var tools = game.Service<SegmentationConfigProvider>();
        Assert.Equal((hammer, shovel, ad), (tools.HammerCost, tools.ShovelCost, tools.HammerRVEnabled));
        Assert.Equal(delay, game.Service<GameplayConfigProvider>().EaseDifficultyDelay);
    }

    [Fact]
    public void APatchChangesPricesWhileTheGameRunsButNotTheSideModes()
    {
        var source = new Patches();
        const string Catalog = """{ "side_modes": { "pvp": { "energyCost": 5 } } }""";
        using var game = new TestGame(_ => Config.Service.Initialize(Catalog, source));
        var packs = game.Service<RewardPacksConfigProvider>();
        var modes = game.Service<SideModesConfigProvider>();
        Assert.Equal(1, packs.StorePackMultiplier(RewardPackScaleKind.Seed, 47));

        source.Patch =
        [
            new("side_modes", "pvp.energyCost", 9),
            new("side_modes", "pvp.leagues[0]", new JArray(1)),
            new("segmentation", "", 5), // no section can be a number; the others still count
            new("reward_packs", "", JObject.Parse("""
                {
                  "iap_reward_packs_scaling_enabled": true, "iap_reward_packs_scaling_start_level": 30,
                  "iap_reward_packs_scaling_interval": 5, "iap_reward_packs_seed_multiplier": 0.1
                }
                """)),
            new("reward_packs", "iap_reward_packs_scaling_cap_level", 40),
        ];
        game.Do(Config.RequestCatalogUpdate);

        Assert.Equal(1.2f, packs.StorePackMultiplier(RewardPackScaleKind.Seed, 47));
        Assert.Equal(5, modes.PvP.energyCost);
    }

    [Theory]
    [InlineData("""{ "cardCost": 3 }""")] // free
    [InlineData("""{ "currencyCost": { "amount": 25 } }""")]
    [InlineData("""{ "currencyCost": { "type": "Undefined", "amount": 25 } }""")]
    [InlineData("""{ "currencyCost": { "type": "Turnip", "amount": 25 } }""")]
    [InlineData("""{ "currencyCost": { "type": 77, "amount": 25 } }""")]
    public void APriceInNoCurrencyIsRefused(string price)
    {
        var source = new Patches();
        using var game = new TestGame(_ => Config.Service.Initialize("{}", source));
        Offer("""{ "currencyCost": { "type": "Gem", "amount": 5 } }""");
        Offer(price);
        Assert.Equal(new Currency(CurrencyType.Gem, 5), game.Service<UpgradeCosts>().GetHeroCost(Rarity.Common, 1).currencyCost);

        void Offer(string step)
        {
            source.Patch = [new("upgrade_costs", "soldierCommon", JObject.Parse($$"""{ "upgradeCosts": [{{step}}] }"""))];
            game.Do(Config.RequestCatalogUpdate);
        }
    }

    [Theory]
    [InlineData("costs", """{ "hammer": 5 }""", """{ "costs": { "hammer": 5, "shovel": 2 }, "days": [1, 2] }""", true)]
    [InlineData("costs.hammer", "5", """{ "costs": { "hammer": 5, "shovel": 2 }, "days": [1, 2] }""", true)]
    [InlineData("days", "[9]", """{ "costs": { "hammer": 1, "shovel": 2 }, "days": [9] }""", true)]
    [InlineData("days", "null", """{ "costs": { "hammer": 1, "shovel": 2 }, "days": null }""", true)]
    [InlineData("Days", "[9]", """{ "costs": { "hammer": 1, "shovel": 2 }, "days": [1, 2], "Days": [9] }""", true)]
    [InlineData("costs.shovel", "2", """{ "costs": { "hammer": 1, "shovel": 2 }, "days": [1, 2] }""", false)]
    public void PatchesMerge(string path, string value, string result, bool isChanged)
    {
        var section = JObject.Parse("""{ "costs": { "hammer": 1, "shovel": 2 }, "days": [1, 2] }""");

        Assert.Equal(isChanged, new MergePatchOperation("section", path, JToken.Parse(value)).ApplyTo(section));
        Assert.Equal(JToken.Parse(result), section, JToken.EqualityComparer);
    }

    [Theory]
    [InlineData("economy.economyGroup", """{ "economy": {} }""")]
    [InlineData("economy.price", """{ "economy": { "economyGroup": 1, "price": 5 } }""")]
    [InlineData("economy.economyGroup", """{ "economy": { "economyGroup": "many" } }""")]
    [InlineData("economy.economyGroup", """{ "economy": { "economyGroup": -1 } }""")]
    [InlineData("side_modes.pvp.leagues[0].pointsAtWin",
        """{ "side_modes": { "luckyDefenseModeEnabled": true, "pvp": { "leagues": [{ "pointsAtWin": -1, "pointsAtLose": -1 }] } } }""")]
    [InlineData("economics", """{ "economics": {} }""")]
    [InlineData("economy", """{ "economy": 5 }""")]
    [InlineData("economy.economyGroup", """{ "economy": { "economyGroup": 1 """)]
    public void TheContentCheckNamesEveryFault(string field, string catalog) =>
        Assert.Equal([field], ConfigurationCheck.FindFaults(catalog).Select(fault => fault.Field));

    [Theory]
    [InlineData(PelicoRewardType.Currency, 0, "gem", "Gem=0")]
    [InlineData(PelicoRewardType.Currency, 5, "6", "Gem=5")]
    [InlineData(PelicoRewardType.Currency, 5, "Undefined", "unsupported currency value 'Undefined'")]
    [InlineData(PelicoRewardType.Currency, -1, "Gem", "reward and its non-negative amount are required")]
    [InlineData(PelicoRewardType.Chest, 1, "T2_Pack_Epic_Set ", "unknown chest id 'T2_Pack_Epic_Set '")]
    [InlineData(PelicoRewardType.Cards, 3, "Basic", "Basic=3")]
    [InlineData(PelicoRewardType.Cards, 0, "Tomato", "amount must be positive")]
    [InlineData(PelicoRewardType.Cards, 1, null, "unknown card ''")]
    [InlineData(PelicoRewardType.UniversalCards, 2, "Soldier", "UniversalCards.Common.Soldier=2")]
    [InlineData(PelicoRewardType.UniversalCards, 2, "Soldier:Gold", "unsupported Rarity 'Gold'")]
    [InlineData(PelicoRewardType.SpeedUp, 1, "", "speed-up value '' must be a positive number of minutes")]
    [InlineData(PelicoRewardType.SpeedUp, 1, "x", "'x' is not a number")]
    [InlineData(PelicoRewardType.SkinVariant, 1, "Tomato:0", "skin variant 0 is out of range for Tomato")]
    [InlineData(PelicoRewardType.Artifact, 1, "leaky-bucket", "Artifact.leaky-bucket=1")]
    [InlineData(PelicoRewardType.Artifact, 1, "Leaky-bucket", "unknown artifact id 'Leaky-bucket'")]
    [InlineData(PelicoRewardType.Rune, 1, "RuneSickle : Epic : Tier2", "Rune.RuneSickle.Epic.Tier2=1")]
    [InlineData(PelicoRewardType.Rune, 1, "RuneSickle:Epic:0", "Rune.RuneSickle.Epic.Undefined=1")]
    [InlineData(PelicoRewardType.Rune, 1, "RuneSickle::Tier9", "unsupported tier 'Tier9'")]
    [InlineData(PelicoRewardType.CardPack, 1, "Rare", "unsupported reward type CardPack")]
    public void RewardsAreTakenOverOrRefusedWithAReason(PelicoRewardType type, int amount, string value, string expected)
    {
        using var game = new TestGame();

        var isValid = game.Service<RemoteRewardConverter>().TryConvert(
            new() { type = type, amount = amount, value = value }, out var reward, out var error);

        Assert.Equal(expected, isValid ? reward.ToText() : error);
    }

    [Fact]
    public void SectionsHoldColoursAndPlaces()
    {
        using var loop = new GameLoop();
        using var _ = loop.Enter();
        Config.Service.Initialize("""{ "banner": { "Colour": "#FF000080", "Shade": { "g": 0.5 }, "Place": { "y": 2, "z": 5 }, "Area": { "w": 3 } } }""");

        var banner = Config.GetHandle<Banner>().Config;

        Assert.Equal(new(1, 0.5f, 1), banner.Shade);
        Assert.Equal((new(1, 0, 0, 128 / 255f), new(7, 2), new(0, 0, 3, 0)), (banner.Colour, banner.Place, banner.Area));
    }

    [Config("banner")]
    private sealed class Banner
    {
        public Color Colour { get; set; }
        public Color Shade { get; set; } = Color.White;
        public Vector2 Place { get; set; } = new(7, 7);
        public Box Area { get; set; }
    }
}
