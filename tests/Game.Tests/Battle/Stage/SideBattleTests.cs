using System.Numerics;
using LevelEditor;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>Battles of other modes than the campaign: they bring their rules and their course, and nothing of the campaign.</summary>
public sealed class SideBattleTests : IDisposable
{
    private readonly TestGame _game = new();

    private Battle Battle => _game.Service<StageManager>().ActiveStage;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ASiegeLeavesThePlantsAloneAndLetsThePlayerBuild()
    {
        Open<Siege>(new() { BuildsDuringFight = true, CanPlantsBeHit = false, AreEnemiesSafeOnTheirWay = true });
        _game.RunSeconds(10);
        var (board, hand) = (Battle.SlotsManagers[0], _game.Service<DragDropController>());
        var free = board.GetPlantSlot(RingType.Inner, 4);
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(free.Transform.Point));
        _game.Loop.Input.Press();
        _game.Do(() => hand.ActivatePlaceable(board.GetPlants()[0].Settings));
        _game.RunFrames(2);
        _game.Loop.Input.Release();
        _game.RunSeconds(10.5f);
        Assert.True(free.IsOccupied());
        Assert.Equal((3, false), (Battle.EnemySoldiers.Count, HasTarget())); // they have only just come
        _game.RunSeconds(3);
        Assert.True(HasTarget());
        Assert.Equal(Siege.MostHeroes, Battle.PlayerSoldiers.Count); // also the new plant knows that there are enough

        _game.RunSeconds(100);
        Assert.False(Battle.IsRunning);
        Assert.All(board.GetPlants(), plant => Assert.Equal(1, plant.HealthTarget.HealthRatio));
    }

    [Fact]
    public void TwoFarmsFightEachOtherByTheSameRules()
    {
        var merges = 0;
        _game.Signals.Subscribe<PlantMergeSignal>(_ => merges++);
        Open<Duel>(new() { HasOpponent = true, HeroesFallBack = false, FixedSpeed = 1.3f });
        _game.RunSeconds(1);
        var (own, other) = (Battle.Player.SlotsManagers.Single(), Battle.Opponent.SlotsManagers.Single());
        _game.Do(() => Assert.True(other.GetPlantSlot(RingType.Inner, 0).TryMerge(other.GetPlants()[0].Settings, withNeighbors: true)));
        Assert.Equal((0, true), (merges, _game.Service<DragDropController>().IsEnabled));

        _game.RunSeconds(5);
        Assert.Equal(1.3f, _game.Loop.Time.Scale);
        Assert.NotEmpty(Battle.PlayerSoldiers);
        Assert.All(Battle.PlayerSoldiers, hero => Assert.False(hero.IsPvPEnemy));
        Assert.Equal(Battle.Opponent.Soldiers, Battle.EnemySoldiers);

        _game.Do(() => own.BaseController.HealthTarget.ForceDamage(9999));
        Assert.Equal((1, 0, false), (Battle.Opponent.ActiveBaseCount, Battle.Player.ActiveBaseCount, Battle.IsRunning));
    }

    [Fact]
    public void FightersThatAModeSteersItselfFightLikeAllOthers()
    {
        Open<Siege>(new());
        _game.RunSeconds(18);
        var (targets, hero) = (_game.Service<TargetingManager>(), Battle.PlayerSoldiers[0].HealthTarget);
        var beast = new Beast();
        _game.Do(() => _game.Service<BattleField>().Object.Add(Beast.Template(beast, hero.Transform.Point + Vector2.UnitX)));
        Assert.Equal(beast.Health, targets.GetNearest(hero.Transform.Point, Layers.ENEMY, TargetIgnorance.Plants));

        var shot = _game.Service<ProjectilePool>().Pop(beast, "corn");
        shot.Transform.Point = beast.Health.Centre;
        shot.AddEffects([new DamageEffect(beast)]);
        shot.SetGuided(hero, hero.Centre - beast.Health.Centre);
        _game.Do(() => shot.Fire(Layers.PLAYER, 10));
        _game.RunSeconds(5);
        Assert.Equal(beast, hero.LastAttacker);
        Assert.IsAssignableFrom<PlayerController>(beast.Health.LastAttacker);
    }

    [Fact]
    public void PerksFillADeckThatCostsCoins()
    {
        var deck = new Deck();
        Open<Siege>(new() { PerksOf = GameMode.Endless }, new PerkSystemSceneInstaller(), deck);
        var perks = _game.Service<PerkSceneManager>();
        _game.Do(() =>
        {
            var offer = perks.GetEligiblePerks(100).OfType<HeroOfferPerkData>().Single();
            Assert.Equal((SoldierType.Watermelon, PerkRepository.ConvertRarity(_game.Service<SoldierManager>().GetInfo(SoldierType.Watermelon).rarity)),
                (offer.TargetCharacterType, offer.Rarity));
            perks.ApplyPerk(offer);
            Assert.Empty(deck.GetOfferableSoldiers());
            var others = perks.GetEligiblePerks(100);
            Assert.DoesNotContain(others, perk => perk is HeroOfferPerkData);

            var coins = others.Single(perk => perk.Config.effectType == PerkEffectType.EndlessCoinProductionAmount);
            perks.ApplyPerk(coins);
            Assert.Equal(coins.Rarity == PerkRarity.Epic ? 2 : 1, deck.Coins);
            Assert.DoesNotContain(perks.GetEligiblePerks(100), perk => PerkManager.GetPerkId(perk) == PerkManager.GetPerkId(coins));
        });
    }

    private bool HasTarget() => _game.Service<TargetingManager>().GetNearest(Vector2.Zero, Layers.ENEMY) != null;

    private void Open<T>(BattleRules rules, params IInstaller[] others) where T : Battle, new()
    {
        _game.Loop.Open(new(typeof(T).Name, () => [.. CombatInstaller.Parts(), new SceneObject("Battle").Add(new T()).Object, .. BoardInstaller.Parts()],
            [new CombatInstaller(rules), new PoolInstaller(), new BoardInstaller(), .. others]));
        _game.RunFrames(2);
    }

    private sealed class PoolInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single<DefaultSoldierPool>();
    }

    /// <summary>Has room for one hero.</summary>
    private sealed class Deck : IInstaller, IEndlessPerks
    {
        private SoldierType[] _offerable = [SoldierType.Watermelon];

        public int Coins { get; private set; }

        public void Install(Bindings bindings) => bindings.Instance<IEndlessPerks>(this);

        public IReadOnlyList<SoldierType> GetOfferableSoldiers() => _offerable;

        public IReadOnlyList<SprinklerType> GetOfferableSprinklers() => [];

        public void AddDeckItem(SoldierType hero) => _offerable = [];

        public void AddDeckItem(SprinklerType sprinkler) => throw new NotSupportedException();

        public void AddCoinProductionAmountPerk(int coins) => Coins += coins;

        public void AddCoinProductionSpeedPerk(float seconds) => throw new NotSupportedException();
    }

    /// <summary>An enemy that stands and is no soldier.</summary>
    private sealed class Beast : Component, IBattler
    {
        public HealthTarget Health { get; } = new() { Layer = Layers.ENEMY };
        public StatsController BattlerStats { get; } = new([new(StatType.Attack, 1)]);

        public static SceneObject Template(Beast beast, Vector2 place)
        {
            var thing = new SceneObject("Beast");
            thing.Transform.LocalPoint = place;
            beast.Health.SetBattler(beast);
            beast.Health.SetHealth(1000);
            thing.Add(beast);
            thing.Add(beast.Health);
            return thing;
        }
    }

    /// <summary>The player has to hold out while groups of farmers come on a timetable.</summary>
    private sealed class Siege : Battle
    {
        public const int MostHeroes = 2;

        private LevelProcedural _levels;
        private EnemySettings _farmer;

        public override int WaveCount => 1;

        public void Construct(LevelProcedural levels, EnemyRepository enemies) =>
            (_levels, _farmer) = (levels, enemies.GetSettings(SoldierType.Farmer));

        protected override float GetPlayerBaseMaxHealth() => 600;

        protected override int GetMaxSoldierCount() => MostHeroes;

        protected override void OnSideDestroyed(BattleSide side) => EndStage(win: false, "Base destroyed");

        protected override void SetupFirstWave()
        {
            _levels.GenerateLevel(new("meadow", [Farm(Vector2.Zero)]), AddBaseController);
            IsRunning = true;
            ChangeWaveState(WaveState.Playing);
            for (var seconds = 20; seconds < 100; seconds += 5)
                this.After(seconds, () => SpawnGroup([_farmer, _farmer, _farmer]));
            this.After(100, () => EndStage(win: true, lossReason: null));
        }
    }

    private sealed class Duel : Battle
    {
        private LevelProcedural _levels;

        public override int WaveCount => 1;

        public void Construct(LevelProcedural levels) => _levels = levels;

        protected override float GetPlayerBaseMaxHealth() => 100;

        protected override void OnSideDestroyed(BattleSide side) => EndStage(side == Opponent, "Base destroyed");

        protected override void SetupFirstWave()
        {
            _levels.GenerateLevel(new("meadow", [Farm(Vector2.Zero), Farm(new(0, 12.8f))]), AddBaseController);
            IsRunning = true;
            ChangeWaveState(WaveState.Playing);
        }
    }

    private static FarmData Farm(Vector2 place) => new(
        place, RingType.Inner, [new(0, false, SprinklerType.Basic, 1)],
        [.. Enumerable.Range(0, BoardShape.Sectors).Select(sector => new SlotData
        {
            ring = RingType.Inner, index = sector, prePlant = sector < 3 ? new(SoldierType.Carrot, false, 1) : default,
        })]);
}
