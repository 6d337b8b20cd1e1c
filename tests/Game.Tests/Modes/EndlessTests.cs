using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>A match of Endless Harvest: its drafts, its deck, its coins and its timetable.</summary>
public sealed class EndlessTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly ScriptedPlayer _player;

    public EndlessTests()
    {
        _game.Reach(GameMode.Endless, stage: 1);
        _player = new(_game);
        _player.Start(GameMode.Endless, stage: 1);
    }

    private EndlessMatchController Match => (EndlessMatchController)_game.Service<StageManager>().ActiveStage;
    private EndlessDeck Deck => _game.Service<EndlessDeck>();
    private int Coins => (int)_game.Service<CurrencyManager>().Get(CurrencyType.Coin);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFightBeginsWithTheSecondPick()
    {
        foreach (var type in new[] { PlaceableType.Plant, PlaceableType.Sprinkler })
        {
            _game.RunSeconds(60); // without an end to the patience
            Assert.Equal((false, Match.Settings.timeToSurvive, 40), (Match.IsFighting, Match.RemainingTime, Coins));
            Assert.Equal(3, Cards().Select(card => card.Settings).Distinct().Count(settings => settings.type == type));
            _game.Click(Cards()[0].Object);
            Assert.DoesNotContain(Cards(), card => card.CanBePicked); // nor the deal again
            _game.RunSeconds(2);
        }

        Assert.True(Match.IsFighting);
        Assert.Equal(2, Deck.Cards.Count);
        Assert.DoesNotContain(Deck.Cards[0].soldierType, Deck.OfferableHeroes);

        EndlessDraftView[] Cards() => [.. _game.Find<EndlessDraftController>().Views];
    }

    [Fact]
    public void ACardIsPaidWhenItStandsOnTheField()
    {
        _player.PlayWhile(() => !Match.IsFighting);
        var card = _game.Find<EndlessDeckController>().Views[0];
        var (coins, slot) = (Coins, Match.SlotsManagers[0].GetPlantSlot(RingType.Inner, 0));
        Drag(card.ScreenPoint, new(20, 600)); // beside the board
        Assert.Equal((coins, false), (Coins, slot.IsOccupied()));
        Drag(card.ScreenPoint, slot.ScreenPoint);
        Assert.Equal((coins - card.Settings.endlessCost, true), (Coins, slot.IsOccupied()));

        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 0));
        Drag(card.ScreenPoint, Match.SlotsManagers[0].GetPlantSlot(RingType.Inner, 2).ScreenPoint);
        Assert.Single(Match.SlotsManagers[0].Plants);
    }

    [Fact]
    public void CoinsComeMoreOftenAndMoreAtATimeWithPerks()
    {
        _player.PlayWhile(() => !Match.IsFighting);
        Assert.Equal(3 * 3, Earn(seconds: 9));
        Deck.AddCoinProductionAmountPerk(2);
        Deck.AddCoinProductionSpeedPerk(1);
        Assert.Equal(4 * 5, Earn(seconds: 8));
        Deck.AddCoinProductionSpeedPerk(100); // never without a pause
        Assert.InRange(Earn(seconds: 2), 5, 20);

        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(true)));
        Assert.Equal(0, Earn(seconds: 5));

        int Earn(float seconds)
        {
            var before = Coins;
            _game.RunSeconds(seconds);
            return Coins - before;
        }
    }

    [Fact]
    public void WavesComeAgainWithStrongerEnemiesUntilTimeIsUp()
    {
        var waves = new List<int>();
        var levels = new List<int>();
        _player.PlayWhile(() =>
        {
            Match.ForceClearWave();
            if (Match.IsFighting && Match.EndlessWaveIndex == waves.Count)
            {
                waves.Add(Match.WaveIndex);
                levels.Add(Match.GetCurrentEnemyLevel());
            }

            return Match.RemainingTime > 0;
        });

        var repeated = Match.Settings.repeatWaveIndex;
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 8, repeated, repeated + 1], waves.Take(11));
        Assert.Equal([14, 17, 20], levels.Take(3));
        _game.RunSeconds(0.1f);
        Assert.False(Match.IsRunning);
        Assert.True(_player.Report.won);
        Assert.Equal(0, _game.Service<EndlessManager>().LastCompletedIndex);
    }

    private void Drag(System.Numerics.Vector2 from, System.Numerics.Vector2 to)
    {
        _game.Loop.Input.MovePointer(from);
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        _game.Loop.Input.MovePointer(to);
        _game.RunFrames(2);
        _game.Loop.Input.Release();
        _game.RunFrames(2);
    }
}
