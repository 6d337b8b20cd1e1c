using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.LuckyDefense;
using Sproutmere.Workbench;
using TobHelper;
using TobTutorial;
using TowerSlot = Sproutmere.LuckyDefense.Slot;
using UpgradeManager = Sproutmere.LuckyDefense.UpgradeManager;
using UpgradeType = Sproutmere.LuckyDefense.UpgradeType;

namespace Sproutmere.Tests;

/// <summary>Battles of Lucky Defense, from the map and back.</summary>
public sealed class LuckyDefenseTests : IDisposable
{
    private readonly TestGame _game = new();

    private SummonManager Summons => _game.Service<SummonManager>();
    private WaveManager Waves => _game.Service<WaveManager>();
    private LevelManager Level => _game.Service<LevelManager>();
    private IReadOnlyList<TowerSlot> Slots => _game.Service<SlotsController>().Slots;
    private float Coins => _game.Service<CurrencyManager>().GetLevelEarn(CurrencyType.DefenseCoin);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EnemiesComeByTheClock()
    {
        Enter();
        var enemies = _game.Service<EnemyManager>().CurrentEnemyCount;
        var (first, next) = (Level.Data.Waves[0].Spawns, Level.Data.Waves[1].Spawns);
        _game.RunSeconds(first[0].Delay - 0.1f);
        Assert.Equal(0, enemies.Value);
        _game.RunSeconds(0.2f);
        Assert.Equal(1, enemies.Value);
        _game.RunSeconds(first.Skip(1).Sum(spawn => spawn.Delay));
        Assert.Equal((first.Count, 1, true), (enemies.Value, Waves.CurrentWaveNumber.Value, Waves.IsWaitingForNext));
        _game.RunSeconds(next[0].Delay); // the next wave begins with its first enemy
        Assert.Equal((first.Count + 1, 2, false), (enemies.Value, Waves.CurrentWaveNumber.Value, Waves.IsWaitingForNext));

        for (var seconds = 0; seconds < 300 && !Level.IsLevelEnded; seconds++)
            _game.RunSeconds(1); // nobody fights
        Assert.Equal((LuckyDefenseLevelResult.Fail, Level.Data.MaxEnemyCount), (Level.CurrentResult, enemies.Value));
        Assert.Equal(Waves.CurrentWaveNumber.Value, _game.Data.luckyDefense.level.bestWave);
    }

    [Fact]
    public void EqualHeroesStandTogetherAndMerge()
    {
        Enter();
        _game.Do(() => Give(1000));
        var (coins, price) = (Coins, Summons.CurrentPrice);
        _game.Click(LocalizationKey.summon);
        Assert.Equal((coins - price, price + 1, 1), (Coins, Summons.CurrentPrice, Summons.Population.Value));

        while (!Slots.Any(Summons.CanMerge))
        {
            _game.Do(() => Assert.True(Summons.TrySummon()));
            _game.RunSeconds(0.6f);
        }

        Assert.All(Slots, slot => Assert.True(slot.Heroes.Select(hero => (hero.SoldierType, hero.Rank)).Distinct().Count() <= 1));
        var (full, population) = (Slots.First(Summons.CanMerge), Summons.Population.Value);
        var type = full.FirstHero.SoldierType;
        Tap(full);
        _game.Click(LocalizationKey.mergeable);
        _game.RunSeconds(1);
        Assert.Equal((type, 2, 1, population - 2), (full.FirstHero.SoldierType, full.FirstHero.Rank, full.Heroes.Count, Summons.Population.Value));

        var free = Slots.First(slot => slot.FirstHero == null);
        Drag(full, free);
        _game.RunSeconds(1.5f);
        Assert.Equal((null, 2), (full.FirstHero, free.FirstHero.Rank));

        (coins, population) = (Coins, Summons.Population.Value);
        Tap(free);
        _game.Click(LocalizationKey.sell);
        Assert.Equal((null, population - 1), (free.FirstHero, Summons.Population.Value));
        Assert.InRange(Coins - coins, 14, 200); // enemies may fall meanwhile
    }

    [Fact]
    public void WhoJoinsHeroesOnTheirWalkWalksWithThem()
    {
        Enter();
        _game.Do(() => Summons.TrySummonHero(SoldierType.Tomato, rank: 1));
        _game.RunSeconds(1);
        var (first, last) = (Slots[0], Slots[^1]);
        var walking = first.FirstHero;
        _game.Do(() => _game.Service<SlotsController>().Move(first, last));
        _game.RunSeconds(0.1f);
        var before = walking.Transform.Point;
        _game.Do(() => Summons.TrySummonHero(SoldierType.Tomato, rank: 1));
        Assert.InRange(Vector2.Distance(before, walking.Transform.Point), 0, 0.3f);
        Assert.InRange(Vector2.Distance(walking.Transform.Point, last.Heroes[1].Transform.Point), 0, TowerGround.Stride);
        _game.RunSeconds(1.5f);
        Assert.Equal((2, true), (last.Heroes.Count, last.IsSettled));
    }

    [Fact]
    public void AMergedHeroJoinsHisLike()
    {
        Enter();
        var merged = new List<(SoldierType, int)>();
        _game.Do(() => Summons.HeroMerged += (type, rank) => merged.Add((type, rank)));
        while (merged.Count == merged.Distinct().Count())
        {
            _game.Do(() =>
            {
                Give(100);
                Summons.TrySummon();
                if (Slots.FirstOrDefault(Summons.CanMerge) is { } slot)
                    Summons.Merge(slot);
            });
            _game.RunSeconds(0.6f);
        }

        Assert.Single(Slots, slot => slot.FirstHero is { } hero && (hero.SoldierType, hero.Rank) == merged[^1]);
    }

    [Fact]
    public void AFullFieldTakesNobodyAndCostsNothing()
    {
        Enter();
        _game.Do(() =>
        {
            Give(10_000);
            while (Summons.TrySummon()) { }
        });
        var coins = Coins;
        _game.Click(LocalizationKey.summon);
        Assert.Equal(coins, Coins);
        Assert.True(Summons.IsPopulationFull || Slots.All(slot => slot.FirstHero != null));
    }

    [Fact]
    public void WhoFindsNoPlaceCostsNothingAndThePlayerHearsWhy()
    {
        Enter();
        var told = 0;
        _game.Do(() =>
        {
            Give(100);
            Summons.SummonRejectedByPopulationLimit += () => told++;
            foreach (var slot in Slots.SelectMany(slot => Enumerable.Repeat(slot, TowerSlot.Capacity)))
                slot.AddPendingHero(_game.Service<HeroPool>().Get(SoldierType.Tomato, rank: 1));
        });
        var coins = Coins;
        _game.Click(LocalizationKey.summon);
        _game.Do(() => _game.Loop.Scene.Popup<RoulettePopup>().Show());
        _game.RunSeconds(0.5f);
        _game.Do(() => Give(5, CurrencyType.DefenseDiamond));
        _game.RunFrames(2);
        var wheel = _game.Find<RoulettePopup>().Object.FindAll<PriceButton>()[0];
        Assert.Equal(Color.White, wheel.Price.Style.Fill); // room is lacking, not money
        _game.Click(wheel);
        Assert.Equal((2, coins, 5), (told, Coins, _game.Service<CurrencyManager>().GetLevelEarn(CurrencyType.DefenseDiamond)));

        Assert.NotNull(_game.Loop.Persistent.Find<Toast>());
        _game.Do(() => Level.CompleteLevel(LuckyDefenseLevelResult.Success));
        _game.RunFrames(1);
        Assert.Null(_game.Loop.Persistent.Find<Toast>()); // nothing lies over the victory
    }

    [Fact]
    public void WhoIsWonAtTheWheelKeepsTheLastPlace()
    {
        Enter();
        var won = default(Hero);
        _game.Do(() =>
        {
            Give(1000);
            Give(10, CurrencyType.DefenseDiamond);
            for (var hero = 0; hero < Summons.PopulationLimit - 1; hero++)
                Slots[hero / TowerSlot.Capacity].AddPendingHero(_game.Service<HeroPool>().Get(SoldierType.Tomato, rank: 1));
            var roulettes = _game.Service<RouletteManager>();
            roulettes.GuaranteeNextRoulette(Rarity.Rare);
            Assert.True(roulettes.TrySpin(roulettes.GetData(Rarity.Rare), out won));
            Assert.False(Summons.TrySummon());
        });
        Assert.Equal((0, true), (Summons.Population.Value, won.IsPending)); // the wheel still turns
        _game.RunSeconds(3);
        Assert.Equal((1, false), (Summons.Population.Value, won.IsPending));
    }

    [Fact]
    public void WhatCoversTheFieldTakesItsPresses()
    {
        Enter();
        _game.Do(() => Assert.True(Summons.TrySummon()));
        _game.RunSeconds(1);
        var (slot, input) = (Slots.First(slot => slot.FirstHero != null), _game.Loop.Input);
        var place = _game.Loop.Display.ToScreen(slot.Transform.Point);
        input.MovePointer(place);
        input.Press();
        _game.RunFrames(2);
        _game.Do(() => _game.Service<SettingsManager>().ShowPopup());
        _game.RunFrames(2);
        input.Release();
        _game.RunSeconds(0.5f);
        Assert.False(_game.Loop.Scene.Popup<HeroInfoPopup>().Shown);

        _game.Do(() => _game.Service<SettingsManager>().HidePopupIfShown());
        _game.RunSeconds(0.5f);
        Tap(slot);
        var popup = _game.Find<HeroInfoPopup>();
        Assert.Equal(popup.Window.Object, _game.Loop.Pointer.AreaAt(popup.Window.Object.ScreenBox.Centre)?.Object); // between its buttons
    }

    [Fact]
    public void WhoCallsTheNextHeroNeedNotPutTheLastOneAwayFirst()
    {
        Enter();
        _game.Do(() => Give(1000));
        _game.Do(() => Assert.True(Summons.TrySummon()));
        _game.RunSeconds(1);
        Tap(Slots.First(slot => slot.FirstHero != null));
        Assert.True(_game.Find<HeroInfoPopup>().Shown);

        _game.Click(_game.FindWords(LocalizationKey.summon).ScreenPoint);
        _game.RunSeconds(0.5f);
        Assert.Equal((2, false), (Summons.Population.Value, _game.Find<HeroInfoPopup>().Shown));
    }

    [Fact]
    public void UpgradesMakeHeroesStrongerAndEnd()
    {
        Enter();
        _game.Do(() =>
        {
            Give(100_000);
            var upgrades = _game.Service<UpgradeManager>();
            var upgrade = upgrades.GetData(UpgradeType.Common_Rare);
            for (var level = 0; level < 3; level++)
            {
                var coins = Coins;
                Assert.True(upgrades.TryUpgrade(upgrade.Type));
                Assert.Equal(upgrade.BaseCost + level * upgrade.CostInterval, coins - Coins);
            }

            Assert.Equal(MathF.Pow(upgrade.StatMultiplier, 3), upgrades.GetFactor(Rarity.Uncommon), 0.001f);
            Assert.Equal(SummonSettings.MaxLevel - 1, Enumerable.Range(0, 12).Count(_ => upgrades.TryUpgrade(UpgradeType.Summon_Rate)));
            Assert.False(upgrades.TryUpgrade(UpgradeType.Legendary_Mythical)); // there are no diamonds
        });
    }

    [Fact]
    public void LateUpgradesStillMakeHeroesFaster()
    {
        Enter(SoldierType.Broccoli);
        _game.Do(() =>
        {
            Give(100_000);
            Summons.TrySummonHero(SoldierType.Broccoli, rank: 1);
        });
        _game.RunSeconds(5); // until enemies pass him
        var (tenth, fourteenth) = (CountHits(upgrades: 10), CountHits(upgrades: 4));
        Assert.InRange(fourteenth / (float)tenth, 1.5f, 2.1f); // 1.15 to the power of four

        int CountHits(int upgrades)
        {
            var hits = 0;
            _game.Do(() =>
            {
                for (var upgrade = 0; upgrade < upgrades; upgrade++)
                    _game.Service<UpgradeManager>().TryUpgrade(UpgradeType.Common_Rare);
            });
            var known = new HashSet<Enemy>();
            for (var step = 0; step < 30; step++)
            {
                _game.Do(() =>
                {
                    foreach (var enemy in _game.Service<EnemyManager>().Enemies.Where(known.Add))
                    {
                        enemy.HealthTarget.SetHealth(1e9f);
                        enemy.HealthTarget.OnDamaged += _ => hits++;
                    }
                });
                _game.RunSeconds(0.1f);
            }

            return hits;
        }
    }

    [Fact]
    public void TheShownChanceIsThatOfAllDraws()
    {
        Enter(SoldierType.Pineapple);
        var roulettes = _game.Service<RouletteManager>();
        var legendary = roulettes.GetData(Rarity.Legendary);
        Assert.Equal(legendary.Rates[Rarity.Legendary], roulettes.GetChance(legendary), 0.001f); // nobody is mythical

        using var other = new TestGame();
        Enter(other, SoldierType.Pineapple, SoldierType.Leek, SoldierType.Banana);
        roulettes = other.Service<RouletteManager>();
        var chance = 1 - (1 - legendary.Rates[Rarity.Legendary]) * (1 - legendary.Rates[Rarity.Mythical]);
        Assert.Equal(chance, roulettes.GetChance(legendary), 0.001f);
        other.Do(() =>
        {
            Assert.InRange(Enumerable.Range(0, 5000).Count(_ => roulettes.Draw(legendary) != Rarity.Undefined) / 5000f, chance - 0.02f, chance + 0.02f);
            roulettes.GuaranteeNextRoulette(Rarity.Epic);
            while (roulettes.Draw(roulettes.GetData(Rarity.Rare)) != Rarity.Undefined) { }
            Assert.Equal(Rarity.Epic, roulettes.Draw(roulettes.GetData(Rarity.Epic)));
        });
    }

    [Fact]
    public void TheWholeBattleRunsAsFastAsThePlayerChooses()
    {
        _game.Reach(30);
        _game.Do(() => _game.Service<GameSpeedManager>().SetOrAddDuration(-1));
        Enter();
        Assert.Equal(TimeManager.SPEED_UP, _game.Loop.Time.Scale);

        _game.Click(_game.Loop.Scene.Find<SettingsButton>().Object);
        _game.RunSeconds(0.5f);
        Assert.Equal(0, _game.Loop.Time.Scale);
        _game.Do(() => _game.Loop.Back.GoBack());
        _game.RunSeconds(0.5f);
        Assert.Equal(TimeManager.SPEED_UP, _game.Loop.Time.Scale);

        var button = _game.Find<GameSpeedButton>().Object;
        _game.Click(button.Find<BaseButton>().Object);
        Assert.Equal(1, _game.Loop.Time.Scale);
        _game.Click(button.Find<BaseButton>().Object);
        Assert.Equal(TimeManager.SPEED_UP, _game.Loop.Time.Scale);

        _game.Do(() => Level.CompleteLevel(LuckyDefenseLevelResult.Success));
        Assert.Equal((1, false), (_game.Loop.Time.Scale, button.Active));
    }

    /// <summary>It was meant for him alone, and would fly through others.</summary>
    [Fact]
    public void AShotVanishesWithItsTarget()
    {
        Enter(SoldierType.Pineapple);
        _game.Do(() => Summons.TrySummonHero(SoldierType.Pineapple, rank: 1));
        var shots = _game.Service<BattleField>().Object;
        for (var step = 0; step < 600 && Shots() == 0; step++)
            _game.RunFrames(1);
        Assert.NotEqual(0, Shots());
        _game.Do(() =>
        {
            foreach (var enemy in _game.Service<EnemyManager>().Enemies.ToArray())
                enemy.HealthTarget.TakeDamage(float.MaxValue, null);
        });
        Assert.Equal(0, Shots());

        int Shots() => shots.FindAll<Projectile>().Count(shot => shot.Object.ActiveInTree);
    }

    [Fact]
    public void NoWindowLiesOverTheResult()
    {
        Enter();
        _game.Click(LocalizationKey.upgrades);
        _game.Do(() =>
        {
            _game.Loop.Scene.Popup<SummonRateInfoPopup>().Show();
            Level.CompleteLevel(LuckyDefenseLevelResult.Success);
        });
        _game.RunSeconds(0.5f);
        Assert.False(_game.Ask(() => PopupManager.Instance.HasOpenPopups));
        _game.Click(_game.Find<LuckyDefensePanel>().Roulette.Object.ScreenBox.Centre); // the result has not come yet
        _game.RunSeconds(0.2f);
        Assert.False(_game.Ask(() => PopupManager.Instance.HasOpenPopups));
    }

    [Fact]
    public void ABossLosesCoinsWhileHeIsHit()
    {
        Enter();
        var enemies = _game.Service<EnemyManager>();
        _game.Do(() => enemies.Spawn(Level.Data.Boss, new(EnemyHealth: 1, EnemyMoveSpeed: 1, BossHealth: 100, BossMoveSpeed: 1)));
        var coins = Coins;
        int[] drops = [.. new[] { 20, 40, 40 }.Select(damage =>
        {
            _game.Do(() => enemies.Enemies[0].HealthTarget.TakeDamage(damage, null));
            return (int)(Coins - coins) / Level.Data.DefaultEnemyPerCoinGain;
        })];
        Assert.Equal([0, 2, 4], drops);
    }

    /// <summary>The game may be closed in the moment of the victory, and on the result.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void AWinIsKeptHoweverThePlayerLeaves(float secondsUntilClosing)
    {
        Enter();
        _game.Data.missions.dailyMissionSetStorage.missions = [new() { type = MissionType.ConsecutiveWins, goal = 2 }];
        _game.Do(() =>
        {
            Level.Keep(RewardData.Of(CurrencyType.Gem, 5));
            Level.CompleteLevel(LuckyDefenseLevelResult.Success);
            Level.CompleteLevel(LuckyDefenseLevelResult.Fail); // too late
        });
        _game.RunSeconds(secondsUntilClosing);

        using var next = new TestGame(savedGame: _game.Close());
        Assert.Equal((1, 0), (next.Data.luckyDefense.level.currentLevel, next.Data.luckyDefense.dailyWinReward.currentIndex));
        Assert.Equal(1, next.Data.missions.dailyMissionSetStorage.missions[0].progress);
        Assert.Equal(AccountLevelSettings.Read().experiencePerWin, next.Data.accountLevel.experienceToAdd);
        var gems = next.Service<CurrencyManager>().Get(CurrencyType.Gem);
        next.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
        next.RunSeconds(3);
        using (var last = new TestGame(savedGame: next.SavedGame)) // closed once more while he looks at it
        {
            last.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
            last.RunSeconds(1);
            Assert.Equal(gems + 5, last.Service<CurrencyManager>().Get(CurrencyType.Gem));
        }

        next.Click(LocalizationKey.tap_to_continue);
        next.RunSeconds(8);
        Assert.Equal(gems + 5, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Equal((false, "0"), (next.Data.luckyDefense.rewards.hasPendingSequence, string.Join(',', next.Data.luckyDefense.rewards.claimedDisplayLevelRewards)));
        Assert.True(next.FindWords(LocalizationKey.quick_match).Object.FindAbove<BaseButton>().IsInteractable);
    }

    [Fact]
    public void WhoLeavesOrLosesKeepsWhatHeHasEarned()
    {
        Enter();
        _game.Do(() => Level.Keep(RewardData.Of(CurrencyType.Gem, 5)));
        Assert.Equal(["Gem=5"], _game.Data.luckyDefense.rewards.pendingProgressRewardSnapshots);
        _game.Do(() => Level.CompleteLevel(LuckyDefenseLevelResult.Fail));
        _game.Do(() => _game.Loop.Back.GoBack()); // there is nothing left to pause
        Assert.False(_game.Find<SettingsPopup>().Shown);
        Assert.Equal(["Gem=5"], _game.Data.luckyDefense.rewards.pendingProgressRewardSnapshots);
        for (var tries = 0; tries < 10 && _game.Loop.Scene.Name == "LuckyDefense"; tries++) // new heroes are introduced on the way
        {
            _game.RunSeconds(3);
            _game.Do(() => _game.Loop.Back.GoBack());
        }

        _game.FinishLoading();
        Assert.Equal("LuckyDefenseMap", _game.Loop.Scene.Name);

        Enter();
        _game.Do(() => Level.CompleteLevel(LuckyDefenseLevelResult.Fail));
        Assert.StartsWith("SeedToken=", Assert.Single(_game.Data.luckyDefense.rewards.pendingProgressRewardSnapshots).Text, StringComparison.Ordinal);
        Assert.Equal(0, _game.Data.luckyDefense.level.currentLevel);

        Enter();
        _game.Do(() => Level.Keep(RewardData.Of(CurrencyType.Gem, 7)));
        _game.Click(_game.Loop.Scene.Find<SettingsButton>().Object);
        _game.RunSeconds(1);
        _game.Click(LocalizationKey.main_menu);
        _game.RunSeconds(1);
        _game.Click(LocalizationKey.continue_anyways);
        var gems = _game.Service<CurrencyManager>().Get(CurrencyType.Gem);
        _game.RunSeconds(1);
        _game.FinishLoading();
        _game.RunSeconds(3);
        _game.TryClick(LocalizationKey.tap_to_continue);
        _game.RunSeconds(5);
        Assert.Equal(("LuckyDefenseMap", gems + 7), (_game.Loop.Scene.Name, _game.Service<CurrencyManager>().Get(CurrencyType.Gem)));
    }

    [Fact]
    public void WhoClosesTheGameInABattleHasLostItInThisWave()
    {
        _game.Reach(2);
        _game.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
        _game.RunSeconds(1);
        _game.Click(LocalizationKey.quick_match);
        _game.RunFrames(2);
        using (var early = new TestGame(savedGame: _game.SavedGame)) // killed on the way
            Assert.StartsWith("SeedToken=", Assert.Single(early.Data.luckyDefense.rewards.pendingProgressRewardSnapshots).Text, StringComparison.Ordinal);
        _game.FinishLoading();
        while (Waves.CurrentWaveNumber.Value < 2)
            _game.RunSeconds(1);

        using var next = new TestGame(savedGame: _game.Close());
        next.OpenMenu();
        next.RunSeconds(2);
        next.Do(() => Assert.Equal(LocalizationService.Get(LocalizationKey.battle_cut_off), next.Loop.Persistent.Find<Toast>().Object.Find<Label>().Text));
        Assert.Equal(2, next.Data.luckyDefense.level.bestWave);
        using var last = new TestGame(savedGame: next.Close());
        last.OpenMenu();
        last.RunSeconds(2);
        Assert.Null(last.Loop.Persistent.Find<Toast>());
    }

    [Fact]
    public void WinsAreRewardedAnewADayAfterTheLastClaim()
    {
        _game.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
        var wins = _game.Service<LuckyDefenseDailyWinRewardManager>();
        _game.Do(() =>
        {
            for (var win = 0; win < 6; win++)
                wins.RecordLevelWin();
            wins.Claim();
        });
        Assert.True(wins.IsAllClaimed);
        _game.Loop.Clock.Offset += TimeSpan.FromHours(23);
        Assert.True(wins.IsAllClaimed);
        _game.Loop.Clock.Offset += TimeSpan.FromHours(1.1);
        Assert.Equal((false, false, RewardState.ToCome), (wins.IsAllClaimed, wins.HasClaimable, wins.GetState(0)));
    }

    [Fact]
    public void TheFirstBattleTeachesEverythingOnce()
    {
        _game.Data.tutorial.areLessonsOff = false;
        Enter();
        var enemies = _game.Service<EnemyManager>().CurrentEnemyCount;
        FollowLesson(until: () => Summons.Population.Value == 3 && !_game.Find<RoulettePopup>().Shown);

        Assert.Equal((2, 3), (_game.Service<UpgradeManager>().GetLevel(UpgradeType.Common_Rare), Summons.Population.Value));
        Assert.InRange(enemies.Value, 1, 12); // they have waited
        Enter(); // the first merge is taught in whichever battle it comes
        var lesson = _game.Loop.Scene.Find<TutorialPanel>();
        while (!Slots.Any(Summons.CanMerge))
        {
            _game.Do(() => Give(100));
            _game.Do(() => Summons.TrySummon());
            _game.RunSeconds(0.6f);
        }

        _game.RunSeconds(1);
        Assert.True(lesson.Hand.IsShown);
        _game.Do(() => Summons.Merge(Slots.First(Summons.CanMerge)));
        _game.RunSeconds(1);
        Assert.False(lesson.Hand is { IsShown: true, To: null }); // it may lead the merged hero to a corner

        Enter();
        _game.RunSeconds(2);
        Assert.Null(_game.Loop.Scene.Find<TutorialPanel>().BubbleText);
    }

    [Fact]
    public void AfterAMergeHeroesAreLedToACornerOnce()
    {
        TowerPlayer.OpenMoveLesson(_game);
        var hand = _game.Loop.Scene.Find<TutorialPanel>().Hand;
        Assert.True(hand.IsShown && hand.To != null);
        Drag(Slots[2], _game.Service<SlotsController>().Corners.Last());
        _game.RunSeconds(1.5f);
        Assert.Equal((false, true), (hand.IsShown, _game.Data.tutorial.Get("LuckyDefenseMove", 1).IsComplete));
    }

    [Fact]
    public void TheFirstBattleLeavesOutAWheelThatIsLocked()
    {
        _game.Data.tutorial.areLessonsOff = false;
        _game.Do(() => _game.Service<SoldierManager>().Unlock(SoldierType.Tomato, ResourceInfo.Undefined, out _));
        TowerPlayer.OpenBattle(_game, level: 1);
        Assert.False(_game.Service<HeroPool>().HasHero(Rarity.Rare));
        FollowLesson(until: () => _game.Data.tutorial.Get("LuckyDefense", 1).IsComplete);
        Assert.Equal((true, 2), (_game.Data.tutorial.Get("LuckyDefense", 1).IsComplete, Summons.Population.Value));
    }

    [Fact]
    public void WhoClosesAnOfferOfTheLessonKeepsHisMoney()
    {
        _game.Data.tutorial.areLessonsOff = false;
        Enter();
        Decline<UpgradePopup>();
        Assert.Equal((1, true), (_game.Service<UpgradeManager>().GetLevel(UpgradeType.Common_Rare), _game.Service<UpgradeManager>().CanAfford(UpgradeType.Common_Rare)));
        Decline<RoulettePopup>();
        _game.RunSeconds(1);
        Assert.Equal(
            (_game.Service<RouletteManager>().GetData(Rarity.Rare).Cost, true),
            (_game.Service<CurrencyManager>().GetLevelEarn(CurrencyType.DefenseDiamond), _game.Data.tutorial.Get("LuckyDefense", 1).IsComplete));

        void Decline<T>() where T : IPopup, IOnDemand
        {
            FollowLesson(until: () => _game.Loop.Scene.Find<T>() is { Shown: true });
            _game.RunSeconds(1);
            _game.Click(_game.Find<T>().CloseButton.Object);
        }
    }

    /// <summary>The first press closes the wheel, with which the lesson ends, and the second opens the settings.</summary>
    [Fact]
    public void WhoPressesEscapeTwiceInTheLessonComesOutOfTheSettings()
    {
        _game.Data.tutorial.areLessonsOff = false;
        Enter();
        FollowLesson(until: () => _game.Loop.Scene.Find<RoulettePopup>() is { Shown: true });
        _game.RunSeconds(1);
        for (var press = 0; press < 2; press++)
        {
            _game.Do(() => _game.Loop.Back.GoBack());
            _game.RunSeconds(0.1f);
        }

        _game.RunSeconds(1);
        var settings = _game.Find<SettingsPopup>();
        _game.Click(settings.CloseButton.Object);
        _game.RunSeconds(1);
        Assert.False(settings.Shown);
        _game.Click(_game.Find<LuckyDefensePanel>().Summon); // the next lesson waits for what luck brings
    }

    private void FollowLesson(Func<bool> until)
    {
        var lesson = _game.Loop.Scene.Find<TutorialPanel>();
        for (var seconds = 0; seconds < 30 && !until(); seconds++)
        {
            _game.RunSeconds(1);
            if (lesson.WaitsForTap)
                _game.Click(lesson.TapPoint);
            else if (lesson.Hand.IsShown && _game.Loop.Pointer.AreaAt(lesson.Hand.From - new Vector2(40, 0)) is { } button)
                _game.Click(button.Object);
        }
    }

    private void Enter(params SoldierType[] heroes) => Enter(_game, heroes);

    /// <summary>Begins the first level with common heroes and these.</summary>
    private static void Enter(TestGame game, params SoldierType[] heroes)
    {
        game.Do(() =>
        {
            foreach (var hero in (SoldierType[])[SoldierType.Tomato, SoldierType.Carrot, SoldierType.Lemon, .. heroes])
                game.Service<SoldierManager>().Unlock(hero, ResourceInfo.Undefined, out _);
        });
        TowerPlayer.OpenBattle(game, level: 1);
    }

    private void Give(float amount, CurrencyType currency = CurrencyType.DefenseCoin) =>
        _game.Service<CurrencyManager>().AddForLevel(currency, amount, ResourceInfo.Undefined, isSaving: false);

    private void Tap(TowerSlot slot)
    {
        _game.Click(_game.Loop.Display.ToScreen(slot.Transform.Point));
        _game.RunSeconds(0.5f);
    }

    private void Drag(TowerSlot from, TowerSlot to)
    {
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(from.Transform.Point));
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(to.Transform.Point));
        _game.RunFrames(2);
        _game.Loop.Input.Release();
        _game.RunFrames(2);
    }
}
