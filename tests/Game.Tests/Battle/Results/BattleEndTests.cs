using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

public sealed class BattleEndTests : IDisposable
{
    private const int Level = 10; // in the second world: a win gives its energy back
    private const int Gems = 100;

    private readonly TestGame _game = new(data =>
    {
        data.energyStorage.mainEnergy.currentEnergy = 12;
        data.currency.currencies = [new(CurrencyType.Gem, Gems)];
    });

    private readonly ScriptedPlayer _player;
    private readonly List<SoldierType> _introduced = [];
    private readonly List<(string, CurrencyType)> _paid = []; // by the wave in which the battle has ended
    private WaveState _wave;
    private int _packs;
    private bool _isIntroducing;

    public BattleEndTests()
    {
        _game.Reach(Level);
        _player = new ScriptedPlayer(_game);
        _game.Signals.Subscribe<WaveStateSignal>(signal => _wave = signal.state);
        _game.Signals.Subscribe<CardPackOpenedSignal>(_ => _packs++);
        _game.Signals.Subscribe<CurrencyChangedSignal>(NotePay);
    }

    private StageController Stage => (StageController)_game.Service<StageManager>().ActiveStage;
    private float Coins => _game.Service<CurrencyManager>().Get(CurrencyType.Coin);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The level is won, its energy comes back, its pack is opened, the new hero in it introduced and the pass goes on, each once.
    /// </summary>
    [Theory]
    [InlineData(1)] // the last enemy has just fallen
    [InlineData(5)]
    [InlineData(7)] // the pack is open, but its new hero has not been introduced
    [InlineData(8)]
    [InlineData(11)]
    [InlineData(40)] // back in the menu
    public void AWinPaysWhatItShowsWheneverTheGameIsClosed(float secondsAfterTheWin)
    {
        _player.PlayTo(0);
        _game.Do(Stage.ForceFinishLevel);
        PressOn(_game, secondsAfterTheWin);

        using var next = new TestGame(savedGame: _game.Close());
        next.Signals.Subscribe<CardPackOpenedSignal>(_ => _packs++);
        next.Open(SceneList.Template(Scenes.MainMenu));
        PressOn(next, 15);

        Assert.Equal(
            (Level + 1, 12, 1, BattlePassSettings.Read().pointSources[BattlePassPointEventType.LevelWin]),
            (next.Service<ChapterManager>().EndlessLevelIndex, next.Service<MainEnergyManager>().GetCurrentEnergy(), _packs,
                next.Data.battlePass.currentXp % 10)); // missions bring whole tens
        Assert.Equal([SoldierType.Avocado], _introduced);
        Assert.True(next.Service<SoldierManager>().IsUnlocked(SoldierType.Avocado));
    }

    [Fact]
    public void AWonBattleCantBeGivenUpAnyMore()
    {
        _player.PlayTo(0);
        _game.Do(Stage.ForceFinishLevel);
        _game.RunSeconds(1);
        _game.Open<SettingsPopup>();
        _game.Click(main_menu);
        _game.RunSeconds(0.5f);
        _game.TryClick(continue_anyways);
        PressOn(_game, 40);
        Assert.Equal((Level + 1, 1), (_game.Service<ChapterManager>().EndlessLevelIndex, _packs));
        Assert.Equal([("Win", CurrencyType.SeedToken), ("Win", CurrencyType.Tool)], _paid);
    }

    [Fact]
    public void WhoComesBackPreparesTheSameWaveAgainUntilTheLimit()
    {
        _player.PlayTo(3); // far enough for the first pack
        var coins = Coins;
        for (var revive = 1; revive <= 2; revive++)
        {
            _player.PrepareWave();
            _player.Wait(5); // merges may have brought a perk that lifts plants
            var plants = DescribePlants();
            LoseFarm();
            _game.RunSeconds(1);
            _game.Click(_game.Find<RevivePopup>().Object.FindAll<PriceButton>().Last());
            _game.RunSeconds(1);

            Assert.Equal((WaveState.Constructing, 3, coins, plants), (_wave, Stage.WaveIndex, Coins, DescribePlants()));
            Assert.Equal(1, Stage.GetTotalHealthRatio());
            Assert.Equal(Gems - revive * (int)ReviveSettings.Read().cost.amount, _game.Service<CurrencyManager>().Get(CurrencyType.Gem));
        }

        _player.PrepareWave();
        LoseFarm();
        _game.RunSeconds(5);
        Assert.False(_game.Find<RevivePopup>().Shown);
        PressOn(_game, 20);
        Assert.Equal(("MainMenu", Level, 1), (_game.Loop.Scene.Name, _game.Service<ChapterManager>().EndlessLevelIndex, _packs));
        Assert.Equal([("Fail", CurrencyType.SeedToken), ("Fail", CurrencyType.Tool)], _paid);
    }

    [Theory]
    [InlineData(2, 0)] // the farm falls in the wave that the first pack stands for
    [InlineData(3, 1)]
    public void ADefeatPaysThePackOfAWaveThatWasWon(int wave, int packs)
    {
        _player.PlayTo(wave);
        _game.Do(() => _game.Service<ReviveController>().UseCount = int.MaxValue);
        _player.PrepareWave();
        LoseFarm();
        PressOn(_game, 20);
        Assert.Equal(packs, _packs);
    }

    [Fact]
    public void AfterADefeatAHeroWithEnoughCardsCanGrow()
    {
        _player.PlayTo(1);
        var heroes = _game.Service<SoldierManager>();
        var hero = Stage.Heroes[0];
        _game.Do(() =>
        {
            _game.Service<CardManager>().Add(heroes.GetInfo(hero).card, 500, default);
            _game.Service<CurrencyManager>().Save(CurrencyType.SeedToken, 100000);
            _game.Service<ReviveController>().UseCount = int.MaxValue;
        });
        _player.PrepareWave();
        LoseFarm();
        _game.RunSeconds(7);

        var levels = heroes.GetUnlockeds().Sum(heroes.GetLevel);
        Assert.Contains("Wave 2/", _game.Find<FailPanel>().Object.FindAll<Label>().Select(label => label.Text[..Math.Min(7, label.Text.Length)]));
        _game.Click(upgrade);
        Assert.Equal(levels + 1, heroes.GetUnlockeds().Sum(heroes.GetLevel));
    }

    [Fact]
    public void WhoKnocksOutPlantsIsExplainedAtOnceAndAfterTheDefeat()
    {
        _player.PlayTo(0);
        _game.Do(() => _game.Service<ReviveController>().UseCount = int.MaxValue);
        _player.PrepareWave();
        _player.Wait(4);
        var plants = Stage.SlotsManagers.SelectMany(board => board.GetPlants()).ToArray();
        _game.Data.tutorial.areLessonsOff = false;
        KnockOut(plants[0]);
        _game.RunSeconds(0.5f);
        Assert.NotNull(_game.FindWords(plant_withered_info));

        _game.Data.tutorial.areLessonsOff = true;
        Array.ForEach(plants, KnockOut);
        LoseFarm();
        _game.RunSeconds(7);
        Assert.NotNull(_game.FindWords(defeat_withered_info));

        void KnockOut(PlaceablePlant plant) => _game.Do(() => plant.HealthTarget.TakeDamage(float.MaxValue, Stage.EnemySoldiers[0]));
    }

    [Fact]
    public void WhoPlantsNothingIsAdvisedToPlantNotToBuyMore()
    {
        _player.Start();
        _player.Wait(1);
        _game.Do(() => _game.Service<ReviveController>().UseCount = int.MaxValue);
        _game.Click(fight);
        _game.RunSeconds(0.5f);
        _game.Click(continue_anyways);
        LoseFarm();
        _game.RunSeconds(7);
        Assert.NotNull(_game.FindWords(place_everything_info));
    }

    [Fact]
    public void TheCardOfAHeroDoesNotLieOverTheResult()
    {
        _player.Start();
        _player.PlaceOffer();
        _game.Click(Stage.SlotsManagers[0].GetPlants()[0].ScreenPoint);
        _game.RunSeconds(0.5f);
        Assert.True(_game.Find<CharacterInfoMiniPopup>().Shown);
        _game.Do(Stage.ForceFinishLevel);
        _game.RunSeconds(6);
        Assert.False(_game.Find<CharacterInfoMiniPopup>().Shown);
    }

    [Theory]
    [InlineData(160)]
    [InlineData(900)]
    public void NoEdgeCutsOffWhatAHeroHolds(float x)
    {
        const float sway = 40;
        _player.Start();
        var places = Enum.GetValues<SoldierType>().Where(type => type is > SoldierType.Undefined and <= SoldierType.Sunflower)
            .ToDictionary(type => type, _ => Ui.Area().Size(0).CentreAt(x, 985));
        _game.Do(() => _game.Loop.Scene.Add(Ui.Canvas(0, [.. places.Values])));
        _game.Do(() =>
        {
            foreach (var (type, place) in places)
            {
                var view = new FinishPanelCharacterView(height: 290);
                place.Add(view);
                view.Setup(type.Figure());
                view.JumpIn();
            }
        });
        _game.RunSeconds(1);
        Assert.All(places, place => Assert.True(place.Value.Find<Rig>().Box is { X: > -sway, Right: < Screen.Width + sway }, $"{place.Key}"));
    }

    [Fact]
    public void ClosingTheWindowCostsNothingOfWhatALostBattlePays()
    {
        _player.PlayTo(2);
        _player.PrepareWave();
        _game.Do(() => _game.Service<ExpManager>().AddExpWithVfx(1000, default)); // on its way, it would bring a perk
        LoseFarm();
        _game.RunSeconds(2);

        using var next = new TestGame(savedGame: _game.Close());
        next.OpenMenu();
        next.RunSeconds(2);
        next.Click(give_up);
        next.RunSeconds(5);
        Assert.True(next.Find<FailPanel>().Object.ActiveInTree);
        PressOn(next, 20);
        Assert.Equal(("MainMenu", false), (next.Loop.Scene.Name, next.Data.levelProgress.HasActiveGame));
    }

    [Fact]
    public void ClosingTheWindowIsNoWayAroundTheOfferOfARevive()
    {
        _player.PlayTo(2);
        _player.PrepareWave();
        LoseFarm();
        _game.RunSeconds(2);

        using var next = new TestGame(savedGame: _game.Close());
        var player = new ScriptedPlayer(next);
        player.Start();
        player.Wait(5); // and chooses the perks that had been offered
        Assert.True(next.Find<RevivePopup>().Shown);
        next.RunSeconds(4);
        next.Click(give_up);
        PressOn(next, 20);
        Assert.Equal(("MainMenu", false, Level), (next.Loop.Scene.Name, next.Data.levelProgress.HasActiveGame, next.Service<ChapterManager>().EndlessLevelIndex));
    }

    [Fact]
    public void TheOfferOfAReviveWaitsWhileThePlayerUsesAnotherWindow()
    {
        _player.PlayTo(1);
        _player.PrepareWave();
        LoseFarm();
        _game.RunSeconds(2);
        _game.Loop.Hear(WindowNews.FocusLost);
        _game.RunSeconds(20);
        Assert.True(_game.Find<RevivePopup>().Shown);

        _game.Loop.Hear(WindowNews.FocusGained);
        _game.RunSeconds(10);
        Assert.False(_game.Find<RevivePopup>().Shown);
    }

    [Fact]
    public void WhoTapsThroughTheStartDoesNotGiveUpTheBattleThatHeLeft()
    {
        _player.PlayTo(1);
        using var next = new TestGame(savedGame: _game.Close());
        next.Open(MainMenuScene.Template());
        next.RunSeconds(3);
        var place = next.FindWords(give_up).ScreenPoint;
        next.Open(new SceneTemplate("Start", () => []));
        next.Click(place);
        next.Open(MainMenuScene.Template());
        for (var press = 0; press < 8; press++)
        {
            next.Click(place);
            next.RunSeconds(0.7f);
        }

        Assert.True(next.Data.levelProgress.HasActiveGame);
        next.RunSeconds(1);
        next.Click(place); // now he means it
        Assert.False(next.Data.levelProgress.HasActiveGame);
    }

    [Fact]
    public void WhatStillFliesWhenTheWindowClosesHasBeenWon()
    {
        _player.PlayTo(1);
        _game.Do(() => _game.Find<GamePanel>().PayCoins(30));
        _game.Do(() => _game.Service<ExpManager>().AddExpWithVfx(1000, default));
        _game.Do(Stage.Save);
        var coins = Coins;

        using var next = new TestGame(savedGame: _game.Close());
        new ScriptedPlayer(next).Start();
        next.RunSeconds(4);
        Assert.Equal(coins + 30, next.Service<CurrencyManager>().Get(CurrencyType.Coin));
        Assert.True(next.Find<PerkSelectionPopup>().Shown);
    }

    [Fact]
    public void LevelsThatWaitWhenTheWindowClosesStillBringTheirPerks()
    {
        _player.PlayTo(1);
        _player.Wait(2); // the cards come
        _game.Click(_game.Find<PlaceableSelectionPopup>().GetView(0).ScreenPoint);
        var experience = _game.Service<ExpManager>();
        for (var level = 0; level < 2; level++)
        {
            _game.Do(() => experience.AddExp(experience.GetRequiredExpForNextLevel()));
            _game.RunSeconds(1);
        }

        Assert.False(_game.Find<LevelUpView>().Shown);
        _game.Do(Stage.Save);

        using var next = new TestGame(savedGame: _game.Close());
        new ScriptedPlayer(next).Start();
        for (var level = 0; level < 2; level++)
        {
            next.RunSeconds(4);
            Assert.True(next.Find<PerkSelectionPopup>().Shown);
            next.Click(next.Find<PerkSelectionElement>().Object);
        }

        next.RunSeconds(4);
        Assert.False(next.Find<PerkSelectionPopup>().Shown);
    }

    /// <summary>He has said already what he wants the gems for.</summary>
    [Fact]
    public void WhoBuysTheGemsForAReviveIsRevived()
    {
        _player.PlayTo(1);
        _player.PrepareWave();
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Gem, 0));
        LoseFarm();
        _game.RunSeconds(9.8f); // at the last moment
        _game.Click(_game.Find<RevivePopup>().Object.FindAll<PriceButton>().Last());
        _game.RunSeconds(0.5f);
        _game.Click(_game.Find<NotEnoughGemPopup>().Object.Find<GoodsCard>());
        _game.RunSeconds(0.5f);
        _game.Click(buy);
        _game.RunSeconds(1);
        _game.Click(tap_to_continue);
        _game.RunSeconds(4);

        Assert.Equal((WaveState.Constructing, 1), (_wave, Stage.GetTotalHealthRatio()));
        var package = ShopSettings.OfTheGame.Gems.First(package => !package.IsForAd);
        Assert.Equal(
            TestGame.Sum([.. package.Rewards, .. package.Bonus], CurrencyType.Gem) - ReviveSettings.Read().cost.amount,
            _game.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    /// <summary>A shot that was still in the air hits the farm while the player chooses a perk.</summary>
    [Fact]
    public void AFarmThatFallsAfterTheWaveIsRebuiltBeforeTheNextOne()
    {
        _player.PlayTo(1);
        _player.PrepareWave();
        ClearWave();
        GainLevel();
        _game.RunSeconds(4);
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 77)); // earned in this wave
        LoseFarm();
        _player.Wait(9);
        Assert.Equal((true, WaveState.Playing), (_game.Find<RevivePopup>().Shown, _wave));

        var coins = Coins; // a perk may have added some
        _game.Click(_game.Find<RevivePopup>().Object.FindAll<PriceButton>().Last());
        _game.RunSeconds(1);
        Assert.Equal((WaveState.Constructing, 2, coins), (_wave, Stage.WaveIndex, Coins));
        Assert.True(coins >= 77);
    }

    [Theory]
    [InlineData(0)] // never saved: the battle begins anew
    [InlineData(0, true)]
    [InlineData(2)]
    public void ARevivedBattleMayGoBackToTheStartOfItsWave(int wave, bool fallsAfterLastEnemy = false)
    {
        var scene = GameScene.Template();
        _game.Do(() => _game.Service<GameManager>().StartLevel(GameMode.Default));
        _game.Open(scene with { Installers = [.. scene.Installers, new ReviveToSave()] });
        _game.RunSeconds(1);
        _player.PlayTo(wave);
        var (coins, plants, perks) = (Coins, DescribePlants(), _game.Service<PerkSceneManager>().AppliedPerks.Keys.ToArray());

        _player.PrepareWave();
        _game.Do(() => _game.Service<PerkSceneManager>().ApplyPerk(_game.Service<PerkSceneManager>().GetEligiblePerks(1)[0]));
        if (fallsAfterLastEnemy)
            ClearWave();
        LoseFarm();
        _player.Wait(fallsAfterLastEnemy ? 9 : 1); // the last kill may have earned a perk
        _game.Click(_game.Find<RevivePopup>().Object.FindAll<PriceButton>().Last());
        _game.RunSeconds(1);

        Assert.Equal((wave, coins, plants, 1), (Stage.WaveIndex, Coins, DescribePlants(), _game.Service<ReviveController>().UseCount));
        Assert.Equal(perks, _game.Service<PerkSceneManager>().AppliedPerks.Keys);
        Assert.Equal(1, Stage.GetTotalHealthRatio());
    }

    /// <summary>Whatever comes together, the player gets back to the menu.</summary>
    [Theory]
    [InlineData(Moment.PerkThenLoss)]
    [InlineData(Moment.LossThenPerk)]
    [InlineData(Moment.LossWithPerk)]
    [InlineData(Moment.LastEnemyThenFarm)]
    [InlineData(Moment.FarmThenLastEnemy)]
    [InlineData(Moment.AdClosedEarly)]
    [InlineData(Moment.AdSeen)]
    [InlineData(Moment.Escape)]
    [InlineData(Moment.Minimised)]
    public void NothingBringsABattleToAStandstill(Moment moment)
    {
        _player.PlayTo(1);
        _player.PrepareWave();
        _player.Wait(6); // and chooses a perk if one comes
        BringAbout(moment);
        _player.PlayOn();
        PressOn(_game, 40);
        Assert.Equal("MainMenu", _game.Loop.Scene.Name);
    }

    private void BringAbout(Moment moment)
    {
        switch (moment)
        {
            case Moment.PerkThenLoss:
                GainLevel();
                _game.RunSeconds(3);
                LoseFarm();
                break;
            case Moment.LossThenPerk:
                LoseFarm();
                _game.RunSeconds(1);
                GainLevel();
                break;
            case Moment.LossWithPerk:
                GainLevel();
                LoseFarm();
                break;
            case Moment.LastEnemyThenFarm:
                ClearWave();
                LoseFarm();
                _player.Wait(8); // a perk comes first
                _game.Click(_game.Find<RevivePopup>().Object.FindAll<PriceButton>().Last());
                break;
            case Moment.FarmThenLastEnemy:
                LoseFarm();
                ClearWave();
                break;
            case Moment.AdClosedEarly:
                StartAd();
                _game.Do(() => _game.Loop.Persistent.Find<DummyRewardedAd>().CloseButton.Click());
                break;
            case Moment.AdSeen:
                StartAd();
                _game.RunSeconds(7);
                _game.Click(claim);
                _game.RunSeconds(1);
                Assert.Equal(WaveState.Constructing, _wave);
                break;
            case Moment.Escape:
                LoseFarm();
                _game.RunSeconds(1);
                PressEscape(_game);
                _game.RunSeconds(3);
                PressEscape(_game);
                break;
            case Moment.Minimised:
                LoseFarm();
                _game.RunSeconds(1);
                _game.Loop.Hear(WindowNews.Minimised);
                _game.Loop.Hear(WindowNews.Restored);
                break;
        }
    }

    private void StartAd()
    {
        LoseFarm();
        _player.Wait(8); // a perk may come first
        _game.Click(_game.Find<RevivePopup>().Object.Find<RewardedAdButton>());
        _game.RunSeconds(0.5f);
    }

    private void GainLevel()
    {
        var exp = _game.Service<ExpManager>();
        _game.Do(() => exp.AddExp(exp.GetRequiredExpForNextLevel()));
    }

    private void LoseFarm() => _game.Do(() => Stage.Bases[0].HealthTarget.ForceDamage(float.MaxValue));

    private void ClearWave()
    {
        for (var (wave, tries) = (Stage.WaveIndex, 0); Stage.WaveIndex == wave && tries < 60; tries++)
        {
            _player.Wait(0.5f); // and chooses perks
            _game.Do(Stage.ForceClearWave);
        }
    }

    private string DescribePlants() => string.Join(' ', Stage.SlotsManagers[0].GetPlantSlots().Where(slot => slot.IsOccupied())
        .Select(slot => $"{slot.Id}:{slot.SlottedPlaceable.Settings.soldierType}{slot.SlottedPlaceable.Settings.mergeLevel}").Order());

    /// <summary>Presses whatever leads on.</summary>
    private void PressOn(SilentGame game, float seconds)
    {
        for (var end = game.Loop.Time.UnscaledSeconds + seconds; game.Loop.Time.UnscaledSeconds < end;)
        {
            game.RunSeconds(0.25f);
            game.FinishLoading();
            NoteIntroduction(game.Loop.Scene.Find<SoldierUnlockPopup>());
            using var _ = game.Loop.Enter();
            if (PopupManager.Instance.HasOpenPopups)
                PressEscape(game);
            else if (!game.TryClick(continue_))
                game.TryClick(continue_);
        }
    }

    private void NoteIntroduction(SoldierUnlockPopup popup)
    {
        var wasIntroducing = _isIntroducing;
        _isIntroducing = popup?.Shown == true;
        if (_isIntroducing && !wasIntroducing)
            _introduced.Add(popup.Info.type);
    }

    private void NotePay(CurrencyChangedSignal signal)
    {
        if (signal.resourceInfo is { from: ResourceFrom.Progression, sourceId: "Win" or "Fail" })
            _paid.Add((signal.resourceInfo.sourceId, signal.type));
    }

    private static void PressEscape(SilentGame game)
    {
        game.Loop.Input.Press(Key.Escape);
        game.RunFrames(1);
        game.Loop.Input.Release(Key.Escape);
    }

    public enum Moment
    {
        PerkThenLoss,
        LossThenPerk,
        LossWithPerk,
        LastEnemyThenFarm,
        FarmThenLastEnemy,
        AdClosedEarly,
        AdSeen,
        Escape,
        Minimised,
    }

    private sealed class ReviveToSave : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Instance(new ReviveSettings { cost = new(CurrencyType.Gem, 1) });
    }
}
