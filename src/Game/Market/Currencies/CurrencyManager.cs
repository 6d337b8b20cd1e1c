namespace TobHelper;

/// <summary>Knows what the player owns of each currency, and tells everyone of every change.</summary>
public sealed class CurrencyManager(SignalBus signalBus, IStorage storage) : IInitializable, IDisposable
{
    // What was earned in the present run of a mode with money of its own
    private readonly Dictionary<CurrencyType, float> _levelEarns = [];

    /// <summary>Multiplies what a run earns.</summary>
    public float IncomeMultiplier
    {
        get => Record.incomeMultiplier;
        set => Record.incomeMultiplier = value;
    }

    private CurrencyStorage Record => storage.Data.currency;

    public void Initialize() => signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);

    public void Dispose() => signalBus.Unsubscribe<GameStateSignal>(OnGameStateChanged);

    public float Get(CurrencyType type) => Record.currencies.Find(currency => currency.type == type).amount;

    /// <summary>Whether the player can pay this. What costs nothing, or nothing known, can always be paid.</summary>
    public bool Has(CurrencyType type, float amount) =>
        type == CurrencyType.Undefined || !(amount > 0) || IsUnlimited(type) || Get(type) >= amount;

    public bool Has(Currency currency) => Has(currency.type, currency.amount);

    public void Add(CurrencyType type, float value, ResourceInfo resourceInfo)
    {
        var total = Get(type) + value;
        Save(type, total);
        signalBus.Fire(new CurrencyChangedSignal(type, value, total, resourceInfo));
    }

    public void Add(Currency currency, ResourceInfo resourceInfo) => Add(currency.type, currency.amount, resourceInfo);

    /// <summary>Takes what is there of the amount. What is unlimited stays so.</summary>
    public void Remove(CurrencyType type, float value, ResourceInfo resourceInfo)
    {
        if (IsUnlimited(type))
            return;

        var total = MathF.Max(0, Get(type) - value);
        Save(type, total);
        signalBus.Fire(new CurrencyChangedSignal(type, -value, total, resourceInfo));
    }

    public void Remove(Currency currency, ResourceInfo resourceInfo) => Remove(currency.type, currency.amount, resourceInfo);

    /// <summary>Sets a balance without telling anyone: the money of a battle that begins.</summary>
    public void Save(CurrencyType type, float value)
    {
        if (type == CurrencyType.Undefined)
            return;

        var place = Record.currencies.FindIndex(currency => currency.type == type);
        if (place < 0)
            Record.currencies.Add(new(type, value));
        else
            Record.currencies[place] = new(type, value);
        storage.Save(true);
    }

    public void Save(Currency currency) => Save(currency.type, currency.amount);

    public void SetUnlimited(CurrencyType type, bool state)
    {
        if (state)
            Record.unlimiteds.Add(type);
        else
            Record.unlimiteds.Remove(type);
        storage.Save(true);
    }

    public bool IsUnlimited(CurrencyType type) => Record.unlimiteds.Contains(type);

    /// <summary>Counts what a run earns, times the multiplier.</summary>
    /// <param name="isSaving">Adds the plain amount to what the player owns, too.</param>
    public void AddForLevel(CurrencyType type, float value, ResourceInfo resourceInfo, bool isSaving)
    {
        _levelEarns[type] = GetLevelEarn(type) + IncomeMultiplier * value;
        if (isSaving)
            Add(type, value, resourceInfo);
        else
            signalBus.Fire(new CurrencyChangedSignal(type, value, _levelEarns[type], resourceInfo));
    }

    public void AddForLevel(Currency currency, ResourceInfo resourceInfo) =>
        AddForLevel(currency.type, currency.amount, resourceInfo, isSaving: true);

    public void RemoveForLevel(CurrencyType type, float value, ResourceInfo resourceInfo, bool isSaving)
    {
        if (IsUnlimited(type) || !_levelEarns.TryGetValue(type, out var earned))
            return;

        _levelEarns[type] = MathF.Max(0, earned - value);
        if (isSaving)
            Remove(type, value, resourceInfo);
        else
            signalBus.Fire(new CurrencyChangedSignal(type, -value, _levelEarns[type], resourceInfo));
    }

    public void RemoveForLevel(Currency currency, ResourceInfo resourceInfo) =>
        RemoveForLevel(currency.type, currency.amount, resourceInfo, isSaving: true);

    public float GetLevelEarn(CurrencyType type) => _levelEarns.GetValueOrDefault(type);

    public bool HasLevelEarn(CurrencyType type, float amount) => amount <= GetLevelEarn(type);

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.StandBy)
            _levelEarns.Clear();
    }
}

public readonly record struct Currency(CurrencyType type, float amount = 0);

public sealed class CurrencyStorage
{
    public List<Currency> currencies = [];
    public List<CurrencyType> unlimiteds = []; // one stands here as often as it was given
    public float incomeMultiplier = 1;
}

/// <param name="value">The change.</param>
/// <param name="total">What the player has now, or has earned in this run.</param>
public readonly record struct CurrencyChangedSignal(CurrencyType type, float value, float total, ResourceInfo resourceInfo);

partial class Data
{
    public CurrencyStorage currency = new();
}
