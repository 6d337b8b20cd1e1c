namespace Sproutmere.Engine.Tests;

public sealed class SpeakerTests : IDisposable
{
    private static readonly SoundLibrary Sounds = SoundLibrary.Read();

    private readonly GameLoop _loop = new(seed: 1);
    private readonly Speaker _speaker = new();

    public SpeakerTests() => _loop.Open(new("farm", () => [], new SoundInstaller(_speaker)));

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void WithoutADeviceSoundsLastAsLongAsTheyWouldBeHeard()
    {
        var music = Play("Music", loop: true);
        Play("Death");
        RunSeconds(0.1f);
        Play("Death", pitch: 0.5f);
        Assert.Equal(["Music", "Death", "Death"], Names());

        RunSeconds(0.3f);
        Assert.Equal(["Music", "Death"], Names());

        _speaker.Paused = true;
        RunSeconds(1);
        Assert.Equal(["Music", "Death"], Names());

        _speaker.Paused = false;
        RunSeconds(100);
        Assert.Equal(["Music"], Names());

        music.Stop();
        Assert.Empty(Names());
        Assert.Equal((1, 2, 0), (_speaker.TimesPlayed("Music"), _speaker.TimesPlayed("Death"), _speaker.TimesPlayed("Heal")));
    }

    [Fact]
    public void StopAllEndsLoopsToo()
    {
        Play("WaterLoop", loop: true);
        Play("Heal");
        _speaker.StopAll();
        Assert.Empty(Names());
    }

    private Playback Play(string name, float pitch = 1, bool loop = false) => _speaker.Play(Sounds.Find(name), 0.5f, pitch, loop);

    private IEnumerable<string> Names() => _speaker.Playing.Select(playback => playback.Sound.Name);

    private void RunSeconds(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
            _loop.Step(0.05);
    }

    private sealed class SoundInstaller(Speaker speaker) : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Instance(speaker);
    }
}
