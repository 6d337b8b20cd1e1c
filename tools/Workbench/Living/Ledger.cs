using Sproutmere.Engine;
using Sproutmere.LuckyRoll;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Writes down what a player earns and spends, and compares it with what the game says he has. It goes on when the game is closed and
/// opened again.
/// </summary>
internal sealed class Ledger
{
    private const float Rounding = 0.01f;

    private static readonly TypedJson<Data> Format = new();

    private readonly Dictionary<CurrencyType, float> _balances = [];
    private readonly List<string> _owed = []; // when the game was closed
    private readonly List<string> _given = []; // since it was opened
    private Data _data;

    public DayReport Today { get; set; }

    /// <summary>Follows a game from the moment in which it gives what it owed when it was closed.</summary>
    /// <param name="savedGame">Null for a new player.</param>
    public void Follow(GameLoop loop, Data data, string savedGame)
    {
        if (savedGame != null && GrownFarm.ReadValues(savedGame).Except(GrownFarm.ReadValues(Format.Write(Format.Read(savedGame)))).FirstOrDefault() is { } misread)
            throw new InvalidDataException($"The saved game says '{misread}', which is read as something else.");

        _data = data;
        _owed.Clear();
        _given.Clear();
        loop.SceneOpened += Listen;

        void Listen(Scene scene)
        {
            loop.SceneOpened -= Listen;
            var services = loop.Persistent.Services;
            var (signals, rewards) = (services.Get<SignalBus>(), services.Get<RewardManager>());
            _owed.AddRange(data.rewards.pending.Where(promise => IsDue(promise, rewards)).Select(promise => promise.reward));
            signals.Subscribe<RewardClaimedSignal>(Note);
            signals.Subscribe<CurrencyChangedSignal>(Note);
            signals.Subscribe<SoldierUpgradedSignal>(_ => Today.upgrades++);
            signals.Subscribe<DiceRolledSignal>(_ => Today.rolls++);
            signals.Subscribe<LRQuestClaimedSignal>(_ => Today.diceQuests++);
        }
    }

    /// <summary>Throws if something was lost or doubled. Only when nothing is being given.</summary>
    public void Check(RewardManager rewards)
    {
        foreach (var (type, balance) in _balances)
        {
            var saved = _data.currency.currencies.Find(currency => currency.type == type).amount;
            if (!(MathF.Abs(saved - balance) <= Rounding) || saved < 0)
                throw new InvalidDataException($"There should be {balance} {type}, and there are {saved}.");
        }

        if (_owed.Find(reward => !_given.Remove(reward)) is { } lost)
            throw new InvalidDataException($"'{lost}' was promised before the game was closed, and never given.");
        _owed.Clear();
        if (_data.rewards.pending.Find(promise => IsDue(promise, rewards)) is { } late)
            throw new InvalidDataException($"'{late.reward}' was promised and not given.");
    }

    private static bool IsDue(PendingReward promise, RewardManager rewards) =>
        RewardData.TryRead(promise.reward, out var reward) && rewards.HasTaker(reward.type);

    private void Note(RewardClaimedSignal signal)
    {
        _given.Add(signal.reward.ToText());
        if (signal.reward.type == RewardType.Chest)
            Add(Today.earned, $"{signal.reward.chest.GetRarity()} packs", $"{signal.resourceInfo.from}", signal.reward.GetAmount());
    }

    private void Note(CurrencyChangedSignal signal)
    {
        if (signal.type is CurrencyType.Coin or CurrencyType.DefenseCoin or CurrencyType.DefenseDiamond)
            return; // each battle begins with others

        _balances[signal.type] = _balances.GetValueOrDefault(signal.type) + signal.value;
        if (signal.value > 0)
            Add(Today.earned, $"{signal.type}", $"{signal.resourceInfo.from}", signal.value);
        else
            Add(Today.spent, $"{signal.type}", $"{signal.resourceInfo.sink}", -signal.value);
    }

    private static void Add(SortedDictionary<string, SortedDictionary<string, float>> side, string what, string source, float amount)
    {
        if (!side.TryGetValue(what, out var sources))
            side[what] = sources = [];
        sources[source] = sources.GetValueOrDefault(source) + amount;
    }
}
