using System.Globalization;

namespace Sproutmere.Engine.Tests;

public class ContentTests
{
    [Fact]
    public void SettingsStateOnlyWhatDiffers()
    {
        var settings = Settings.Parse<Sprinkler>("""
            {
              // comments are welcome
              "TankSize": 20, "Kind": "Fast", "Colour": "#FF000080", "Costs": [1, 2], "Hose": { "Length": 3 }, "Bonus": { "Slow": 2 },
              "RefillPrice": null, "FreeRefills": 3, "Since": "2025-03-07T14:05:09Z", "Water": { "Fast": 3 },
              "Next": { "TankSize": 4 }
            }
            """, "data/sprinkler.json");

        Assert.Equal((20, 6, Kind.Fast, new Color(1, 0, 0, 128 / 255f)), (settings.TankSize, settings.SecondsPerTurn, settings.Kind, settings.Colour));
        Assert.Equal("2025-03-07T14:05:09Z", settings.Since);
        Assert.Equal([1, 2], settings.Costs);
        Assert.Equal((new Hose(3), 20, 3, 4), (settings.Hose, settings.RefillPrice, settings.FreeRefills, settings.Next.TankSize));
        Assert.Equal((2, 7, 1, 3), (settings.Bonus[Kind.Slow], settings.Bonus[Kind.Fast], settings.Water[Kind.Slow], settings.Water[Kind.Fast]));
    }

    [Fact]
    public void AllFaultsAreNamedAndTheRestIsRead()
    {
        Sprinkler settings = null;
        var faults = Check(() => settings = Settings.Parse<Sprinkler>("""
            {
              "TankSize": "many", "SecondPerTurn": 5, "Kind": "Quick", "Colour": "rot", "Costs": [1, -2, 3], "Prices": [1, "a", 3, "b"],
              "Hose": { "Length": 1.5, "Width": 4 }, "Bonus": { "Quick": 2 }, "IsEmpty": true, "RefillPrice": 25
            }
            """, "data/sprinkler.json"));

        Assert.All(faults, fault => Assert.Equal("data/sprinkler.json", fault.File));
        Assert.Equal(
            ["TankSize", "SecondPerTurn", "Kind", "Colour", "Costs", "Prices[1]", "Prices[3]", "Hose.Length", "Bonus.Quick", "IsEmpty"],
            faults.Select(fault => fault.Field));
        Assert.Equal("-2 is not at least 0.", faults[4].Reason);
        Assert.Equal((12, 25, new Hose(2, 4)), (settings.TankSize, settings.RefillPrice, settings.Hose));
        Assert.Equal([5, 9], [.. settings.Costs, .. settings.Prices]);
    }

    [Theory]
    [InlineData("""{ "Hose": { "Lenght": 4 } }""", "There is no field 'Lenght'. Did you mean 'Length'?")] // of a record with a constructor
    [InlineData("""{ "Place": [540, 346] }""", "Write [x, y, scale].")]
    [InlineData("""{ "Prices": { "Slow": 3, "Fast": 4 } }""", "Write a list: [ ... ].")]
    [InlineData("""{ "Bonus": [2] }""", "Write a record: { ... }.")]
    [InlineData("""{ "Place": [540, 346, 93] }""", "93 is not between 0.1 and 4.")]
    [InlineData("""{ "Pictures": { "Slow": ["sprinkler-fast", "sprinkler-fats"] } }""", "There is no picture 'board/sprinkler-fats'. Did you mean 'sprinkler-fast'?")]
    public void AFaultSaysWhatWasProbablyMeant(string text, string reason) =>
        Assert.Equal(reason, Assert.Single(Check(() => Settings.Parse<Sprinkler>(text, "data/sprinkler.json"))).Reason);

    [Theory]
    [InlineData("de")] // writes 0,1
    [InlineData("ar")] // has a sign of its own for negative numbers
    [InlineData("th")] // skips points when it compares
    public void AFileMeansTheSameOnComputersInAllLanguages(string language)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(language);
        AllFaultsAreNamedAndTheRestIsRead();
        AFaultSaysWhatWasProbablyMeant("""{ "Place": [540, 346, 93] }""", "93 is not between 0.1 and 4.");
        AFaultSaysWhatWasProbablyMeant("""{ "Prices": { "Slow": 3, "Fast": 4 } }""", "Write a list: [ ... ].");
        AFaultSaysWhatWasProbablyMeant("""{ "Kind": "-1" }""", "'-1' is no Kind. There are: Fast, Slow.");
    }

    [Theory]
    [InlineData("""{ "TankSize": 20 """)]
    [InlineData("""{ "TankSize": 20, "TankSize": 21 }""")]
    [InlineData("""{ "TankSize": 20 }, "RefillPrice": 25 }""")]
    [InlineData("[20]")]
    [InlineData("")]
    public void AFileThatIsNoObjectIsOneFault(string text)
    {
        Assert.Single(Check(() => Assert.Equal(12, Settings.Parse<Sprinkler>(text, "data/sprinkler.json").TankSize)));
        Assert.Throws<ContentException>(() => Settings.Parse<Sprinkler>(text, "data/sprinkler.json"));
    }

    [Fact]
    public void TablesHoldARecordARow()
    {
        var rows = Table.Parse<Hero>(""""
            Type,Health,IsFlying,Costs,Bonus,Bonus.Slow,#Note
            Tomato,62.5,1,1;2;3,Slow=2;Fast=0.5,,"round, red"
            "Corn ""Sweet""",,0,,,3,
            """", "data/heroes.csv");

        Assert.Equal(("Tomato", 62.5f, true), (rows[0].Type, rows[0].Health, rows[0].IsFlying));
        Assert.Equal([1, 2, 3], rows[0].Costs);
        Assert.Equal(0.5f, rows[0].Bonus[Kind.Fast]);
        Assert.Equal(("Corn \"Sweet\"", 10, false), (rows[1].Type, rows[1].Health, rows[1].IsFlying));
        Assert.Equal(3, rows[1].Bonus[Kind.Slow]);
    }

    [Fact]
    public void FaultsOfATableNameRowAndColumn()
    {
        var faults = Check(() => Table.Parse<Hero>("""
            Type,Health,Speed,Costs
            Tomato,high,1,1;x
            Corn,5,1
            Leek,-1,1,1
            "Carrot,5,1,1
            Beet,5,1,1
            """, "data/heroes.csv"));

        Assert.Equal(
            ["row 5", "row 1, Speed", "row 2, Health", "row 2, Costs[1]", "row 3", "row 4, Health"],
            faults.Select(fault => fault.Field));
    }

    [Fact]
    public void ATableReadsEachKeyOnceAndNoColumnsWithoutNames()
    {
        IReadOnlyList<Plot> plots = [];
        var faults = Check(() => plots = Table.Parse<Plot>("""
            Kind,Size,,,Size
            Slow,1,,,2
            Fast,1,,,3
            Slow ,1,,,4
            Quick,1,,,5
            ,1,,,6
            """, "data/plots.csv"));

        Assert.Equal(["row 1, Size", "row 1", "row 4, Kind", "row 5, Kind", "row 6, Kind"], faults.Select(fault => fault.Field));
        Assert.Equal([2, 3], plots.Select(plot => plot.Size));
    }

    [Fact]
    public void ACheckGoesOnAfterAFailure()
    {
        var faults = ContentCheck.Run(
            () => throw new InvalidOperationException("broken"),
            () => [new("art/leek.svg", "", "It is empty."), new("art/corn.svg", "", "It is empty.")]);

        Assert.Equal(["", "art/leek.svg", "art/corn.svg"], faults.Select(fault => fault.File));
        Assert.Contains("broken", faults.First().Reason);
    }

    private static List<ContentFault> Check(Action reading) => [.. ContentCheck.Run(() =>
    {
        reading();
        return [];
    })];

    private enum Kind { Slow, Fast }

    private sealed record Plot
    {
        [RowKey] public Kind Kind { get; init; }
        public int Size { get; init; }
    }

    private sealed record Sprinkler
    {
        public int TankSize { get; init; } = 12;
        public float SecondsPerTurn { get; init; } = 6;
        public int RefillPrice { get; init; } = 20;
        [Between(1, 3)] public int? FreeRefills { get; init; }
        public string Since { get; init; }
        public Kind Kind { get; init; }
        public Color Colour { get; init; }
        [AtLeast(0)] public int[] Costs { get; init; } = [5];
        public List<int> Prices { get; init; } = [9];
        public Hose Hose { get; init; } = new(1);
        public Sprinkler Next { get; init; }
        public IReadOnlyDictionary<Kind, int> Bonus { get; init; } = new Dictionary<Kind, int> { [Kind.Slow] = 1, [Kind.Fast] = 7 };
        [AtLeast(0)] public IReadOnlyDictionary<Kind, float> Water { get; init; } = new Dictionary<Kind, float> { [Kind.Slow] = 1, [Kind.Fast] = 2 };
        public Place Place { get; init; }
        [PictureName("board/{0}")] public Dictionary<Kind, string[]> Pictures { get; init; } = [];
        public bool IsEmpty => TankSize == 0;
    }

    private sealed record Hose(int Length = 2, int Width = 3);

    private sealed record Hero
    {
        public string Type { get; init; }
        [AtLeast(0)] public float Health { get; init; } = 10;
        public bool IsFlying { get; init; } = true;
        public int[] Costs { get; init; } = [];
        public Dictionary<Kind, float> Bonus { get; init; } = [];
    }
}
