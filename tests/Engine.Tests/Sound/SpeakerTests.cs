namespace Sproutmere.Engine.Tests;

public sealed class SpeakerTests : IDisposable
{
    private static readonly SoundLibrary Sounds = SoundLibrary.Read();

    private readonly GameLoop _loop = new(seed: 1);

    private Speaker Speaker => _loop.Speaker;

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

        Speaker.Paused = true;
        RunSeconds(1);
        Assert.Equal(["Music", "Death"], Names());

        Speaker.Paused = false;
        RunSeconds(100);
        Assert.Equal(["Music"], Names());

        music.Stop();
        Assert.Empty(Names());
        Assert.Equal((1, 2, 0), (Speaker.TimesPlayed("Music"), Speaker.TimesPlayed("Death"), Speaker.TimesPlayed("Heal")));
    }

    [Fact]
    public void TheSameSoundsOfOneMomentAreOneThatIsALittleLouder()
    {
        var merge = Play("SoldierMerge");
        for (var i = 0; i < 20; i++)
            Assert.Same(merge, Play("SoldierMerge"));
        Play("Heal");
        var hums = new[] { Play("WaterLoop", loop: true), Play("WaterLoop", loop: true) }; // each is stopped by whoever began it
        Assert.NotSame(hums[0], hums[1]);

        RunSeconds(0.05f);
        Assert.NotSame(merge, Play("SoldierMerge"));
        merge.Stop();
        Assert.Equal(["Heal", "WaterLoop", "WaterLoop", "SoldierMerge"], Names());
    }

    [Fact]
    public void StopAllEndsLoopsToo()
    {
        Play("WaterLoop", loop: true);
        Play("Heal");
        Speaker.StopAll();
        Assert.Empty(Names());
    }

    private Playback Play(string name, float pitch = 1, bool loop = false) => Speaker.Play(Sounds.Find(name), 0.5f, pitch, loop);

    private IEnumerable<string> Names() => Speaker.Playing.Select(playback => playback.Sound.Name);

    private void RunSeconds(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
            _loop.Step(0.05);
    }
}
