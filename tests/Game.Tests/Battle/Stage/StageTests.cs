using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

public sealed class StageTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly ScriptedPlayer _player;
    private WaveState _wave;
    private double _waveStart;

    public StageTests()
    {
        _game.Reach(1);
        _player = new ScriptedPlayer(_game);
        _game.Signals.Subscribe<WaveStateSignal>(signal => (_wave, _waveStart) = (signal.state, _game.Loop.Time.Seconds));
    }

    private StageController Stage => (StageController)_game.Service<StageManager>().ActiveStage;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 9)]
    [InlineData(8, 13)] // who should have come in a pause comes right after it
    public void AGroupWaitsAsLongAsTheOneBeforeItSays(float pause, double last)
    {
        var arrivals = new List<double>();
        _game.Signals.Subscribe<EnemySoldierSpawnedSignal>(_ => arrivals.Add(Math.Round(_game.Loop.Time.Seconds - _waveStart)));
        Enter();
        _player.PrepareWave();

        _game.RunSeconds((float)(5 - _game.Loop.Time.Seconds + _waveStart));
        Assert.Equal([2, 4], arrivals);
        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(pause > 0)));
        _game.RunSeconds(pause);
        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(false)));
        _game.RunSeconds(5);
        Assert.Equal([2, 4, last], arrivals);
    }

    [Fact]
    public void WhoHasBeatenAGroupDoesNotWaitForTheNext()
    {
        Enter();
        _player.PrepareWave();
        _game.RunSeconds((float)(4.5 - _game.Loop.Time.Seconds + _waveStart));
        _game.Do(Stage.ForceClearWave);
        _game.RunSeconds(0.2f);
        Assert.Single(Stage.EnemySoldiers);
    }

    [Fact]
    public void CoinsOfTheLastBattleDontMeltAwayBeforeThePlayersEyes()
    {
        _game.Reach(4);
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 60));
        _game.Open(GameScene.Template<ShortStage>());
        var shown = new HashSet<(string, Vector2)>();
        for (var frame = 0; frame < 100; frame++)
        {
            _game.RunFrames(1);
            if (CurrencyLabel.Find(_game.Loop.Scene, CurrencyType.Coin) is { } counter)
                shown.Add((counter.ValueText.Text, counter.Icon.Transform.LocalScale)); // nor does their icon throb
        }

        Assert.Single(shown);
    }

    [Fact]
    public void NobodyFightsWithCardsLeftOrAnEmptyFieldWithoutHavingBeenTold()
    {
        Enter();
        _game.Click(fight);
        _game.Click(fight);
        _game.RunSeconds(0.5f);
        Assert.Equal(WaveState.Constructing, _wave);

        _game.Click(continue_anyways);
        Assert.Equal(WaveState.Playing, _wave);
    }

    /// <summary>The pointer still rests where the last fight was begun.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // he needs longer to stop
    public void WhoTapsToGetOnBeginsNoFightBeforeHeCanSeeTheNewCards(bool isHasty)
    {
        _game.Reach(4); // where nobody advises to use them
        Enter();
        var place = _game.FindWords(fight).ScreenPoint;
        _player.PrepareWave();
        _game.RunSeconds(10);
        _game.Do(Stage.ForceClearWave);
        while (_wave == WaveState.Playing)
        {
            if (isHasty)
                _game.Click(place);
            _game.RunFrames(1);
        }

        _game.RunSeconds(0.4f);
        _game.Click(place);
        Assert.Equal(isHasty ? WaveState.Constructing : WaveState.Playing, _wave);
        _game.RunSeconds(0.6f);
        _game.Click(place);
        Assert.Equal(WaveState.Playing, _wave);
    }

    [Theory]
    [InlineData(784)] // the numbers of damage would be switched on
    [InlineData(968)] // free time of double speed would be spent
    public void WhoPressesFightAgainAndAgainPressesNothingThatComesUpThere(float x)
    {
        _game.Reach(FirstLevels.Read().GameSpeed);
        Enter();
        _player.PlaceOffer();
        var place = new Vector2(x, _game.FindWords(fight).ScreenPoint.Y);
        for (var press = 0; press < 6; press++)
        {
            _game.Click(place);
            _game.RunSeconds(0.12f);
            Assert.False(IsSwitched());
        }

        Assert.Equal(WaveState.Playing, _wave);
        _game.RunSeconds(1);
        _game.Click(place);
        Assert.True(IsSwitched());

        bool IsSwitched() => _game.Find<FloatingTextController>().IsDamageTextEnabled || _game.Service<GameSpeedManager>().IsActive;
    }

    [Fact]
    public void WhoWantsSpeedAtOnceNeedNotStopPressing()
    {
        _game.Reach(FirstLevels.Read().GameSpeed);
        Enter();
        _player.PlaceOffer();
        while (_wave != WaveState.Playing)
            _game.Click(_game.FindWords(fight).ScreenPoint);
        var speed = _game.Find<GameSpeedButton>().Object.ScreenBox.Centre;
        for (var press = 0; press < 2; press++)
        {
            _game.RunSeconds(0.3f);
            _game.Click(speed);
        }

        Assert.True(_game.Service<GameSpeedManager>().IsActive);
        _game.RunSeconds(0.1f);
        _game.Click(speed); // a double click
        Assert.True(_game.Loop.Time.Scale > 1);
    }

    [Fact]
    public void WhoPutsTheCardOfAPlantAwayDoesNotPressWhatLiesBelowIt()
    {
        var fightButton = new Vector2(700, 90);
        Enter();
        var carrot = _game.Service<PlaceableSettingsRepository>().GetSoldierSettingsForData(SoldierType.Carrot, 1);
        _game.Do(() => _game.Signals.Fire(new ShowCharacterInfoMiniPopupSignal(carrot, new(540, 1000), OnHide: null)));
        _game.RunSeconds(1);

        // With cards left, the button asks at its second press.
        foreach (var asksToFight in new[] { false, false, true })
        {
            _game.Click(fightButton);
            _game.RunSeconds(0.5f);
            Assert.False(_game.Find<CharacterInfoMiniPopup>().Shown);
            Assert.Equal(asksToFight, _game.Find<WarningPopup>().Shown);
        }
    }

    [Fact]
    public void EscapeStopsTheBattleAndLetsItGoOn()
    {
        Enter();
        foreach (var speed in new[] { 0, 1, 0, 1 })
        {
            _game.Loop.Input.Press(Key.Escape);
            _game.RunSeconds(0.5f);
            _game.Loop.Input.Release(Key.Escape);
            Assert.Equal((speed, speed == 0), (_game.Loop.Time.Scale, _game.Find<SettingsPopup>().Shown));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void CoinsFlyOnlyWhenSomeWereWon(int amount)
    {
        Enter();
        _game.Do(() => _game.Find<GamePanel>().PayCoins(amount));
        _game.RunFrames(5);
        Assert.Equal(amount > 0, _game.Find<GamePanel>().GetCoinParticleController().IsAlive);
    }

    [Fact]
    public void AnAdBringsAPlantThatIsGrownAlready()
    {
        _game.Service<ChapterManager>().EndlessLevelIndex = 6;
        Enter();
        _player.PlaceOffer();
        var extra = _game.Loop.Scene.Find<StoreSelectionRVController>();
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.SkipIts, 1));
        _game.Do(() => extra.Show(prefersHot: false));
        _game.RunSeconds(0.5f);
        var card = extra.Object.Find<PlaceableItemView>();
        _game.Do(() => _game.Signals.Fire(new ShowMiniInfoPopupSignal("Gems", "For the shop", new(540, 1000))));
        _game.RunSeconds(0.5f);

        _game.Click(card.ScreenPoint); // only closes the bubble
        _game.RunSeconds(0.5f);
        _game.Loop.Hear(WindowNews.FocusGained);
        _game.Click(card.ScreenPoint); // only brings the window to the front
        _game.RunSeconds(0.5f);
        Assert.Equal(1, _game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));
        _game.Click(card);
        Assert.Equal(0, _game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));
        Assert.False(card.IsHidden);
        _game.Do(() => _game.Find<PlaceableSelectionPopup>().SetupForLevel(
            [.. Enumerable.Repeat(card.Settings, PlaceableSelectionPopup.CardCount)])); // other cards don't take it away
        Assert.True(card.IsActive);

        var twin = Stage.SlotsManagers[0].GetPlants().First(plant => plant.Settings == card.Settings);
        _player.Drag(() => card.ScreenPoint, () => twin.ScreenPoint);
        _game.RunSeconds(0.5f);
        Assert.True(card.IsHidden);
        Assert.Contains(Stage.SlotsManagers[0].GetPlants(), plant => plant.Settings.mergeLevel > card.Settings.mergeLevel);
    }

    [Fact]
    public void RerollsGetDearerUntilTheWaveIsCleared()
    {
        var prices = new List<int>();
        _game.Signals.Subscribe<RerollSignal>(signal => prices.Add(signal.cost));
        Enter();
        var rerolls = _game.Service<RerollController>();
        _game.Do(() =>
        {
            for (var i = 0; i < 4; i++)
                rerolls.Use(RerollType.Coin);
            rerolls.FreeCount++;
            rerolls.Use(RerollType.Gem);
            rerolls.Use(RerollType.Gem);
        });
        Assert.Equal([6, 12, 24, 24, 0, 20], prices);

        _player.PrepareWave();
        _game.RunSeconds(10);
        _game.Do(Stage.ForceClearWave);
        Assert.Equal((6, 30), (rerolls.GetSoftCost(), rerolls.GetHardCost()));
    }

    [Fact]
    public void ARerollNeverBringsTheSameCardsInAnyOrder()
    {
        _game.Do(() => _game.Service<SoldierManager>().ForceUnlock(SoldierType.Carrot));
        _game.Do(() => _game.Service<DeckManager>().SetSlot(SoldierType.Carrot, 1));
        _game.Data.tutorial.rerollNotUsedHintShown = true;
        Enter();
        _game.Do(() => _game.Service<RerollController>().FreeCount = 20);

        var offer = _game.Find<PlaceableSelectionPopup>();
        for (var before = Cards(); _game.Service<RerollController>().FreeCount > 0; before = Cards())
        {
            _game.Click(offer.RerollButton.ScreenPoint);
            var next = Cards();
            Assert.NotEqual(before, next);
            for (var press = 0; press < 2; press++) // more than he needs
            {
                _game.RunSeconds(0.25f);
                _game.Click(offer.RerollButton.ScreenPoint);
            }

            Assert.Equal(next, Cards());
            _game.RunSeconds(1);
        }

        string Cards() => string.Join(' ', Enumerable.Range(0, 4).Select(card => offer.GetView(card).Settings.path).Order());
    }

    [Fact]
    public void WhoWantsOtherCardsTwiceASecondGetsThemEachTime()
    {
        _game.Data.tutorial.rerollNotUsedHintShown = true;
        Enter();
        _game.Do(() => _game.Service<RerollController>().FreeCount = 5);
        for (var press = 0; press < 5; press++)
        {
            _game.Loop.Input.MovePointer(_game.Find<PlaceableSelectionPopup>().RerollButton.ScreenPoint);
            _game.Loop.Input.Press();
            _game.RunSeconds(0.15f); // as long as a calm hand holds a button
            _game.Loop.Input.Release();
            _game.RunSeconds(0.3f);
        }

        Assert.Equal(0, _game.Service<RerollController>().FreeCount);
    }

    /// <summary>Each piece of advice costs a press, once and for all.</summary>
    [Theory]
    [InlineData(3, new[] { place_everything_info, use_coins_info })]
    [InlineData(4, new LocalizationKey[0])]
    public void OnlyNewcomersAreHeldUp(int level, LocalizationKey[] advice)
    {
        _game.Reach(level);
        Enter();
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 100));
        _game.Do(() => Stage.SlotsManagers[0].GetEmptyPlantSlot(RingType.Inner).TryTake(_game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot)));
        foreach (var words in advice)
        {
            _game.Click(fight);
            Assert.Equal(WaveState.Constructing, _wave);
            Assert.NotNull(_game.FindWords(words));
        }

        _game.Click(fight);
        Assert.Equal(WaveState.Playing, _wave);
        _game.RunSeconds(10);
        _game.Do(Stage.ForceClearWave);
        _game.RunSeconds(4);
        Assert.Equal(WaveState.Constructing, _wave);
        _game.Click(fight);
        Assert.Equal(WaveState.Playing, _wave);
    }

    [Fact]
    public void TheAdviceToTakeOtherCardsGoesWithTheOldOnes()
    {
        _game.Reach(12);
        Enter();
        var offer = _game.Find<PlaceableSelectionPopup>();
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 100));
        _game.Do(() => Stage.SlotsManagers[0].GetEmptyPlantSlot(RingType.Inner).TryTake(offer.GetView(0).Settings));
        for (var card = 0; card < PlaceableSelectionPopup.CardCount; card++)
            offer.GetView(card).SetHiddenState(true);
        _game.Do(() => _game.Signals.Fire(new PlaceableDroppedSignal()));
        _game.RunSeconds(1.5f);
        Assert.True(IsAdvised());

        _game.Click(fight);
        _game.RunSeconds(10);
        _game.Do(Stage.ForceClearWave);
        _game.RunSeconds(4);
        Assert.Equal(WaveState.Constructing, _wave);
        Assert.False(IsAdvised());

        bool IsAdvised() => offer.Object.FindAll<Rotator>().Any(rays => rays.IsActive);
    }

    [Fact]
    public void TheFirstPlantWithoutWaterIsPointedOutAsTheFightBegins()
    {
        _game.Reach(2);
        _player.Start();
        _game.Data.tutorial.storeNotUsedHintShown = _game.Data.tutorial.coinsNotUsedHintShown = true;
        var carrot = _game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot);
        _game.Do(() => Stage.SlotsManagers[0].GetEmptyPlantSlot(RingType.Middle).TryTake(carrot));
        _game.Signals.Fire(new TutorialBubbleSignal(true)); // a lesson speaks of something else
        _game.Click(fight);
        _game.RunSeconds(1);
        Assert.Null(_game.FindWords(scramble_short_hose_info));

        _game.Signals.Fire(new TutorialBubbleSignal(false));
        Assert.True(IsToldInNextFight());
        _game.Signals.Fire(new TutorialBubbleSignal(true)); // covers it before it could be read
        _game.RunSeconds(0.5f);
        _game.Signals.Fire(new TutorialBubbleSignal(false));
        Assert.True(IsToldInNextFight());
        _game.Click(new Vector2(540, 1500)); // the player closes it
        _game.RunSeconds(0.5f);
        Assert.False(IsToldInNextFight());

        bool IsToldInNextFight()
        {
            _game.Do(() => _game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
            _game.RunSeconds(1);
            return _game.FindWords(scramble_short_hose_info) != null;
        }
    }

    [Theory]
    [InlineData(27, 2)]
    [InlineData(33, 3)]
    public void EnemiesCanReachTheBarnsOfAllFarms(int level, int farms)
    {
        _game.Reach(level);
        _player.Start();

        var field = _game.Service<BattleField>().PlayArea;
        Assert.Equal(farms, Stage.Bases.Count);
        Assert.All(Stage.Bases, barn => Assert.True(field.Contains(barn.HealthTarget.Transform.Point)));
    }

    private void Enter()
    {
        _game.Open(GameScene.Template<ShortStage>());
        _game.RunSeconds(1);
    }

    /// <summary>Two waves, each of three farmers who come one by one, with the usual prices.</summary>
    private sealed class ShortStage : StageController
    {
        private LevelData _level;

        protected override LevelData GetCurrentLevelData() => _level ??= Shorten(base.GetCurrentLevelData());

        private static LevelData Shorten(LevelData level)
        {
            var wave = level.stageSettings.waves[0];
            var farmer = wave.spawns[0].enemies.Take(1).ToArray();
            wave = wave with { spawns = [new(farmer, 2), new(farmer, 5), new(farmer, 1)] };
            return level with { stageSettings = level.stageSettings with { rerollSettings = new(), waves = [wave, wave] } };
        }
    }
}
