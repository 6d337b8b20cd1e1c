namespace TobHelper;

/// <summary>
/// Plays the sounds and the music of the game, as far as the player wants to hear them. Every kind may be played as either:
/// sounds that are switched off don't begin at all, while music goes on unheard and can come back at any time.
/// </summary>
public sealed class AudioManager(IStorage storage, GameLoop loop) : IInitializable, IDisposable
{
    private const float LongestEcho = 1; // seconds

    private readonly Randomness _pitches = new(1); // of its own, or each new sound would change how battles go
    private readonly List<Playback> _sounds = [];
    private readonly List<Playback> _musics = [];
    private bool _isMusicHushed;

    /// <summary>Of the game that runs: whoever makes a sound asks here.</summary>
    public static AudioManager Instance => GameLoop.Current.Persistent.Services.Get<AudioManager>();

    public bool IsSoundsEnabled
    {
        get => storage.Data.audio.isSoundEnabled;
        set => storage.Data.audio.isSoundEnabled = value;
    }

    public bool IsMusicsEnabled
    {
        get => storage.Data.audio.isMusicEnabled;
        set => storage.Data.audio.isMusicEnabled = value;
    }

    private bool IsMusicMuted => _isMusicHushed || !IsMusicsEnabled;

    // So that the first click need not wait for the files.
    public void Initialize() => Task.Run(() => SoundLibrary.Game);

    public void Dispose() => StopAll();

    /// <param name="dontDuplicate">Does nothing while the same sound is still playing.</param>
    /// <param name="loop">Plays until <see cref="StopSound"/>.</param>
    /// <param name="volume">Of how loud it usually is: soft for a light touch.</param>
    /// <param name="pitch">Below 1 it is deeper, for something large.</param>
    public void PlaySound(AudioType type, bool dontDuplicate = false, bool loop = false, float volume = 1, float pitch = 1)
    {
        if (IsSoundsEnabled && !(dontDuplicate && IsPlaying(_sounds, type)))
            Play(type, loop, _sounds, volume, pitch);
    }

    /// <summary>One of them.</summary>
    public void PlayRandomSound(AudioType[] types)
    {
        if (types is { Length: > 0 })
            PlaySound(types[loop.Random.Range(0, types.Length)]);
    }

    /// <summary>Does nothing while the same music is still playing.</summary>
    public void PlayMusic(AudioType type, bool loop = true)
    {
        if (!IsMusicPlaying(type) && Play(type, loop, _musics) is { } playback)
            playback.Muted = IsMusicMuted;
    }

    /// <summary>Lets the music go on unheard for a while, even if the player wants to hear it.</summary>
    public void HushMusic(bool isHushed)
    {
        _isMusicHushed = isHushed;
        Mute(_musics, IsMusicMuted);
    }

    public bool IsMusicPlaying(AudioType type) => IsPlaying(_musics, type);

    public void StopSound(AudioType type) => Stop(_sounds, type);

    public void StopMusic(AudioType type) => Stop(_musics, type);

    /// <summary>Ends all but short sounds, which ring out: the press that led here has often only just begun.</summary>
    public void StopAll()
    {
        foreach (var playback in _sounds.Concat(_musics).Where(playback => playback.Loops || playback.Sound.Seconds > LongestEcho))
            playback.Stop();
    }

    public void SetSoundState(bool state)
    {
        IsSoundsEnabled = state;
        storage.SaveSoon();
        Mute(_sounds, !state);
    }

    public void SetMusicState(bool state)
    {
        IsMusicsEnabled = state;
        storage.SaveSoon();
        Mute(_musics, IsMusicMuted);
    }

    private Playback Play(AudioType type, bool isLoop, List<Playback> channel, float volume = 1, float pitch = 1)
    {
        if (SoundLibrary.Game.Find(type.ToString()) is not { } sound)
            return null;

        var playback = loop.Speaker.Play(sound, sound.Volume * volume, pitch * _pitches.Range(sound.Pitch.X, sound.Pitch.Y), isLoop);
        channel.RemoveAll(static playback => !playback.IsPlaying);
        channel.Add(playback);
        return playback;
    }

    private static bool IsPlaying(List<Playback> channel, AudioType type)
    {
        foreach (var playback in channel)
        {
            if (playback.IsPlaying && playback.Sound.Name == type.ToString())
                return true;
        }

        return false;
    }

    private static void Stop(List<Playback> channel, AudioType type)
    {
        foreach (var playback in channel)
        {
            if (playback.Sound.Name == type.ToString())
                playback.Stop();
        }
    }

    private static void Mute(List<Playback> channel, bool isMuted)
    {
        foreach (var playback in channel)
            playback.Muted = isMuted;
    }
}
