using Sproutmere.Engine;
using Sproutmere.Farm;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly TestGame _game = new();

    private AudioManager Audio => _game.Service<AudioManager>();
    private IEnumerable<string> Playing => _game.Loop.Speaker.Playing.Select(playback => playback.Sound.Name);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void SoundsThatAreSwitchedOffNeverBegin()
    {
        _game.Do(() =>
        {
            Audio.SetSoundState(false);
            Audio.PlaySound(AudioType.Heal);
            Audio.PlayMusic(AudioType.Music);
            Assert.Equal(["Music"], Playing);

            Audio.SetSoundState(true);
            Audio.PlaySound(AudioType.Heal);
            Audio.PlaySound(AudioType.Heal, dontDuplicate: true);
            Assert.Equal(["Music", "Heal"], Playing);
        });
    }

    [Fact]
    public void MusicThatIsSwitchedOffGoesOnUnheard()
    {
        _game.Do(() =>
        {
            Audio.PlayMusic(AudioType.Music);
            Audio.SetMusicState(false);
            Audio.PlayMusic(AudioType.Ambiance);
            Assert.All(_game.Loop.Speaker.Playing, playback => Assert.True(playback.Muted && playback.Loops));

            Audio.SetMusicState(true);
            Audio.StopMusic(AudioType.Music);
            Assert.Equal((false, true), (Audio.IsMusicPlaying(AudioType.Music), Audio.IsMusicPlaying(AudioType.Ambiance)));
            Assert.False(Assert.Single(_game.Loop.Speaker.Playing).Muted);
        });
    }

    [Fact]
    public void OnlyThePressThatLedToAnotherSceneRingsOutThere()
    {
        _game.Do(() =>
        {
            Audio.PlayMusic(AudioType.Music);
            Audio.PlaySound(AudioType.WaterLoop, loop: true);
            Audio.PlaySound(AudioType.LevelEnd); // would go on over the next music
            Audio.PlaySound(AudioType.MainMenuFightButtonClick);
            SceneLoader.LoadAsync(Scenes.MainMenu);
        });
        _game.RunFrames(3);
        Assert.Equal((SceneLoader.Loading, $"{AudioType.MainMenuFightButtonClick}"), (_game.Loop.Scene.Name, Assert.Single(Playing)));
    }

    [Fact]
    public void WhoLeavesTheFarmAtOnceHearsTheMenuOnce()
    {
        _game.Open(MainMenuScene.Template());
        _game.RunSeconds(0.5f);
        _game.Do(() => _game.Loop.Scene.Popup<FarmPopup>().Show());
        _game.RunSeconds(0.1f);
        _game.Do(() => _game.Loop.Back.GoBack());
        _game.RunSeconds(1);
        Assert.Equal(["Music"], Playing.Where(name => name == "Music"));
    }

    [Fact]
    public void PopupsAndTheirButtonsAreHeard()
    {
        _game.Open<WarningPopup>();
        _game.Do(() => Toast.Show("Hello!"));
        _game.RunFrames(1);
        Assert.Equal(2, _game.Loop.Speaker.TimesPlayed("MenuElementAppearance"));
        _game.Click(_game.Find<WarningPopup>().Object.FindAll<BaseButton>().Last());
        Assert.Equal(1, _game.Loop.Speaker.TimesPlayed("NoButtonClick"));
    }

    [Fact]
    public void OnlyOneTremblingRunsAndItStandsStillWithTheGame()
    {
        var haptics = _game.Service<HapticManager>();
        _game.Do(() => haptics.Vibrate(HapticType.Heavy, time: 60, rate: 0.5f));
        _game.Do(() => haptics.Vibrate(HapticType.Heavy, time: 1, rate: 0.5f));
        Assert.Equal((1, 0), (CountJolts(1.3f), CountJolts(2)));

        _game.Do(() => haptics.Vibrate(HapticType.Heavy, time: 60, rate: 0.5f));
        _game.Loop.Time.Scale = 0;
        Assert.Equal(0, CountJolts(2));

        _game.Loop.Time.Scale = 1;
        _game.Do(() => haptics.SetHapticState(false));
        Assert.Equal(0, CountJolts(2));
    }

    private int CountJolts(float seconds)
    {
        var (jolts, stillFrames) = (0, 10);
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            _game.RunFrames(1);
            var isStill = MathF.Abs(_game.Loop.Display.Jolt.Y) < 0.01f;
            jolts += !isStill && stillFrames > 3 ? 1 : 0;
            stillFrames = isStill ? stillFrames + 1 : 0;
        }

        return jolts;
    }
}
