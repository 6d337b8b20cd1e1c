using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class GameFlowTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<object> _heard = [];

    private GameManager Flow => _game.Service<GameManager>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void MissionsWakeUpWithTheMenuOnceThePlayerIsFarEnough()
    {
        _game.Signals.Subscribe<MissionsActivationSignal>(signal => _heard.Add(signal));
        _game.Data.chapters.endlessLevelIndex = 4;
        _game.Do(() => Flow.ChangeState(GameState.Playing));
        _game.Do(() => Flow.ChangeState(GameState.StandBy));
        Assert.Empty(_heard);

        _game.Data.chapters.endlessLevelIndex = 5;
        _game.Do(() => Flow.ChangeState(GameState.StandBy));
        Assert.Single(_heard);
    }

    [Theory]
    [InlineData(GameMode.Default, true)]
    [InlineData(GameMode.Endless, false)]
    [InlineData(GameMode.LuckyRoll, true)]
    public void OnlyAnotherBattleGivesUpTheSavedOne(GameMode mode, bool isKept)
    {
        _game.Data.levelProgress.HasActiveGame = true;
        _game.Do(() => Flow.StartLevel(mode));
        Assert.Equal((isKept, mode), (_game.Data.levelProgress.HasActiveGame, ModeNow()));
    }

    [Theory]
    [InlineData(null, true, true, 1.5f)]
    [InlineData(null, true, false, 1)]
    [InlineData(null, false, true, 1)]
    [InlineData(1.3f, true, true, 1.3f)]
    [InlineData(1.3f, false, true, 1.3f)]
    [InlineData(1.3f, true, false, 1)]
    public void OnlyFightsCanRunFaster(float? fixedSpeed, bool isSpedUp, bool isWave, float speed)
    {
        _game.Do(() =>
        {
            _game.Service<TimeManager>().FixedSpeed = fixedSpeed;
            _game.Signals.Fire(new WaveStateSignal(isWave ? WaveState.Playing : WaveState.Constructing, 0, 1));
            _game.Service<TimeManager>().SetSpeedUpActiveness(isSpedUp);
        });
        Assert.Equal(speed, _game.Loop.Time.Scale);
    }

    [Theory]
    [InlineData(WindowNews.Minimised)]
    [InlineData(WindowNews.Closing)]
    public void WhatIsWrittenDownWhenTheGamePausesIsSaved(WindowNews news)
    {
        _game.Signals.Subscribe<ApplicationPauseSignal>(signal => _game.Data.lastVersion = $"{signal.isPaused}");
        _game.Loop.Hear(news);
        Assert.Contains("\"lastVersion\":\"True\"", _game.SavedGame);
    }

    /// <summary>Any order of opening and closing, with and without waiting in between, while others hold the game as well.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void PopupsLeaveThePauseAndTheirCountAsTheyFoundThem(int seed)
    {
        var random = new Randomness(seed);
        IPopup[] popups =
        [
            _game.Find<SettingsPopup>(), _game.Find<GameSpeedPopup>(), _game.Find<NeedMoreSkipItPopup>(),
            _game.Find<WarningPopup>(), _game.Find<MiniInfoPopup>(), _game.Find<ConfirmTooltip>(),
        ];
        _game.Do(Flow.PauseGame);
        for (var i = 0; i < 300; i++)
        {
            var popup = random.Pick(popups);
            _game.Do(random.Chance(0.5f) ? popup.Show : popup.Hide);
            _game.RunFrames(random.Range(0, 20));
            Assert.Equal(0, _game.Loop.Time.Scale);
        }

        foreach (var popup in popups)
            _game.Do(popup.Hide);
        Assert.False(HasOpenPopups());
        _game.RunSeconds(1);
        Assert.All(popups, popup => Assert.False(popup.Shown || popup.Object.Active));

        Assert.Equal(0, _game.Loop.Time.Scale);
        _game.Do(Flow.UnPauseGame);
        Assert.Equal(1, _game.Loop.Time.Scale);
    }

    private GameMode ModeNow()
    {
        using var _ = _game.Loop.Enter();
        return GameManager.Mode;
    }

    private bool HasOpenPopups()
    {
        using var _ = _game.Loop.Enter();
        return PopupManager.Instance.HasOpenPopups;
    }
}
