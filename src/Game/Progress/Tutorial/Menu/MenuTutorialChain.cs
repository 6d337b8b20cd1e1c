namespace TobTutorial;

/// <summary>A lesson of the menu. It waits until the player has seen all that is new.</summary>
public abstract class MenuTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private const float QuietSeconds = 0.5f; // without a popup; the next piece of news would be there by then

    private double _lastPopup;

    protected override bool CanBegin => Loop.Time.UnscaledSeconds - _lastPopup > QuietSeconds;

    /// <summary>Whether the player has come to the point that it is about.</summary>
    protected abstract bool CheckTriggerConditions();

    protected override void OnStarted()
    {
        _lastPopup = Loop.Time.UnscaledSeconds;
        if (CheckTriggerConditions())
            StartTutorialChain();
    }

    protected override void OnUpdate()
    {
        if (PopupManager.Instance.HasOpenPopups)
            _lastPopup = Loop.Time.UnscaledSeconds;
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

/// <summary>Presses a button.</summary>
/// <param name="find">Finds what bears the button; null as long as it is not there.</param>
public sealed class MenuButtonTutorialStep(Func<Scene, IPart> find) : TutorialStep
{
    private PointerArea _button;

    protected override bool IsLost => _button is not { IsActive: true };

    protected override void OnStartStep()
    {
        _button = find(Panel.Scene)?.Object.Find<BaseButton>();
        if (IsLost)
            return;

        _button.Clicked += CompleteStep;
        Panel.SetMask(_button);
        Hand.TapOn(_button);
    }

    protected override void OnEndStep() => _button?.Clicked -= CompleteStep;
}
