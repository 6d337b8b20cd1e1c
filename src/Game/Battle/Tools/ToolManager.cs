namespace Sproutmere;

/// <summary>
/// What all tools have in common: their stock, their price and their uses per level. Only one can be in the player's hand,
/// and then it receives all touches of the boards.
/// </summary>
public abstract class ToolManager(
    ToolSettings settings, ToolStorage saved, string adUnit, IStorage storage, SignalBus signalBus, ChapterManager chapterManager,
    StageManager stageManager, Cashier cashier, Advertisement advertisement, WorldMaskController mask, BattleRules rules)
    : IInitializable
{
    /// <summary>Something has changed that a button shows.</summary>
    public event Action OnStateChanged;

    /// <summary>The player has chosen a target.</summary>
    public event Action OnUsed;

    /// <summary>The player has it in hand.</summary>
    public bool IsActive { get; private set; }

    public ToolSettings Settings => settings;

    /// <summary>What reports call the ad for a use.</summary>
    public string AdUnit => adUnit;

    /// <summary>Whether a use is sold for an ad, otherwise for gems.</summary>
    public abstract bool CostsAd { get; }

    /// <summary>Gems for one use. It can change at any time; whoever sells one names the price that he has shown.</summary>
    public abstract int Cost { get; }

    protected IEnumerable<SlotsManager> Boards => stageManager.ActiveStage?.SlotsManagers ?? [];
    protected IEnumerable<PlantSlot> PlantSlots => Boards.SelectMany(board => board.GetPlantSlots());
    protected WorldMaskController Mask => mask;
    protected bool IsInTutorialState { get; private set; }

    private int PlayerLevel => chapterManager.EndlessLevelIndex;

    public void Initialize()
    {
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<StageEndedSignal>(_ => Cancel()); // or it would be used up for nothing
    }

    /// <summary>The player may see it, but not use it yet.</summary>
    public bool IsLockedView() => PlayerLevel >= settings.lockedView && PlayerLevel < settings.unlockLevel;

    public bool IsUnlocked() => PlayerLevel >= settings.unlockLevel && saved.usedCount < settings.usesPerLevel;

    public bool IsFirstUse() => saved.isFirst;

    public int GetAmount() => saved.amount;

    public bool CanPay(int price) => cashier.CanPay(new(CurrencyType.Gem, price));

    /// <summary>Whether it can still be put away unused.</summary>
    public virtual bool CanCancel => true;

    /// <summary>Why there is nothing to use it on, or null.</summary>
    public abstract LocalizationKey? FindObstacle();

    /// <summary>Whether the player has one, and something to use it on.</summary>
    public bool IsOfUse() => GetAmount() > 0 && FindObstacle() == null;

    /// <summary>Takes the tool into the player's hand.</summary>
    public void Activate()
    {
        if (IsActive || !IsOfUse())
            return;

        IsActive = true;
        mask.Listen(OnTouched, OnLetGo, onLeft: Cancel);
        OnActivated();
        OnStateChanged?.Invoke();
    }

    /// <summary>The player lets go of it: on the field that is like a touch, and anywhere else it is put away.</summary>
    public void Drop()
    {
        if (IsActive && !mask.TryTouch())
            Cancel();
    }

    /// <summary>Puts the tool away unused, but never during its lesson.</summary>
    public void Cancel()
    {
        if (IsActive && !IsInTutorialState && CanCancel)
            PutAway();
    }

    public void WatchAd() => advertisement.ShowRewarded(adUnit, "gameplay_button", (isSuccess, message) =>
    {
        if (isSuccess)
            AddFree(1);
        else
            Toast.Show(message);
    });

    /// <summary>Adds a use for gems. Whoever has too few is told what to do.</summary>
    public bool TryBuy(int price)
    {
        if (!cashier.TryPay(new(CurrencyType.Gem, price), ResourceInfo.Sink(ResourceSink.Other, adUnit)))
            return false;

        AddFree(1);
        return true;
    }

    public void AddFree(int amount)
    {
        saved.amount += amount;
        storage.SaveSoon();
        OnStateChanged?.Invoke();
    }

    /// <summary>In its lesson the tool stays in hand until it is used.</summary>
    public void SetTutorialState(bool isLesson) => IsInTutorialState = isLesson;

    /// <summary>The slot that a touch of a board means, or null. What stands on it may reach over another one.</summary>
    protected abstract PlantSlot FindSlot(SlotsManager board, Vector2 point);

    protected abstract void OnActivated();

    /// <summary>Called with the slot for plants that was touched, or null.</summary>
    protected abstract void OnSlotTouched(PlantSlot slot);

    /// <summary>Called after that, with the slot below the pointer or null, and whether the player has dragged there.</summary>
    protected virtual void OnLetGo(PlantSlot slot, bool isDragged) { }

    protected virtual void OnPutAway() { }

    protected void CountUse()
    {
        saved.isFirst = false;
        saved.usedCount++;
        OnUsed?.Invoke();
    }

    /// <summary>Takes one out of the player's stock, once it has done its work.</summary>
    protected void Spend()
    {
        saved.amount--;
        stageManager.ActiveStage.Save();
        storage.SaveSoon();
    }

    protected void PutAway()
    {
        IsActive = false;
        mask.StopListening();
        mask.HideMask();
        OnPutAway();
        OnStateChanged?.Invoke();
    }

    protected void ShowOnly(IEnumerable<PlantSlot> slots)
    {
        mask.HideMask();
        foreach (var slot in slots)
            mask.SetMask(slot);
    }

    private void OnTouched(Vector2 point) =>
        OnSlotTouched(Boards.Select(board => FindSlot(board, point)).FirstOrDefault(slot => slot != null));

    private void OnLetGo(Vector2 point, bool isDragged) =>
        OnLetGo(Boards.Select(board => board.FindPlantSlot(point)).FirstOrDefault(slot => slot != null), isDragged);

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing && !storage.Data.levelProgress.HasActiveGame) // else the battle is continued
            saved.usedCount = 0;
        EndNow();
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Constructing && !rules.BuildsDuringFight)
            EndNow();
    }

    // Otherwise no tool stays in hand during a fight, not even in its lesson.
    private void EndNow()
    {
        if (IsActive)
            PutAway();
    }
}
