namespace Sproutmere.Engine.Tests;

public sealed class EffectLibraryTests
{
    [Theory]
    [InlineData("""{"Picture": "fx/nothing"}""", "Picture")]
    [InlineData("""{"Life": 0.1}""", "Picture")]
    [InlineData("""{"Picture": "fx/bit-dot", "Life": 0}""", "Life")]
    [InlineData("""{"Picture": "fx/bit-dot", "Life": "long"}""", "Life")]
    [InlineData("""{"Picture": "fx/bit-dot", "Burst": -1}""", "Burst")]
    [InlineData("""{"Picture": "fx/bit-dot", "Grow": "1 @ 0.5 > 2 @ 0.2"}""", "Grow")]
    [InlineData("""{"Picture": "fx/bit-dot", "Area": "cloud 3"}""", "Area")]
    [InlineData("""{"Picture": "fx/bit-dot", "Area": "ring"}""", "Area")]
    [InlineData("""{"Picture": "fx/bit-dot", "Color": "#12"}""", "Color")]
    [InlineData("""{"Picture": "fx/bit-dot", "Stretch": 2}""", "Stretch")]
    [InlineData("""{"Picture": "fx/bit-dot", "Then": "nothing"}""", "Then")]
    [InlineData("""{"Picture": "fx/bit-dot", "Then": "rain"}""", "Then")]
    [InlineData("""{"Picture": "fx/bit-dot", "Then": "hit"}""", "Then")]
    [InlineData("""{"Like": "nobody", "Picture": "fx/bit-dot"}""", "Like")]
    public void AFaultIsNamed(string layer, string field)
    {
        var text = $$"""{"Effects": {"rain": [{"Picture": "fx/bit-dot", "Rate": 1}], "hit": [{{layer}}] } }""";
        var fault = Assert.Single(ContentCheck.Run(() => EffectLibrary.Parse(text).FindFaults()));
        Assert.Equal(("effects/effects.json", $"Effects.hit[0].{field}"), (fault.File, fault.Field));
    }

    [Theory]
    [InlineData("0.3", 0.3, 0.3, 0.3)]
    [InlineData("0 > 1", 0, 0.5, 1)]
    [InlineData("0 > 1 > 0", 0, 1, 0)]
    [InlineData("0 > 1.2 @ 0.25 > 1.2 > 0.2", 0, 1.2, 0.2)] // flat between equal values
    public void ACourseLeadsThroughItsValues(string text, float first, float middle, float last)
    {
        var course = Course.Parse(text);
        Assert.Equal([first, middle, last], [course.At(0), course.At(0.5f), course.At(1)]);
        Assert.All(Enumerable.Range(0, 101), i => Assert.InRange(course.At(i / 100f), 0, 1.2001f));
    }
}
