namespace TobTutorial;

/// <summary>A lesson of the menu. It waits until all news has been shown.</summary>
public abstract class MenuTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private const float QuietSeconds = 0.5f; // without a popup; the next news would have appeared by then

    private double _lastPopup;

    protected override bool CanBegin => Loop.Time.UnscaledSeconds - _lastPopup > QuietSeconds;

    /// <summary>Whether it is time for this lesson.</summary>
    protected abstract bool CheckTriggerConditions();

    protected override void KeepPlayer(TutorialPanel panel) => panel.Announce();

    // Whoever has closed the game after a battle opens its pack in the menu.
    protected override void OnCreated() => SignalBus.Subscribe<CardPackOpenedSignal>(_ => StartIfDue());

    protected override void OnStarted()
    {
        _lastPopup = Loop.Time.UnscaledSeconds;
        StartIfDue();
    }

    protected override void OnUpdate()
    {
        if (PopupManager.Instance.HasOpenPopups)
            _lastPopup = Loop.Time.UnscaledSeconds;
    }

    protected void StartIfDue()
    {
        if (CheckTriggerConditions())
            StartTutorialChain();
    }
}

/// <summary>After the first battle: how heroes grow.</summary>
public sealed class MenuCharacterTutorialChain(string id, params TutorialStep[] steps) : MenuTutorialChain(id, steps)
{
    private const int Level = 2;

    private ChapterManager _chapterManager;
    private SoldierManager _soldierManager;

    public void Construct(ChapterManager chapterManager, SoldierManager soldierManager) =>
        (_chapterManager, _soldierManager) = (chapterManager, soldierManager);

    protected override bool CheckTriggerConditions() =>
        _chapterManager.EndlessLevelIndex == Level && _soldierManager.HasAnyUpgradable();
}

/// <summary>How to put the first new hero into the deck. All others are added by themselves as long as there is room.</summary>
public sealed class MenuDeckTutorialChain(string id, params TutorialStep[] steps) : MenuTutorialChain(id, steps)
{
    private SoldierManager _soldierManager;
    private DeckManager _deckManager;

    protected override bool IsOver => !_deckManager.HasEmptySlot(DeckType.Soldier) || _deckManager.IsActiveOnDeck(DeckManager.PlacedByHand);

    public void Construct(SoldierManager soldierManager, DeckManager deckManager) =>
        (_soldierManager, _deckManager) = (soldierManager, deckManager);

    protected override bool CheckTriggerConditions() => _soldierManager.IsUnlocked(DeckManager.PlacedByHand) && !IsOver;
}

/// <summary>What wild cards are good for, as soon as the player has some for one of his heroes.</summary>
public sealed class UniversalCardTutorialChain(string id, params TutorialStep[] steps) : MenuTutorialChain(id, steps)
{
    private SoldierManager _soldierManager;

    protected override bool IsOver => !CheckTriggerConditions();

    public void Construct(SoldierManager soldierManager) => _soldierManager = soldierManager;

    protected override bool CheckTriggerConditions() => _soldierManager.GetUnlockeds().Any(_soldierManager.CanUseUniversalCards);

    protected override void OnEnabled() => SignalBus.Subscribe<UniversalCardChangedSignal>(OnUniversalCardChanged);

    protected override void OnDisabled() => SignalBus.Unsubscribe<UniversalCardChangedSignal>(OnUniversalCardChanged);

    private void OnUniversalCardChanged(UniversalCardChangedSignal signal) => StartIfDue();
}

/// <summary>When the shop opens: there is something free in it.</summary>
public sealed class ShopTutorialChain(string id, params TutorialStep[] steps) : MenuTutorialChain(id, steps)
{
    private ChapterManager _chapterManager;
    private ShopPackageManager _packageManager;

    /// <summary>What the player takes.</summary>
    public static ShopPackage Gift => ShopSettings.OfTheGame.Seeds[0];

    protected override bool IsOver => !_packageManager.HasFree(Gift);

    public void Construct(ChapterManager chapterManager, ShopPackageManager packageManager) =>
        (_chapterManager, _packageManager) = (chapterManager, packageManager);

    protected override bool CheckTriggerConditions()
    {
        if (_chapterManager.EndlessLevelIndex != ShopSettings.OfTheGame.StartLevel)
            return false;

        if (IsOver)
            Skip(); // who has taken the gift knows the way
        return !IsOver;
    }
}
