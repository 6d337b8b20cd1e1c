using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static Sproutmere.PerkEffectType;
using static Sproutmere.StatType;

namespace Sproutmere.Tests;

/// <summary>A battle of the campaign, in which the first offer lies on the tray and nobody has planted anything yet.</summary>
public sealed class PerkTests : IDisposable
{
    private const SoldierType Nobody = SoldierType.Undefined; // fights like anyone who has no way of its own

    private TestGame _game;
    private ScriptedPlayer _player;
    private bool _isPaused;

    public void Dispose() => _game?.Dispose();

    private StageController Stage => (StageController)Get<StageManager>().ActiveStage;
    private SlotsManager Board => Stage.SlotsManagers[0];
    private PerkSelectionPopup Choice => _game.Loop.Scene.Find<PerkSelectionPopup>();
    private float Coins => Get<CurrencyManager>().Get(CurrencyType.Coin);

    /// <summary>What a perk changes, in a battle with it and in the same one without.</summary>
    [Theory]
    [InlineData(ClearBlockerExp, 12, 12)]
    [InlineData(ClearWaveExp, 15, 15)]
    [InlineData(ClearWaveCoin, 4, 4)]
    [InlineData(GrantInstantCoin, 15, 15)]
    [InlineData(GrantFreeReroll, 1, 1)]
    [InlineData(HealPlayerBase, 25, 25)]
    [InlineData(PerkEffectType.ReduceLevelRandomBlockers, 1, 2)]
    [InlineData(IncreaseMergeLevelRandom, 1, 2)]
    [InlineData(IncreaseMergeLevelLowestCharacter, 2, 2)]
    [InlineData(IncreaseMergeLevelHighestCharacter, 1, 1)]
    public void PerksGiveWhatTheySay(PerkEffectType type, float value, float gain) =>
        Assert.Equal(gain, Measure(type, value) - Measure(type, 0), 0.01f);

    /// <summary>The same for what makes fighters better, in parts of what they were.</summary>
    [Theory]
    [InlineData(IncreaseCharacterHealth, 40, 1.4f)]
    [InlineData(IncreaseCharacterDamage, 30, 1.3f)]
    [InlineData(IncreaseCharacterAttackSpeed, 15, 1 / 0.82f)]
    [InlineData(IncreaseCharacterRange, 30, 1.3f)]
    [InlineData(IncreaseCharacterAoe, 40, 2)] // now it also hits the second one
    [InlineData(IncreaseCharacterSpecial, 50, 1.48f)] // a small part of the damage does not depend on the skill
    [InlineData(IncreaseSprinklerDamage, 40, 1.4f)]
    public void PerksMakeFightersBetter(PerkEffectType type, float value, float factor) =>
        Assert.Equal(factor, Measure(type, value) / Measure(type, 0), 0.02f);

    /// <summary>Heroes whose special attack hits an area can get a wider one. A carrot hits only its target until it is a diamond.</summary>
    [Fact]
    public void ASpecialAttackReachesFurtherWithItsPerk()
    {
        Enter(level: 12);
        Plant(SoldierType.Broccoli, SoldierType.Banana, SoldierType.Carrot, SoldierType.Carrot);
        Assert.Equal([SoldierType.Broccoli], WhoCanReachFurther().Keys);

        var carrot = Board.GetPlants().Find(plant => plant.Settings.soldierType == SoldierType.Carrot).Slot;
        _game.Do(() =>
        {
            while (!carrot.SlottedPlaceable.Settings.IsDiamond)
                carrot.TryMerge(carrot.SlottedPlaceable.Settings, withNeighbors: false);
        });
        Assert.Equal(new() { [SoldierType.Broccoli] = 1, [SoldierType.Carrot] = 1 }, WhoCanReachFurther());

        Dictionary<SoldierType, int> WhoCanReachFurther() => _game.Ask(() => Get<PerkSceneManager>().GetEligiblePerks(1000))
            .OfType<CharacterPerkData>().Where(perk => perk.Config.effectType == IncreaseCharacterAoe)
            .ToDictionary(perk => perk.TargetCharacterType, perk => _game.Ask(() => Get<PerkSceneManager>().FindPlants(perk).Count));
    }

    [Fact]
    public void ExperienceGrowsIntoLevels()
    {
        var config = new ExpConfig();
        Assert.Equal([0, 50, 65, 84, 109, 141], Enumerable.Range(1, 6).Select(config.GetExpForLevel));
        Assert.Equal([10, 25, 45, 70, 100], Enumerable.Range(1, 5).Select(config.CalculateExpForMerge));

        Enter(level: 1); // too early
        GainLevel();
        Assert.Equal(1, Get<ExpManager>().CurrentLevel);

        Enter(level: 12);
        var heard = new List<object>();
        _game.Signals.Subscribe<LevelUpSignal>(signal => heard.Add(signal));
        _game.Signals.Subscribe<ExpChangedSignal>(signal => heard.Add(signal));
        _game.Do(() => Get<ExpManager>().AddExpWithVfx(50 + 67 + 7, default));
        Assert.Empty(heard); // it is on its way to the bar
        _game.RunSeconds(1);
        Assert.Equal([new LevelUpSignal(2), new LevelUpSignal(3), new ExpChangedSignal(7, 90)], heard);
    }

    [Fact]
    public void WhatExperienceBringsIsSaidOnceHoweverMuchArrivesMeanwhile()
    {
        Enter(level: 12);
        _game.Data.tutorial.areLessonsOff = false;
        var hint = _game.Find<ExperienceHint>();
        for (var second = 0; second < 8; second++)
        {
            _game.Do(() => Get<ExpManager>().AddExp(1));
            _game.RunSeconds(1);
            Assert.Equal(second < 6, hint.IsActive && hint.Transform.LocalScale.X > 0.99f);
        }
    }

    [Fact]
    public void WhatIsOfferedIsNewAndOfUseUntilNothingIsLeft()
    {
        Enter(level: 25);
        Plant(SoldierType.Carrot, SoldierType.Broccoli, SoldierType.Garlic, SoldierType.Coconut);
        var (perks, random) = (Get<PerkSceneManager>(), new Randomness(7));
        var offers = 0;
        _game.Do(() =>
        {
            while (perks.GetEligiblePerks(3, PerkRarity.Epic) is { Count: > 0 } offer)
            {
                offers++;
                Assert.Distinct(offer.Select(perk => perk.GetSaveData() with { Rarity = default }));
                Assert.All(offer, perk =>
                {
                    Assert.False(perks.HasPerk(PerkManager.GetPerkId(perk)));
                    Assert.NotEqual(HealPlayerBase, perk.Config.effectType); // nobody has hurt the farm
                    Assert.True(perk.Config.gameMode.HasFlag(GameMode.Default));
                });
                foreach (var perk in offer.OfType<CharacterPerkData>())
                {
                    var hero = Board.GetPlants().Find(plant => plant.Settings.soldierType == perk.TargetCharacterType);
                    Assert.True(hero != null && (hero.Settings.soldierSettings.attackType, perk.Config.effectType) != (AttackType.Melee, IncreaseCharacterRange));
                    Assert.False(perk.TargetCharacterType == SoldierType.Coconut // never attacks
                        && perk.Config.effectType is (IncreaseCharacterDamage or IncreaseCharacterAttackSpeed));
                }

                // As long as there are epic perks, one of them comes.
                Assert.True(offer.Exists(perk => perk.Rarity == PerkRarity.Epic)
                    || !perks.GetEligiblePerks(1000).Exists(perk => perk.Rarity == PerkRarity.Epic));
                perks.ApplyPerk(random.Pick(offer));
            }
        });
        Assert.InRange(offers, 30, 200);

        _game.RunSeconds(3); // a super merge is celebrated
        GainLevel();
        _game.RunSeconds(4);
        Assert.False(Choice.Shown);
        AssertGoesOn();
    }

    [Fact]
    public void WhatPaysLaterIsOnlyOfferedWhileItIsWorthWaitingFor()
    {
        Enter(level: 2);
        var offered = new HashSet<PerkEffectType>();
        LookAtOffers();
        Assert.Superset(new HashSet<PerkEffectType> { ClearWaveExp, ClearWaveCoin, GrantInstantCoin }, offered);
        while (!Stage.IsLastWave)
        {
            WinWave();
            _player.Wait(4);
            offered.Clear();
            LookAtOffers();
            Assert.Contains(GrantInstantCoin, offered); // there is still something to buy
            Assert.False(offered.Overlaps([ClearWaveExp, ClearWaveCoin]));
        }

        offered.Clear();
        _player.PrepareWave();
        LookAtOffers();
        Assert.DoesNotContain(offered, type => type is >= ClearBlockerExp and <= GrantFreeReroll or PerkEffectType.ReduceLevelRandomBlockers);
        Assert.NotEmpty(offered);

        void LookAtOffers() => _game.Do(() =>
            offered.UnionWith(Get<PerkSceneManager>().GetEligiblePerks(1000).Select(perk => perk.Config.effectType)));
    }

    [Fact]
    public void ALevelHoldsTheBattleUntilAPerkIsChosen()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot, SoldierType.Broccoli);
        GainLevel();
        _game.RunSeconds(1);
        Assert.True(_game.Loop.Scene.Find<LevelUpView>().Shown);
        Assert.True(_isPaused);

        _game.RunSeconds(2);
        Assert.True(Choice.Shown);
        GainLevel(); // a kill from before, whose experience was still on its way
        var cards = Cards();
        Assert.Equal(3, cards.Length);
        _game.Click(cards[1].Object);
        _game.Click(cards[0].Object); // too late
        _game.RunSeconds(0.1f);
        Assert.Empty(Get<PerkSceneManager>().AppliedPerks); // it begins when the battle goes on
        _game.RunSeconds(2);
        Assert.Equal([cards[1].AssignedPerkData], Get<PerkSceneManager>().AppliedPerks.Values);

        _game.RunSeconds(2.5f); // now comes the other level
        Assert.True(Choice.Shown && _isPaused);
        _game.Click(Cards()[0].Object);
        _game.RunSeconds(2.5f);
        Assert.Equal(2, Get<PerkSceneManager>().AppliedPerks.Count);
        AssertGoesOn();
    }

    [Fact]
    public void NewLevelsWaitUntilTheHandIsEmpty()
    {
        Enter(level: 12);
        var bar = _game.Find<ExpBarElement>();
        _game.Click(_game.Find<PlaceableSelectionPopup>().Object.FindAll<PlaceableItemView>().Find(card => !card.IsHidden).Object);
        for (var level = 0; level < 2; level++)
        {
            GainLevel();
            _game.RunSeconds(2);
        }

        Assert.False(_game.Find<LevelUpView>().Shown);
        Assert.Contains(bar.Object.FindAll<Label>(), label => label.Text == "100%");
        _game.Click(new Vector2(540, 1250)); // back to the cards
        _game.Do(() => Get<HammerManager>().Activate());
        _game.RunSeconds(2);
        Assert.False(_game.Find<LevelUpView>().Shown);

        _game.Do(() => Get<HammerManager>().Cancel());
        for (var level = 0; level < 2; level++)
        {
            _game.RunSeconds(3);
            Assert.True(Choice.Shown);
            _game.Click(Cards()[0].Object);
        }

        _game.RunSeconds(3);
        Assert.Equal(2, Get<PerkSceneManager>().AppliedPerks.Count);
        AssertGoesOn();
    }

    [Fact]
    public void NoLevelComesOverAPlantThatIsAboutToBePickedUp()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        _game.Loop.Input.MovePointer(Board.GetPlants()[0].ScreenPoint);
        _game.Loop.Input.Press();
        _game.RunFrames(1);
        GainLevel();
        _game.RunSeconds(0.2f);
        Assert.False(_game.Find<LevelUpView>().Shown);

        _game.Loop.Input.Release();
        _game.RunSeconds(0.5f);
        Assert.True(_game.Find<LevelUpView>().Shown);
    }

    [Theory]
    [InlineData(IncreaseCharacterHealth, 3)]
    [InlineData(IncreaseMergeLevelLowestCharacter, 1)]
    [InlineData(IncreaseMergeLevelRandom, 0)] // nobody knows which
    [InlineData(GrantInstantCoin, 0)]
    public void ACardShowsThePlantsThatGainFromIt(PerkEffectType type, int plants)
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot, SoldierType.Broccoli, SoldierType.Carrot, SoldierType.Carrot);
        GainLevel();
        _game.RunSeconds(3);
        var rarity = Get<PerkRepository>().GetPerkByType(type).rarityData[0].rarity;
        _game.Do(() => Cards()[0].Init(Get<PerkManager>().GetPerkData(type, rarity, SoldierType.Carrot), delay: 0));
        Assert.Equal(plants, Cards()[0].Object.FindAll<PlantFigure>().Count());
    }

    [Fact]
    public void ALevelWaitsUntilTheSettingsAreClosed()
    {
        Enter(level: 12);
        var settings = _game.Open<SettingsPopup>();
        GainLevel(); // the experience was on its way
        _game.RunSeconds(0.5f);
        GainLevel(); // and that of another merge
        _game.RunSeconds(2);
        Assert.False(Choice.Shown);

        _game.Click(settings.CloseButton.Object);
        for (var level = 0; level < 2; level++)
        {
            _game.RunSeconds(4);
            Assert.True(Choice.Shown);
            _game.Click(Cards()[0].Object);
        }
    }

    [Fact]
    public void NoPerkInterruptsTheLastBlows()
    {
        Enter(level: 2);
        _player.PlayWhile(() => !Stage.IsNearlyWon);
        GainLevel();
        _game.RunSeconds(0.5f);
        AssertGoesOn();

        var perks = _player.Report.perks;
        _player.PlayOn();
        Assert.Equal((true, perks), (_player.Report.won, _player.Report.perks));
    }

    [Fact]
    public void HoldingTheEyeShowsTheField()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        GainLevel();
        _game.RunSeconds(3);
        var content = Choice.Object.Children[0].Get<Group>();
        _game.Loop.Input.MovePointer(Choice.Object.Children[^1].ScreenPoint);
        _game.Loop.Input.Press();
        _game.RunSeconds(0.6f);
        Assert.Equal(0, content.Alpha);
        _game.Loop.Input.Release();
        _game.RunSeconds(0.3f);
        Assert.Equal(1, content.Alpha);
    }

    [Fact]
    public void APressThatBeganBeforeThePerksCouldBeSeenTakesNoneHoweverLongItIsHeld()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        GainLevel();
        while (!Choice.Shown)
            _game.RunFrames(1);

        _game.RunSeconds(0.25f);
        _game.Loop.Input.MovePointer(new(Screen.Width / 2, Screen.Height / 2));
        _game.Loop.Input.Press();
        _game.RunSeconds(0.3f);
        _game.Loop.Input.Release();
        _game.RunSeconds(3);
        Assert.True(Choice.Shown);
    }

    [Fact]
    public void TheNextOfferWaitsForTheChoice()
    {
        Enter(level: 12);
        WinWave();
        GainLevel(); // the experience of the last kill
        _game.RunSeconds(5);
        Assert.True(Choice.Shown);
        Assert.False(_game.Loop.Scene.Find<PlaceableSelectionPopup>().Shown);
        _game.Click(Cards()[0].Object);
        _game.RunSeconds(2);
        Assert.True(_game.Loop.Scene.Find<PlaceableSelectionPopup>().Shown);
    }

    [Fact]
    public void OtherPerksCostGemsAndAllCostAnAd()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot, SoldierType.Broccoli);
        _game.Do(() =>
        {
            Get<CurrencyManager>().Save(CurrencyType.Gem, (int)Get<PerkRepository>().RerollCost.amount + 5); // for one
            Get<CurrencyManager>().Save(CurrencyType.SkipIts, 1); // spares the ad
        });
        _game.Click(LocalizationKey.fight);
        _game.RunSeconds(1);
        for (var taps = 0; taps < 4; taps += Choice.Shown ? 1 : 0) // on the field, to get on: the offer for all comes up under them
        {
            _game.Click(new Vector2(540, 112));
            _game.RunSeconds(0.1f);
            while (Get<ExpManager>().CurrentLevel < 5)
                GainLevel();
        }

        _game.RunSeconds(1);
        Assert.Equal(1, Get<CurrencyManager>().Get(CurrencyType.SkipIts));

        var reroll = Choice.Object.Find<PriceButton>();
        _game.Click(reroll.ScreenPoint);
        _game.RunSeconds(0.45f);
        _game.Click(reroll.ScreenPoint); // a slow double click
        Assert.False(_game.Find<NotEnoughGemPopup>().Shown);
        _game.RunSeconds(1);
        Assert.Equal(5, Get<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Contains(Cards(), card => card.AssignedPerkData.Rarity == PerkRarity.Rare);
        _game.Click(reroll);
        Assert.Equal(5, Get<CurrencyManager>().Get(CurrencyType.Gem));
        _game.Click(_game.Find<NotEnoughGemPopup>().CloseButton);
        _game.RunSeconds(0.5f);

        var offered = Cards().Select(card => card.AssignedPerkData).ToArray();
        _game.Click(LocalizationKey.claim_all);
        _game.RunSeconds(4);
        Assert.Equal(offered, Get<PerkSceneManager>().AppliedPerks.Values);
        AssertGoesOn();
    }

    [Fact]
    public void TheEndOfTheBattleClosesTheChoice()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        GainLevel();
        _game.RunSeconds(3);
        _game.Click(Cards()[0].Object);
        _game.Do(() => Get<GameManager>().ChangeState(GameState.Fail));
        _game.RunSeconds(1);
        Assert.False(Choice.Shown);
        Assert.Empty(Get<PerkSceneManager>().AppliedPerks);
    }

    [Fact]
    public void OwnedPerksAreSavedAndWorkAgain()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        Own(IncreaseCharacterHealth);
        Own(GrantInstantCoin);
        var perks = Get<PerkSceneManager>();
        var (active, applied) = (perks.GetActivePerksForSaving(), perks.GetAppliedPerksForSaving());
        Assert.Equal(["IncreaseCharacterHealth_Common_Undefined"], active.Keys);

        var before = Spawn(Hero((Health, 100))).HealthTarget.MaxHealth;
        var coins = Coins;
        _game.Do(() =>
        {
            perks.ClearAllEffects();
            perks.LoadActivePerks(active);
            perks.LoadAppliedPerks(applied);
        });
        Assert.Equal(before, Spawn(Hero((Health, 100))).HealthTarget.MaxHealth);
        Assert.Equal(coins, Coins); // they were given once
        Assert.Equal(2, perks.AppliedPerks.Count);
    }

    [Fact]
    public void PerksOfAContinuedBattleDoNotCountAgainForMissions()
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot);
        var mission = new MissionSave { type = MissionType.SelectPerkCards, goal = 10 };
        _game.Data.missions.dailyMissionSetStorage.missions = [mission];
        Own(IncreaseCharacterHealth);
        Assert.Equal(1, mission.progress);

        var perks = Get<PerkSceneManager>();
        var active = perks.GetActivePerksForSaving();
        _game.Do(() =>
        {
            perks.ClearAllEffects();
            perks.LoadActivePerks(active);
        });
        Assert.Equal(1, mission.progress);
    }

    [Fact]
    public void FreeRerollsOutliveAClosedGame()
    {
        Enter(level: 12);
        WinWave();
        Own(GrantFreeReroll);
        _player.Wait(4); // the next wave can be prepared
        using var next = new TestGame(savedGame: _game.Close());
        new ScriptedPlayer(next).Start();
        Assert.Equal((1, 1), (next.Service<StageManager>().ActiveStage.WaveIndex, next.Service<RerollController>().FreeCount));
    }

    [Theory]
    [InlineData("IncreaseCharacterDamage_Epic_Tomato", "301_2_1")]
    [InlineData("GrantInstantCoin_Rare", "8_1")]
    [InlineData("Nothing", "")]
    public void ReportsNamePerksByNumbers(string id, string shortId)
    {
        Assert.Equal(shortId != "", PerkManager.ConvertPerkIdToShortId(id, out var converted));
        Assert.Equal(shortId, converted);
    }

    private void Enter(int level)
    {
        _game?.Dispose();
        _game = new TestGame();
        _game.Signals.Subscribe<GameplayPauseSignal>(signal => _isPaused = signal.IsPaused);
        _game.Reach(level);
        _player = new ScriptedPlayer(_game);
        _player.Start();
        _player.Wait(1);
    }

    private T Get<T>() => _game.Service<T>();

    private PerkSelectionElement[] Cards() => [.. Choice.Object.FindAll<PerkSelectionElement>().Where(card => card.IsActive)];

    private void AssertGoesOn()
    {
        Assert.False(_isPaused);
        Assert.Equal(1, _game.Loop.Time.Scale);
    }

    private void GainLevel() => _game.Do(() => Get<ExpManager>().AddExp(Get<ExpManager>().GetRequiredExpForNextLevel()));

    private void Plant(params SoldierType[] heroes)
    {
        var free = Board.GetPlantSlots().Where(slot => !slot.IsOccupied() && !slot.IsBlocked()).ToArray();
        _game.Do(() =>
        {
            foreach (var (hero, slot) in heroes.Zip(free))
                slot.Place(Get<PlaceableFactory>().Create(Get<SoldierRepository>().GetPlaceableSetting(hero)), playSound: false);
        });
    }

    private void WinWave()
    {
        var wave = Stage.WaveIndex;
        _player.PrepareWave();
        for (var tries = 0; tries < 100 && Stage.WaveIndex == wave; tries++)
        {
            _player.Wait(1);
            _game.Do(Stage.ForceClearWave);
        }
    }

    /// <param name="value">In place of what designers have written on the card.</param>
    private void Own(PerkEffectType type, float? value = null)
    {
        var card = Get<PerkRepository>().GetPerkByType(type);
        var data = card.rarityData[0] with { effectValue = value ?? card.rarityData[0].effectValue, targetCount = card.rarityData[0].hasMultipleTarget ? 2 : 0 };
        card = card with { rarityData = [data] };
        _game.Do(() => Get<PerkSceneManager>().ApplyPerk(
            card is CharacterPerkCardConfig heroCard ? new CharacterPerkData(heroCard, data.rarity, Nobody) : new PerkData(card, data.rarity)));
    }

    private float Measure(PerkEffectType type, float value)
    {
        Enter(level: 12);
        Plant(SoldierType.Carrot, SoldierType.Broccoli);
        var farm = Stage.Bases[0].HealthTarget;
        farm.ForceDamage(farm.MaxHealth / 2);
        if (value > 0)
            Own(type, value);
        _game.RunFrames(1);

        switch (type)
        {
            case ClearBlockerExp:
                _game.Do(() => Board.GetActiveBlockers()[0].ReduceBlocker(9, byHammer: true));
                _game.RunSeconds(2);
                return Get<ExpManager>().CurrentExp;
            case ClearWaveExp or ClearWaveCoin:
                _game.Do(() => _game.Signals.Fire(new WaveEndedSignal()));
                _game.RunSeconds(2);
                return type == ClearWaveExp ? Get<ExpManager>().CurrentExp : Coins;
            case GrantInstantCoin:
                return Coins;
            case GrantFreeReroll:
                return Get<RerollController>().GetSoftCost() == 0 ? 1 : 0;
            case HealPlayerBase:
                return 100 * farm.HealthRatio;
            case PerkEffectType.ReduceLevelRandomBlockers:
                return -Board.GetActiveBlockers().Sum(blocker => blocker.Level);
            case IncreaseMergeLevelRandom or IncreaseMergeLevelLowestCharacter or IncreaseMergeLevelHighestCharacter:
                return Board.GetPlants().Sum(plant => plant.Settings.mergeLevel);
            case IncreaseSprinklerDamage:
                return Board.GetSprinklerSlot(0).Sprinkler.Stats.GetCurrentValue(Attack);
            default:
                return MeasureFight(type);
        }
    }

    /// <summary>Lets a hero loose on two enemies that stand still.</summary>
    private float MeasureFight(PerkEffectType type)
    {
        var isRanged = type == IncreaseCharacterRange;
        var hero = Spawn(Hero(
            (Health, 5000), (Attack, 100), (SpecialAttack, 400), (AttackSpeed, 2), (StatType.Range, isRanged ? 4 : 1.3f), (MoveSpeed, 3),
            (AreaOfEffect, 1.9f)) with
        {
            attackType = isRanged ? AttackType.Ranged : AttackType.Melee,
            areaOfEffect = type == IncreaseCharacterAoe,
            projectileTemplate = "carrot",
            projectileSpeed = 9,
        });
        var damage = new List<float>();
        var enemies = (EnemyController[])[AddEnemy(new(0, 14)), AddEnemy(new(0, 16))];
        _game.RunSeconds(40);
        _game.Do(() => BattleCalculator.CalculateBattle(SpecialAttack, 1, enemies[0].HealthTarget, hero, enemies[0], isAoE: false));
        return type switch
        {
            IncreaseCharacterHealth => hero.HealthTarget.MaxHealth,
            IncreaseCharacterDamage => damage.Min(),
            IncreaseCharacterAttackSpeed => damage.Count,
            IncreaseCharacterRange => enemies.Min(enemy => enemy.HealthTarget.DistanceTo(hero.Transform.Point)),
            IncreaseCharacterAoe => enemies.Count(enemy => enemy.HealthTarget.HealthRatio < 1),
            _ => damage.Max(),
        };

        EnemyController AddEnemy(Vector2 point)
        {
            EnemyController enemy = null;
            _game.Do(() =>
            {
                enemy = Get<ISoldierPool>().GetEnemy(new EnemySettings { path = "farmer", stats = Stats((Health, 1e6f)) });
                enemy.Transform.Point = point;
                enemy.HealthTarget.OnDamaged += damage.Add;
            });
            return enemy;
        }
    }

    private PlayerController Spawn(SoldierSettings settings)
    {
        PlayerController hero = null;
        _game.Do(() =>
        {
            hero = Get<ISoldierPool>().GetPlayer(settings, 1, Stage.Bases[0]);
            hero.Transform.Point = new(0, 7);
            hero.Activate();
        });
        return hero;
    }

    private static SoldierSettings Hero(params (StatType, float)[] stats) => new() { type = Nobody, path = "carrot", stats = Stats(stats) };

    private static StatsContainer Stats(params (StatType Type, float Value)[] stats)
    {
        var container = new StatsContainer();
        container.Levels.Add(new([.. stats.Select(stat => new StatValuePair(stat.Type, stat.Value))]));
        return container;
    }
}
