using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>
/// Plays the sounds of the game. Until it is opened, and where there is no sound device, it plays in silence:
/// everything goes on for as long as it would be heard, in the time of the game.
/// </summary>
public sealed unsafe class Speaker : IDisposable
{
    private const float LoudnessInBackground = 0.3f;
    private const float Moment = 0.04f; // seconds in which the same sound comes once, however many ask for it

    private readonly Mixer _mixer = new();
    private readonly Dictionary<string, int> _timesPlayed = [];
    private readonly Dictionary<Sound, (Playback Playback, double Start)> _latest = [];
    private readonly Vector2[] _block = new Vector2[512];
    private double _seconds;
    private SDL_AudioStream* _stream;
    private GCHandle _handle;
    private bool _isPaused;
    private bool _isMinimised;
    private bool _isInBackground;

    /// <summary>Holds everything where it is.</summary>
    public bool Paused
    {
        get => _isPaused;
        set
        {
            _isPaused = value;
            SetLoudness();
        }
    }

    public IReadOnlyList<Playback> Playing => _mixer.Playing;

    /// <summary>Lets the player hear it, if there is a sound device.</summary>
    public void Open()
    {
        // The device asks 21 ms ahead. With half of that, sound cracks while all cores are busy.
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Recording.Rate };
        _handle = GCHandle.Alloc(this);
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(_handle));

        if (_stream == null)
            Log.Warning($"There is no sound: {SDL_GetError()}");
        else
            SDL_ResumeAudioStreamDevice(_stream);
    }

    /// <summary>
    /// Plays a sound once or, as a loop, until it is stopped. Several of the same overlap, and each is the next take; those of one moment
    /// are a single one, which grows.
    /// </summary>
    public Playback Play(Sound sound, float volume, float pitch = 1, bool loop = false)
    {
        if (!loop && _latest.TryGetValue(sound, out var latest) && latest.Playback.IsPlaying && _seconds < latest.Start + Moment)
        {
            latest.Playback.Grow(volume);
            return latest.Playback;
        }

        var take = _timesPlayed[sound.Name] = TimesPlayed(sound.Name) + 1;
        var playback = new Playback(sound, volume, pitch, loop, take - 1);
        if (!loop)
            _latest[sound] = (playback, _seconds);
        _mixer.Add(playback);
        return playback;
    }

    public int TimesPlayed(string name) => _timesPlayed.GetValueOrDefault(name);

    public void StopAll()
    {
        foreach (var playback in Playing)
            playback.Stop();
    }

    public void Dispose()
    {
        if (!_handle.IsAllocated)
            return;

        SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _stream = null;
        _handle.Free();
    }

    /// <summary>Steps what plays in silence. What is heard keeps time by itself.</summary>
    internal void Step(float seconds)
    {
        _seconds += seconds;
        if (_stream == null)
            _mixer.Skip(seconds);
    }

    /// <summary>Gets softer with its window in the background, and silent while that is minimised.</summary>
    internal void Hear(WindowNews news)
    {
        _isMinimised = news == WindowNews.Minimised || _isMinimised && news != WindowNews.Restored;
        _isInBackground = news == WindowNews.FocusLost || _isInBackground && news != WindowNews.FocusGained;
        SetLoudness();
    }

    private void SetLoudness() => _mixer.Loudness = _isPaused || _isMinimised ? 0 : _isInBackground ? LoudnessInBackground : 1;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint handle, SDL_AudioStream* stream, int bytes, int _)
    {
        var speaker = (Speaker)GCHandle.FromIntPtr(handle).Target!;
        for (var missing = bytes / sizeof(Vector2); missing > 0; missing -= speaker._block.Length)
        {
            var block = speaker._block.AsSpan(0, Math.Min(missing, speaker._block.Length));
            speaker._mixer.Mix(block);
            fixed (Vector2* samples = block)
                SDL_PutAudioStreamData(stream, (nint)samples, block.Length * sizeof(Vector2));
        }
    }
}
