using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class MusicStoreTests : IDisposable
{
    private static readonly Sound Hum = SoundLibrary.Parse("""
        { "Effects": { "Hum": { "Loop": 0.5, "Layers": [ { "Notes": "A4", "Endless": true, "Sustain": 1 } ] } } }
        """, "{}").Find("Hum");

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("sproutmere");
    private readonly MusicStore _store = new();

    public MusicStoreTests() => _store.Folder = _folder.FullName;

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task MusicIsMadeOncePlayedFromDiskAndMadeAnewWhenItChanges()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There, nobody can change a file from which something plays.");
        var made = (await Hum.Record())[0].Samples.ToArray();
        Assert.Equal(made, await Play("old"));
        var file = _folder.GetFiles().Single();

        // What lies there is what is heard.
        var bytes = File.ReadAllBytes(file.FullName);
        bytes.AsSpan().Clear();
        File.WriteAllBytes(file.FullName, bytes);
        Assert.All(await Play("old"), sample => Assert.Equal(0, sample));

        File.WriteAllBytes(file.FullName, bytes[..100]);
        Assert.Equal(made, await Play("old"));

        Assert.Equal(made, await Play("new"));
        Assert.NotEqual(file.Name, _folder.GetFiles().Single().Name);

        _store.MakeRoom();
        Assert.Empty(_folder.GetFiles());
        Assert.Equal(made, await Play("new"));
    }

    private async Task<short[]> Play(string sheet)
    {
        var music = new Sound("Tune", isMusic: true, isLoop: true, 1, Vector2.One, () => Hum.Scores) { Sheet = sheet, Store = _store };
        return (await music.Record())[0].Samples.ToArray();
    }
}
