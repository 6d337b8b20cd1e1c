namespace Sproutmere.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void ValuesSurviveARestart()
    {
        using (var preferences = new Preferences(_folder.Root))
        {
            preferences.Set("count", -7);
            preferences.Set("volume", 0.35f);
            preferences.Set("day", "2025-03-07T14:05:09Z");
            preferences.Set("gone", 1);
            preferences.Delete("gone");
        }

        var next = new Preferences(_folder.Root);

        Assert.Equal((-7, 0.35f, "2025-03-07T14:05:09Z"), (next.GetInt("count"), next.GetFloat("volume"), next.GetText("day")));
        Assert.Equal((false, 5, "none"), (next.Has("gone"), next.GetInt("day", 5), next.GetText("gone", "none")));
    }

    [Theory]
    [InlineData("{ \"count\": 1")]
    [InlineData("[1, 2]")]
    [InlineData("\0\0\0\0")]
    public void ADamagedFileStartsEmptyAndIsKept(string text)
    {
        _folder.Write("preferences.json", text);

        using (var preferences = new Preferences(_folder.Root))
            preferences.Set("count", 2);

        Assert.Equal(2, new Preferences(_folder.Root).GetInt("count"));
        Assert.Equal(text, File.ReadAllText(_folder.PathOf("preferences.json.damaged1")));
    }

    [Fact]
    public void ManyThreadsMayWrite()
    {
        var preferences = new Preferences(_folder.Root);

        Parallel.For(0, 100, number =>
        {
            preferences.Set($"key{number}", number);
            preferences.Save();
        });

        var next = new Preferences(_folder.Root);
        Assert.All(Enumerable.Range(0, 100), number => Assert.Equal(number, next.GetInt($"key{number}")));
    }
}
