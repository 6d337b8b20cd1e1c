namespace TobHelper;

/// <summary>Keeps the player's balance of every currency. Everything that is earned or spent goes through here.</summary>
public sealed class CurrencyManager(CurrencySettings settings, SignalBus signalBus, IStorage storage) : IInitializable, IRewardTaker
{
    // Money that a mode counts for itself, until the menu returns.
    private readonly Dictionary<CurrencyType, float> _levelEarns = [];

    public IReadOnlyList<RewardType> Takes => [RewardType.Currency];

    public CurrencySettings Settings => settings;

    /// <summary>Applies to what a mode counts for itself.</summary>
    public float IncomeMultiplier
    {
        get => Saved.incomeMultiplier;
        set => Saved.incomeMultiplier = value;
    }

    private CurrencyStorage Saved => storage.Data.currency;

    public static LocalizationKey GetLocalizationKey(CurrencyType type) => CurrencySettings.Of(type)?.title ?? LocalizationKey.undefined;

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    public bool CanUse(RewardData reward) => !IsUnlimited(reward.currency.currency.type);

    public float Get(CurrencyType type) => Saved.currencies.Find(currency => currency.type == type).amount;

    /// <summary>Whether the player can pay. What costs nothing can always be paid.</summary>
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

    /// <summary>Takes a price if the player can pay it.</summary>
    public bool TrySpend(Currency price, ResourceInfo sink)
    {
        if (!Has(price))
            return false;

        if (price.amount > 0)
            Remove(price, sink);
        return true;
    }

    /// <summary>Ask <see cref="Has(Currency)"/> first: a balance never falls below 0.</summary>
    public void Remove(CurrencyType type, float value, ResourceInfo resourceInfo)
    {
        if (IsUnlimited(type))
            return;

        var total = MathF.Max(0, Get(type) - value);
        Save(type, total);
        signalBus.Fire(new CurrencyChangedSignal(type, -value, total, resourceInfo));
    }

    public void Remove(Currency currency, ResourceInfo resourceInfo) => Remove(currency.type, currency.amount, resourceInfo);

    /// <summary>Sets a balance without a signal.</summary>
    public void Save(CurrencyType type, float value)
    {
        if (type == CurrencyType.Undefined)
            return;

        var currencies = Saved.currencies;
        var place = currencies.FindIndex(currency => currency.type == type);
        if (place < 0)
            currencies.Add(new(type, value));
        else
            currencies[place] = new(type, value);
        storage.SaveSoon();
    }

    public void Save(Currency currency) => Save(currency.type, currency.amount);

    public void SetUnlimited(CurrencyType type, bool state)
    {
        if (!state)
            Saved.unlimiteds.Remove(type);
        else if (!IsUnlimited(type))
            Saved.unlimiteds.Add(type);
        storage.SaveSoon();
    }

    public bool IsUnlimited(CurrencyType type) => Saved.unlimiteds.Contains(type);

    /// <summary>Counts money of the running level and, with <paramref name="isSaving"/>, adds it to the balance too.</summary>
    public void AddForLevel(CurrencyType type, float value, ResourceInfo resourceInfo, bool isSaving)
    {
        var total = _levelEarns[type] = GetLevelEarn(type) + IncomeMultiplier * value;
        if (isSaving)
            Add(type, value, resourceInfo);
        else
            signalBus.Fire(new CurrencyChangedSignal(type, value, total, resourceInfo));
    }

    public void AddForLevel(Currency currency, ResourceInfo resourceInfo) =>
        AddForLevel(currency.type, currency.amount, resourceInfo, isSaving: true);

    public void RemoveForLevel(CurrencyType type, float value, ResourceInfo resourceInfo, bool isSaving)
    {
        if (IsUnlimited(type) || !_levelEarns.TryGetValue(type, out var earned))
            return;

        var total = _levelEarns[type] = MathF.Max(0, earned - value);
        if (isSaving)
            Remove(type, value, resourceInfo);
        else
            signalBus.Fire(new CurrencyChangedSignal(type, -value, total, resourceInfo));
    }

    public void RemoveForLevel(Currency currency, ResourceInfo resourceInfo) =>
        RemoveForLevel(currency.type, currency.amount, resourceInfo, isSaving: true);

    public float GetLevelEarn(CurrencyType type) => _levelEarns.GetValueOrDefault(type);

    public bool HasLevelEarn(CurrencyType type, float amount) => amount <= GetLevelEarn(type);

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.Currency)
            Add(signal.reward.currency.currency, signal.resourceInfo);
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.StandBy)
            _levelEarns.Clear();
    }
}
