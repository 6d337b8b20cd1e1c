using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Tests;

/// <summary>A match of Endless Harvest: its drafts, its deck, its coins and its timetable.</summary>
public sealed class EndlessTests : IDisposable
{
    private readonly TestGame _game = new();
    private ScriptedPlayer _player;

    private EndlessMatchController Match => (EndlessMatchController)_game.Service<StageManager>().ActiveStage;
    private EndlessDeck Deck => _game.Service<EndlessDeck>();
    private int Coins => (int)_game.Service<CurrencyManager>().Get(CurrencyType.Coin);

    private EndlessModeSettings Settings => _game.Service<EndlessModeSettings>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFightBeginsWithTheSecondPick()
    {
        Enter(stage: 1);
        foreach (var type in new[] { PlaceableType.Plant, PlaceableType.Sprinkler })
        {
            _game.RunSeconds(60); // without an end to the patience
            Assert.Equal((false, Match.Settings.timeToSurvive, Match.Settings.startMoney), (Match.IsFighting, Match.RemainingTime, Coins));
            Assert.Equal(3, Cards().Select(card => card.Settings).Distinct().Count(settings => settings.type == type));
            _game.Click(Cards()[0].Object);
            Assert.DoesNotContain(Cards(), card => card.CanBePicked); // nor the deal again
            _game.RunSeconds(2);
        }

        Assert.True(Match.IsFighting);
        Assert.Equal(2, Deck.Cards.Count);
        Assert.DoesNotContain(Deck.Cards[0].soldierType, Deck.GetOfferableSoldiers());

        EndlessDraftView[] Cards() => [.. _game.Find<EndlessDraftController>().Views];
    }

    [Fact]
    public void OneCardIsPickedEvenBeforeTheOthersHaveShownThemselves()
    {
        Enter(stage: 1);
        var cards = _game.Find<EndlessDraftController>().Views;
        while (!cards.Any(card => card.CanBePicked))
            _game.RunFrames(1);
        Assert.Contains(cards, card => !card.CanBePicked);

        _game.Click(cards.First(card => card.CanBePicked).Object);
        for (var frame = 0; frame < 40; frame++)
        {
            _game.RunFrames(1);
            Assert.DoesNotContain(cards, card => card.CanBePicked);
        }
    }

    [Fact]
    public void TheNextCardsWaitUntilTheSettingsAreClosed()
    {
        Enter(stage: 1);
        var draft = _game.Find<EndlessDraftController>();
        _game.RunSeconds(5);
        _game.Click(draft.Views[0].Object);
        var settings = _game.Open<SettingsPopup>();
        _game.RunSeconds(3);
        Assert.False(draft.Shown);

        _game.Click(settings.CloseButton.Object);
        _game.RunSeconds(1);
        Assert.True(draft.Shown);
    }

    /// <summary>The next press would plant it through the sprinklers, and cost coins.</summary>
    [Fact]
    public void WhoTakesTheFirstHeroTooEarlyHoldsHimNoMoreWhenTheSprinklersCome()
    {
        Enter(stage: 1);
        var (draft, hand) = (_game.Find<EndlessDraftController>(), _game.Service<DragDropController>());
        _game.RunSeconds(5);
        _game.Click(draft.Views[0].Object);
        while (Deck.Cards.Count == 0)
            _game.RunFrames(1);
        _game.RunFrames(3);
        _game.Click(_game.Find<EndlessDeckController>().Views[0].ScreenPoint);
        Assert.False(hand.CanPickPath);

        _game.RunSeconds(1);
        Assert.Equal((true, true), (draft.Shown, hand.CanPickPath));
    }

    [Fact]
    public void NobodyBeginsWithAHeroWhoCannotHoldTheFieldAlone()
    {
        Enter(stage: 2);
        Assert.Contains(SoldierType.Coconut, Deck.GetOfferableSoldiers());
        Assert.DoesNotContain(SoldierType.Coconut, Deck.GetFirstCards(PlaceableType.Plant).Select(plant => plant.soldierType));
    }

    [Fact]
    public void ACardIsPaidWhenItStandsOnTheField()
    {
        Fight(stage: 1);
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
    public void NothingInHandStandsBeforeABossWhoIsAnnounced()
    {
        Fight(stage: 1);
        var hand = _game.Service<DragDropController>();
        var boss = _game.Service<EnemyRepository>().Settings.First(enemy => enemy.IsBoss());
        _game.Do(() => _game.Find<BossApproachWarningView>().Show(boss));
        _game.Click(_game.Find<EndlessDeckController>().Views[0].ScreenPoint); // the banner isn't there yet
        Assert.False(hand.CanPickPath);
        _game.RunSeconds(1);
        Assert.True(hand.CanPickPath);
    }

    [Fact]
    public void NothingIsPlantedBehindThePerksOfANewLevel()
    {
        Fight(stage: 1);
        var hand = _game.Service<DragDropController>();
        _game.Loop.Input.MovePointer(_game.Find<EndlessDeckController>().Views[0].ScreenPoint);
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        Assert.False(hand.CanPickPath);
        _game.Do(() => _game.Signals.Fire(new ShowPerkSelectionPopupSignal()));
        Assert.True(hand.CanPickPath);
    }

    /// <summary>A farm takes only one kind.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 1)]
    public void OnlySprinklersWithAFarmLeftForThemAreOffered(int stage, int others)
    {
        Fight(stage);
        _game.Do(() =>
        {
            for (var i = 0; i < others; i++)
                Deck.AddDeckItem(Deck.GetOfferableSprinklers()[0]);
            Assert.Empty(Deck.GetOfferableSprinklers());
            Assert.NotEmpty(Deck.GetOfferableSoldiers());
            Match.SlotsManagers[0].GetSprinklerSlot(0).Place(
                _game.Service<PlaceableFactory>().Create(Deck.Cards.First(card => card.type == PlaceableType.Sprinkler)), playSound: false);
            Assert.Empty(Deck.GetOfferableSprinklers());
        });
    }

    [Fact]
    public void AHeroAndASprinklerTakenTogetherBothFindRoomInTheDeck()
    {
        Fight(stage: 8);
        _game.Do(() =>
        {
            while (Deck.GetOfferableSoldiers().Count > 0)
            {
                var (hero, sprinklers) = (Deck.GetOfferableSoldiers()[0], Deck.GetOfferableSprinklers().Take(1).ToArray());
                Deck.AddDeckItem(hero);
                Array.ForEach(sprinklers, Deck.AddDeckItem);
            }
        });
        Assert.Equal(EndlessDeck.Size, Deck.Cards.Count);
    }

    [Fact]
    public void CoinsComeMoreOftenAndMoreAtATimeWithPerks()
    {
        Fight(stage: 1);
        Assert.Equal(3 * Settings.CoinProduction, Earn(seconds: 3 * Settings.SecondsPerCoin));
        Deck.AddCoinProductionAmountPerk(2);
        Deck.AddCoinProductionSpeedPerk(1);
        Assert.Equal(4 * (Settings.CoinProduction + 2), Earn(seconds: 4 * (Settings.SecondsPerCoin - 1)));
        Deck.AddCoinProductionSpeedPerk(100); // never without a pause
        Assert.InRange(Earn(seconds: 2), 1, 100);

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
        _game.Reach(90); // whose level changes nothing
        Enter(stage: 10);
        var waves = new List<int>();
        var levels = new List<int>();
        var late = 0; // enemies that were weaker than their wave
        _game.Signals.Subscribe<EnemySoldierSpawnedSignal>(signal =>
        {
            var (health, due) = (signal.enemy.Stats.GetStat(StatType.Health), _game.Service<SoldierManager>().CreateStatsController(signal.enemy.Settings));
            late += health.CurrentValue / health.CurrentFactor < due.GetCurrentValue(StatType.Health) - 1 ? 1 : 0;
        });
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

        var (repeated, first, step) = (Match.Settings.repeatWaveIndex, Match.Settings.enemyLevel, Match.Settings.enemyLevelIncreaseAmount);
        Assert.Equal([.. Enumerable.Range(0, Match.WaveCount), repeated, repeated + 1], waves.Take(Match.WaveCount + 2));
        Assert.Equal([first, first + step, first + 2 * step], levels.Take(3));
        Assert.Equal(0, late);
        _game.RunSeconds(0.1f);
        Assert.False(Match.IsRunning);
        Assert.True(_player.Report.won);
        Assert.DoesNotContain(_game.Loop.Speaker.Playing, sound => sound.Sound.Name == $"{AudioType.WaterMechanismLoop}");
        Assert.Equal(9, _game.Service<EndlessManager>().LastCompletedIndex);
    }

    /// <summary>Otherwise a narrow defeat would look like a victory.</summary>
    [Fact]
    public void TheClockStopsWithTheLastFarm()
    {
        Fight(stage: 1);
        _game.Do(() => Match.Bases[0].HealthTarget.ForceDamage(float.MaxValue));
        var left = Match.RemainingTime;
        _game.RunSeconds(2);
        Assert.Equal((false, left), (Match.IsRunning, Match.RemainingTime));
    }

    [Fact]
    public void TheHandWaitsForAPlayerWhoHasJustBecomeAbleToPay()
    {
        Fight(stage: 1);
        var hand = _game.Find<TutorialPanel>().Hand;
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 0));
        while (!Deck.Cards.Any(Deck.CanPay))
            _game.RunFrames(1);

        _game.RunSeconds(Settings.HintTimer - 0.5f);
        Assert.False(hand.IsShown);
        _game.RunSeconds(1);
        Assert.True(hand.IsShown);
    }

    /// <summary>The shovel lost the plant that it carried if a card had taken its new plot.</summary>
    [Fact]
    public void WhoHasAToolInHandTakesNoCard()
    {
        Fight(stage: 1);
        var card = _game.Find<EndlessDeckController>().Views[0];
        var slots = Match.SlotsManagers[0].GetPlantSlots();
        _game.Do(() => slots[0].Place(_game.Service<PlaceableFactory>().Create(card.Settings), playSound: false));
        _game.Do(_game.Service<ShovelManager>().Activate);
        _game.RunSeconds(Settings.HintTimer + 1);
        Assert.False(_game.Find<TutorialPanel>().Hand.IsShown);

        Drag(card.ScreenPoint, slots[2].ScreenPoint);
        Assert.Single(Match.SlotsManagers[0].Plants);

        _game.Do(_game.Service<ShovelManager>().Cancel);
        _game.RunSeconds(Settings.HintTimer + 1);
        Assert.True(_game.Find<TutorialPanel>().Hand.IsShown);
        Drag(card.ScreenPoint, slots[2].ScreenPoint);
        Assert.Equal(2, Match.SlotsManagers[0].Plants.Count);
    }

    [Fact]
    public void TheHandRestsWhenDevelopersLoseTheMatch()
    {
        Fight(stage: 1);
        _game.Do(Match.ForceFailLevel);
        _game.RunSeconds(Settings.HintTimer + 1);
        Assert.False(_game.Find<TutorialPanel>().Hand.IsShown);
    }

    [Fact]
    public void TheSpeedButtonHidesNobody()
    {
        Fight(stage: 1);
        var button = _game.Find<GameSpeedButton>();
        _game.Do(() => _game.Service<ISoldierPool>().GetPlayer(_game.Service<SoldierRepository>().Settings[0], 1, Match.Bases[0])
            .Transform.Point = _game.Loop.Display.ToWorld(button.ScreenPoint));
        _game.RunFrames(5);
        Assert.InRange(button.Object.Get<Group>().Alpha, 0, 0.9f);
    }

    [Fact]
    public void NothingLiesOverTheCardsOfANewLevel()
    {
        Fight(stage: 1);
        _game.Do(() =>
        {
            while (Match.CanSpawnPlants)
                _game.Service<ISoldierPool>().GetPlayer(_game.Service<SoldierRepository>().Settings[0], 1, Match.Bases[0]);
        });
        _game.RunFrames(1);
        Assert.NotNull(_game.Loop.Persistent.Find<Toast>()); // the field is full

        _game.Do(() => _game.Signals.Fire(new ShowLevelUpSignal(() => { })));
        _game.RunFrames(1);
        Assert.Null(_game.Loop.Persistent.Find<Toast>());
    }

    private void Enter(int stage)
    {
        _game.Reach(GameMode.Endless, stage);
        _player = new(_game);
        _player.Start(GameMode.Endless, stage);
    }

    private void Fight(int stage)
    {
        Enter(stage);
        _player.PlayWhile(() => !Match.IsFighting);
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
