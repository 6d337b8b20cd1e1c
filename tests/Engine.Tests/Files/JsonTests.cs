using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine.Tests;

public class JsonTests
{
    [Fact]
    public void ReadingKeepsDefaultsSkipsUnknownMembersAndReplacesLists()
    {
        var shed = Json.Read<Shed>("""{ "Tools": ["rake"], "Colour": "red", "Door": { "Width": 2 } }""");

        Assert.Equal(["rake"], shed.Tools);
        Assert.Equal((7, new Door(2, 3)), (shed.Level, shed.Door));
    }

    [Fact]
    public void AnObjectIsOverwrittenWithWhatTheTextNames()
    {
        var shed = new Shed { Level = 9 };
        Json.ReadInto(shed, """{ "_owner": "Ada" }""");

        Assert.Equal("""{"_owner":"Ada","Tools":["spade","hoe"],"Level":9,"Kind":1,"Opened":"0001-01-01T00:00:00","Door":{"Width":1,"Height":3}}""", Json.Write(shed));
    }

    [Fact]
    public void DatesKeepTheirKindAndTextsThatLookLikeDatesStayTexts()
    {
        foreach (var kind in Enum.GetValues<DateTimeKind>())
        {
            var date = new DateTime(2025, 3, 7, 14, 5, 9, kind);
            Assert.Equal((date, kind), (Json.Read<DateTime>(Json.Write(date)), Json.Read<DateTime>(Json.Write(date)).Kind));
        }

        Assert.Equal("2025-03-07T14:05:09Z", Json.Read<Dictionary<string, object>>("""{ "a": "2025-03-07T14:05:09Z" }""")["a"]);
    }

    [Fact]
    public void ErrorsNameThePath()
    {
        var error = Assert.ThrowsAny<JsonException>(() => Json.Read<List<Shed>>("""[{}, { "Door": { "Width": "wide" } }]"""));
        Assert.Contains("[1].Door.Width", error.Message);
    }

    [Fact]
    public void APatchReplacesListsAndKeepsNull()
    {
        var target = JObject.Parse("""{ "levels": { "first": 1, "second": 2 }, "list": [1, 2, 3], "text": "a" }""");
        Json.Merge(target, JObject.Parse("""{ "levels": { "first": 5 }, "list": [9], "text": null, "Text": "b" }"""));

        Assert.Equal("""{"levels":{"first":5,"second":2},"list":[9],"text":null,"Text":"b"}""", target.ToString(Formatting.None));
    }

    [Fact]
    public void TheSavedGameComesBackWithItsSubtypes()
    {
        var json = new TypedJson<Save>();
        var save = new Save { Quests = [new WaterQuest { Plants = [3, 4] }, new Quest { Goal = 5 }], Counts = { [7] = true } };

        var copy = json.Read(json.Write(save));

        Assert.Equal([3, 4], Assert.IsType<WaterQuest>(copy.Quests[0]).Plants);
        Assert.Equal(5, Assert.IsType<Quest>(copy.Quests[1]).Goal);
        Assert.True(copy.Counts[7]);
    }

    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("Sproutmere.Engine.Tests.JsonTests+Shed")] // one of ours, but not part of the save
    public void TypesThatTheSaveCannotHoldAreNeverCreated(string type)
    {
        var text = """{ "Quests": [{ "$type": "TYPE", "fileName": "x", "Goal": 4 }], "Extra": { "$type": "TYPE", "a": [{}] }, "Level": 3 }""";
        var save = new TypedJson<Save>().Read(text.Replace("TYPE", type));

        Assert.Equal(4, Assert.IsType<Quest>(Assert.Single(save.Quests)).Goal);
        Assert.Equal((null, 3), (save.Extra, save.Level));
        Assert.ThrowsAny<Exception>(() => new TypedJson<Save>().Write(new Save { Extra = new Shed() }));
    }

    /// <summary>What earlier versions have written.</summary>
    [Theory]
    [InlineData("""{ "$type": "OldSave", "Level": 3, "Quests": { "$type": "OldList", "$values": [{ "$type": "OldQuest", "Goal": 4 }] } }""")]
    [InlineData("""{ "Level": 3, "Quests": { "$type": "System.Collections.Generic.HashSet`1[OldQuest]", "$values": [null, { "Goal": 4 }] } }""")]
    [InlineData("""{ "Level": 3, "Quests": [{ "Goal": 4 }], "Counts": null, "Extra": null }""")]
    [InlineData("""{ "Level": 3, "Quests": [{ "Goal": 4 }], "Counts": [5], "Sizes": "none" }""")]
    [InlineData("""{ "Level": 3, "Quests": [{ "Goal": 4, "Reward": 2147483647 }] }""")] // no farm has such numbers
    public void RecordsCanBeRenamedAndListsReplaced(string text)
    {
        var save = new TypedJson<Save>().Read(text);

        Assert.Equal((3, 4, 1), (save.Level, Assert.Single(save.Quests).Goal, save.Quests[0].Reward));
        Assert.Empty(save.Counts);
        Assert.Equal([1, 2], save.Sizes);
    }

    [Fact]
    public void ATruncatedSaveIsAnErrorAndNoHalfSave()
    {
        var json = new TypedJson<Save>();
        var text = json.Write(new Save { Quests = [new Quest()], Level = 4 });

        for (var length = 1; length < text.Length; length++)
            Assert.ThrowsAny<JsonException>(() => json.Read(text[..length]));
    }

    private enum ShedKind { Wood, Stone }

    private sealed class Shed
    {
        [JsonProperty] private string _owner = "Bo";

        public string[] Tools = ["spade", "hoe"];
        public int Level = 7;
        public ShedKind Kind = ShedKind.Stone;
        public DateTime Opened = default;
        public Door Door { get; init; } = new(1, 3);
        public bool IsOpen => _owner is null;
    }

    private sealed record Door(int Width, int Height = 3);

    private sealed class Save
    {
        public List<Quest> Quests = [new Quest(), new Quest()];
        public Dictionary<int, bool> Counts = [];
        public HashSet<int> Sizes = [1, 2];
        public object Extra = null;
        public int Level;
    }

    private class Quest
    {
        public int Goal;
        [Between(0, 10)] public int Reward = 1;
    }

    private sealed class WaterQuest : Quest
    {
        public List<int> Plants = [];
    }
}
