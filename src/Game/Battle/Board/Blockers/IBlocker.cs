namespace Sproutmere;

/// <summary>Blocks a slot until it has lost all its levels: through merges nearby, the hammer or, for some kinds, a payment.</summary>
public abstract class IBlocker : Component
{
    public event Action OnBlockerUnlocked;

    public PlantSlot Slot { get; private set; }
    public abstract BlockerType BlockerType { get; }

    /// <summary>It blocks as long as this is above 0.</summary>
    public int Level { get; private set; }

    /// <summary>The level it began with.</summary>
    public int StartLevel { get; internal set; }

    internal BlockerFigure Figure { get; private set; }

    protected SignalBus SignalBus { get; private set; }
    protected SlotSettings Settings { get; private set; }
    protected CurrencyManager CurrencyManager { get; private set; }
    protected VFXManager Effects { get; private set; }
    private HapticManager HapticManager { get; set; }
    private WonCoins WonCoins { get; set; }
    private ICoinCounter CoinCounter { get; set; }
    private BattleRules Rules { get; set; }

    protected virtual string Picture => $"board/blocker-{BlockerType.ToString().ToLowerInvariant()}";

    /// <summary>The picture of its tag.</summary>
    protected abstract string Tag { get; }

    /// <summary>What a level counts on the tag.</summary>
    protected virtual float WorthPerLevel => 1;

    /// <summary>The effect that is played when it opens, from content/effects.</summary>
    protected abstract string BreakEffect { get; }

    /// <summary>The tags are only needed while the player builds.</summary>
    protected bool IsTagShown => IsBlocked()
        && (Rules.BuildsDuringFight || Slot.SlotsManager.WaveState == WaveState.Constructing);

    public void Construct(
        SignalBus signalBus, HapticManager hapticManager, SlotSettings settings, CurrencyManager currencyManager, VFXManager effects,
        BattleRules rules, WonCoins wonCoins, ICoinCounter coinCounter = null)
    {
        SignalBus = signalBus;
        HapticManager = hapticManager;
        Settings = settings;
        CurrencyManager = currencyManager;
        Effects = effects;
        Rules = rules;
        WonCoins = wonCoins;
        CoinCounter = coinCounter;
    }

    public bool IsBlocked() => Level > 0;

    /// <summary>Removes some levels, and opens the slot at 0.</summary>
    public virtual void ReduceBlocker(int amount, bool byHammer)
    {
        if (byHammer)
            Effects.PlayParticle("hammer-hit", Transform.Point);
        Reduce(amount);
    }

    /// <summary>Tells the player what it is.</summary>
    public void ShowInfo() => SignalBus.Fire(new BlockerInfoSignal(BlockerType));

    /// <summary>Shows the levels that a merge nearby would remove.</summary>
    public virtual void SetMergeHighlightState(bool state) => Figure.ShowLess(state ? $"-{WorthPerLevel:0}" : null);

    internal void Build(PlantSlot slot, int level)
    {
        Slot = slot;
        Level = StartLevel = level;
        Figure = BlockerFigure.Template(slot);
        Figure.Clicked += OnClicked;
        Figure.Object.Add(this);
    }

    protected void Reduce(int amount)
    {
        if (Level < 1)
            return;

        var before = Level;
        Level = Math.Max(0, Level - amount);
        OnBlockerReduced(before - Level);
        if (Level == 0)
        {
            UnlockBlocker(0);
            return;
        }

        AudioManager.Instance.PlaySound(AudioType.BlockerCrack);
        Figure.Shake();
        UpdateBlocker();
    }

    /// <param name="cost">Coins that the player paid for it.</param>
    protected void UnlockBlocker(int cost)
    {
        Level = 0;
        OnBlockerUnlocked?.Invoke();
        SignalBus.Fire(new BlockerUnlockedSignal(cost, this));
        HapticManager.Vibrate(HapticType.Medium);
        AudioManager.Instance.PlaySound(AudioType.BlockerUnlock);
        Effects.PlayParticle(BreakEffect, Transform.Point);
        Object.Active = false;
        PlayBlockerUnlocked();
    }

    /// <summary>What this kind does whenever it loses a level.</summary>
    protected virtual void OnBlockerReduced(int levels) { }

    /// <summary>What this kind leaves behind.</summary>
    protected virtual void PlayBlockerUnlocked() { }

    protected virtual void OnClicked() => ShowInfo();

    protected void UpdateBlocker()
    {
        Figure.Picture = Art.Get(Picture);
        Figure.ShowTag(Tag, IsTagShown ? (int)(WorthPerLevel * Level) : null);
    }

    protected override void OnCreated()
    {
        SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        UpdateBlocker();
    }

    /// <summary>Lets coins fly to their counter, where they become the player's.</summary>
    protected void GiveCoins(int coins)
    {
        Effects.PlayParticle("coin-burst", Transform.Point);
        if (CoinCounter != null)
            WonCoins.Pay(coins, CoinCounter.GetCoinParticleController(), Slot.ScreenPoint, ResourceInfo.Source(ResourceFrom.Blocker, "Gold"));
    }

    private void OnWaveStateChanged(WaveStateSignal _)
    {
        if (IsBlocked())
            UpdateBlocker();
    }
}

/// <param name="cost">Coins paid; 0 for one that was worn down.</param>
public readonly record struct BlockerUnlockedSignal(int cost, IBlocker blocker);

/// <summary>Asks for an explanation of a kind of blockers.</summary>
public readonly record struct BlockerInfoSignal(BlockerType type);
