using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class GameSpeedTests : IDisposable
{
    private readonly TestGame _game = new();

    public GameSpeedTests() => _game.Loop.Clock.SetUtc(new(2030, 5, 1, 10, 0, 0));

    private GameSpeedManager Speed => _game.Service<GameSpeedManager>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(20, 70)] // what is added to a running period makes it longer
    [InlineData(31, 60)] // after it, a new one begins
    public void TimeAddsUpAsLongAsSomeIsLeft(int minutesPassed, int minutesLeft) => _game.Do(() =>
    {
        Speed.TakeFree();
        _game.Loop.Clock.Offset = TimeSpan.FromMinutes(minutesPassed);
        Speed.SetOrAddDuration(30);
        Speed.SetOrAddDuration(30);
        Assert.Equal(minutesLeft, Speed.GetRemainingTime() / 60, 0.1);
    });

    [Theory]
    [InlineData("", true)]
    [InlineData("""{ "segmentation": { "gameSpeedRVEnabled": false } }""", false)]
    public void TheConfigurationMayTakeTheAdAway(string catalog, bool hasAd)
    {
        using var game = new TestGame(_ => Config.Service.Initialize(catalog));
        game.Do(() => Assert.Equal(hasAd, game.Service<GameSpeedManager>().HasAd()));
    }

    [Fact]
    public void DesignersSayHowLongItLastsAndNothingBringsNothing()
    {
        ContentCheck.Draft("data/game-speed.json", """{ "FreeMinutes": 5 }""");
        using var game = new TestGame();
        game.Do(() =>
        {
            var speed = game.Service<GameSpeedManager>();
            game.Signals.Fire(new RewardClaimedSignal(new() { type = RewardType.SpeedUp }, ResourceInfo.Undefined));
            Assert.False(speed.IsActive);
            speed.TakeFree();
            Assert.Equal(5, speed.GetRemainingTime() / 60, 0.1);
        });
    }

    [Fact]
    public void APeriodEndsByItselfButNotTheOneForEver() => _game.Do(() =>
    {
        Speed.TakeFree();
        _game.Loop.Clock.Offset = TimeSpan.FromMinutes(30);
        Speed.Check();
        Assert.False(Speed.IsActive);

        Speed.SetOrAddDuration(-1);
        Speed.TakeForAd();
        _game.Loop.Clock.Offset = TimeSpan.FromDays(999);
        Speed.Check();
        Assert.True(Speed.IsActive);
        Assert.True(Speed.HasInfinite());
    });

    [Fact]
    public void ItsTimeStandsStillWhileAFightIsPaused()
    {
        _game.Reach(12);
        var player = new ScriptedPlayer(_game);
        player.Start();
        player.PrepareWave();
        _game.Do(Speed.TakeFree);
        Assert.Equal(20, PassIn(seconds: 20), 0.1);

        _game.Do(_game.Service<GameManager>().PauseGame);
        Assert.Equal(0, PassIn(seconds: 20), 0.1);

        float PassIn(float seconds)
        {
            var before = Speed.GetRemainingTime();
            _game.RunSeconds(seconds);
            return before - Speed.GetRemainingTime();
        }
    }
}
