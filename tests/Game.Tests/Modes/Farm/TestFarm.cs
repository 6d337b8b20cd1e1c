using Sproutmere.Engine;
using Sproutmere.Farm;
using Sproutmere.Pinball;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>The services of a farm with numbers of its own, without screens.</summary>
internal sealed class TestFarm : IDisposable
{
    public static readonly DateTime Noon = new(2025, 3, 7, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestGame _game;
    private readonly SynchronizationContext _outside = SynchronizationContext.Current;

    public TestFarm(FarmSettings settings = null, Action<Data> prepare = null)
    {
        _game = new(data =>
        {
            GameLoop.Current.Clock.SetUtc(Noon);
            data.featureUnlock.Get(GameFeature.Pinball).isUnlocked = true;
            prepare?.Invoke(data);
        });
        _game.Loop.Enter();
        _game.Loop.Clock.SetUtc(Noon); // a frame has passed
        _game.Data.featureUnlock.Get(GameFeature.Farm).isUnlocked = true; // not earlier, or the game's own farm would begin

        settings ??= Settings;
        var (storage, clock) = (_game.Storage, _game.Loop.Clock);
        Manager = new(settings, storage, Signals, _game.Service<FeatureUnlockManager>(), clock);
        Inventory = new(Manager, settings, storage, Signals);
        Fields = new(Manager, Inventory, settings, _game.Service<CurrencyManager>(), storage, Signals, clock);
        Boosts = new(Manager, Fields, settings, storage, Signals, clock);
        Afk = new(
            Manager, settings, storage, Signals, _game.Service<FeatureUnlockManager>(), _game.Service<RewardManager>(), clock);
        Pass = new(PassSettings, _game.Service<RewardManager>(), storage, Signals, clock, Manager, settings);
        foreach (var service in new IInitializable[] { Manager, Inventory, Fields, Boosts, Afk, Pass })
            service.Initialize();
    }

    /// <summary>The defaults in code, with one crop that weighs nothing by itself.</summary>
    public static FarmSettings Settings { get; } = new()
    {
        IsAvailable = true,
        FertilizeTiers = [new() { Amount = 1 }, new() { Amount = 10 }, new() { Amount = 100 }],
        AfkRateTiers = [new() { FromChapter = 1, BallsPerInterval = 5 }],
        Plants = [new() { Id = 3, WeightGrades = [new(Rarity.Common, 0), new(Rarity.Uncommon, 10), new(Rarity.Rare, 30)] }],
    };

    private static FarmPassSettings PassSettings { get; } = new()
    {
        steps = [.. new[] { 100, 300, 600 }.Select(points => new BattlePassStep
        {
            xpRequired = points,
            freeRewards = [RewardData.Named("Gem", points)],
        })],
    };

    public SignalBus Signals { get; } = new();
    public FarmManager Manager { get; }
    public FarmFieldManager Fields { get; }
    public FarmInventoryManager Inventory { get; }
    public FarmBoostManager Boosts { get; }
    public FarmAfkManager Afk { get; }
    public FarmPassManager Pass { get; }

    public FarmStorage Saved => _game.Data.farm;
    public IReadOnlyList<PendingReward> Rewards => _game.Data.rewards.pending;
    public PinballStorage Pinball => _game.Data.pinball;
    public float Fertilizer => _game.Service<CurrencyManager>().Get(CurrencyType.Fertilizer);

    public void Wait(double hours = 0, double minutes = 0)
    {
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hours) + TimeSpan.FromMinutes(minutes);
        Manager.Tick();
    }

    public void Dispose()
    {
        SynchronizationContext.SetSynchronizationContext(_outside);
        _game.Dispose();
    }
}
