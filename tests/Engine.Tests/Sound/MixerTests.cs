using System.Numerics;

namespace Sproutmere.Engine.Tests;

public class MixerTests
{
    private static readonly SoundLibrary Sounds = SoundLibrary.Parse("""
        {
          "Effects": {
            "Hum": { "Loop": 0.5, "Layers": [ { "Notes": "A4", "Endless": true, "Sustain": 1, "Attack": 0.05, "Release": 0.05 } ] },
            "Scale": { "Takes": 3, "Layers": [ { "Notes": "C4 / D4 / E4", "Decay": 0.4 } ] }
          }
        }
        """, "{}");

    private readonly Mixer _mixer = new();

    [Fact]
    public void LoopsComeAndGoSoftlyAndNothingClicks()
    {
        var heard = new List<Vector2>();
        var hum = Play("Hum", loops: true, pitch: 1.03f);

        Assert.InRange(Listen(0.15f), 0.04f, 0.06f);
        Assert.InRange(Listen(2), 0.09f, 0.15f); // through four seams

        hum.Muted = true;
        Assert.Equal(0, Listen(0.4f));
        hum.Muted = false;
        Assert.InRange(Listen(0.4f), 0.09f, 0.15f);

        _mixer.Loudness = 0;
        Assert.Equal(0, Listen(0.1f));
        _mixer.Loudness = 1;
        Assert.InRange(Listen(0.1f), 0.09f, 0.15f);

        hum.Stop();
        Assert.False(hum.IsPlaying);
        Assert.InRange(Listen(0.15f), 0.04f, 0.06f);
        Assert.Equal(0, Listen(0.2f));

        // A tone of 453 Hz moves by 6 % of its height from one sample to the next.
        Assert.InRange(heard.Zip(heard.Skip(1), (one, next) => MathF.Abs(next.X - one.X)).Max(), 0.005f, 0.01f);

        float Listen(float seconds)
        {
            heard.AddRange(Mix(seconds));
            return Peak(heard[^200..]);
        }
    }

    /// <summary>Also one that is too short to come and go softly.</summary>
    [Fact]
    public async Task ALoopThatIsPlayedOnceIsHeard()
    {
        foreach (var sound in SoundLibrary.Read().All.Where(sound => sound.IsLoop && sound.Seconds < 2))
        {
            await sound.Record();
            _mixer.Add(new Playback(sound, 1, 1, loops: false));
            Assert.True(Peak(Mix(sound.Seconds + 0.1f)) > 0.1f, $"{sound.Name} can't be heard.");
        }
    }

    [Fact]
    public void TheSameSoundOverlapsWithItsNextTakes()
    {
        var takes = Enumerable.Range(0, 4).Select(take =>
        {
            Play("Scale", take: take);
            return Mix(0.5f);
        }).ToArray();
        Assert.Equal(takes[0], takes[3]);
        Assert.NotEqual(takes[0], takes[1]);

        Play("Scale", take: 0);
        Play("Scale", take: 1);
        Assert.Equal(takes[0].Zip(takes[1], (one, other) => one + other), Mix(0.5f), (sum, heard) => Vector2.Distance(sum, heard) < 0.0001f);
    }

    [Fact]
    public void ACrowdIsRoundedOff()
    {
        for (var i = 0; i < 40; i++)
            Play("Scale");

        Assert.InRange(Peak(Mix(0.4f)), 0.9f, 1);
    }

    [Theory]
    [InlineData(0.1f, false, true)]
    [InlineData(0.2f, false, false)] // a click long after the finger is worse than none
    [InlineData(5, true, true)]
    public async Task ASoundThatIsNotReadyWaitsALittleAndMusicAsLongAsItTakes(float late, bool isMusic, bool isHeard)
    {
        var made = new ManualResetEventSlim();
        var sound = new Sound("late", isMusic, isLoop: isMusic, 1, Vector2.One, () =>
        {
            made.Wait();
            return Sounds.Find("Hum").Scores;
        });
        _mixer.Add(new Playback(sound, 1, 1, loops: isMusic));

        Assert.Equal(0, Peak(Mix(late)));
        made.Set();
        await sound.Record();

        Assert.Equal(isHeard, Peak(Mix(0.3f)) > 0.1f);
    }

    private Playback Play(string name, bool loops = false, float pitch = 1, int take = 0)
    {
        var sound = Sounds.Find(name);
        sound.Record().Wait();
        var playback = new Playback(sound, 0.5f, pitch, loops, take);
        _mixer.Add(playback);
        return playback;
    }

    private Vector2[] Mix(float seconds)
    {
        var heard = new Vector2[(int)(seconds * Recording.Rate)];
        foreach (var block in heard.Chunk(480).Select((block, number) => (block, number)))
        {
            _mixer.Mix(block.block);
            block.block.CopyTo(heard, block.number * 480);
        }

        return heard;
    }

    private static float Peak(IEnumerable<Vector2> heard) => heard.Max(sample => MathF.Max(MathF.Abs(sample.X), MathF.Abs(sample.Y)));
}
