namespace TobTutorial;

/// <summary>Takes a tool in hand.</summary>
public sealed class ToolButtonTutorialStep<TTool, TButton> : TutorialStep where TTool : ToolManager where TButton : ToolButton
{
    private TTool _tool;
    private PlaceableSelectionPopup _offer;

    protected override bool IsPossible => _tool.IsUnlocked() && _tool.IsOfUse();

    protected override bool IsDone => _tool.IsActive;

    private TButton Button => _offer.Object.Find<TButton>();

    public void Construct(TTool tool, PlaceableSelectionPopup offer) => (_tool, _offer) = (tool, offer);

    protected override void OnStartStep()
    {
        Panel.SetMask(Button);
        Hand.TapOn(Button);
    }
}

/// <summary>Something to do with the tool in hand, which can't be put away meanwhile.</summary>
public abstract class ToolTutorialStep<T> : TutorialStep where T : ToolManager
{
    private StageManager _stageManager;

    protected T Tool { get; private set; }

    protected override bool IsPossible => Tool.IsActive;

    protected override bool IsDone => !Tool.IsActive;

    protected IEnumerable<PlantSlot> PlantSlots => _stageManager.ActiveStage.SlotsManagers.SelectMany(board => board.GetPlantSlots());

    public void Construct(T tool, StageManager stageManager) => (Tool, _stageManager) = (tool, stageManager);

    protected override void OnStartStep() => Tool.SetTutorialState(true);

    protected override void OnEndStep() => Tool.SetTutorialState(false);

    protected PlantSlot Find(SlotIndexPair slot) => slot.Find(_stageManager) as PlantSlot;
}

public sealed class UseHammerStep : ToolTutorialStep<HammerManager>
{
    protected override void OnStartStep()
    {
        base.OnStartStep();
        Tool.OnUsed += CompleteStep;
        Hand.TapFromAbove(PlantSlots.Where(slot => slot.IsBlocked()).MinBy(slot => slot.Blocker.Level).Blocker); // it will be gone
    }

    protected override void OnEndStep()
    {
        Tool.OnUsed -= CompleteStep;
        base.OnEndStep();
    }
}

/// <summary>Introduces the shovel, if there is something to move.</summary>
public sealed class ShovelTextStep : BoardTutorialStep
{
    private ShovelManager _shovel;

    protected override bool IsPossible => _shovel.IsUnlocked() && _shovel.IsOfUse();

    public void Construct(ShovelManager shovel) => _shovel = shovel;

    protected override void OnStartStep()
    {
        AllowOnly();
        Offer.AllowOnly();
    }
}

/// <summary>Chooses the plant to dig up; any will do.</summary>
public sealed class ShoveDigStep(SlotIndexPair target) : ToolTutorialStep<ShovelManager>
{
    protected override void OnStartStep()
    {
        base.OnStartStep();
        Tool.OnShovelDigSelected += CompleteStep;
        Hand.TapOn(Find(target) is { } slot && IsPlanted(slot) ? slot : PlantSlots.First(IsPlanted));
    }

    protected override void OnEndStep()
    {
        Tool.OnShovelDigSelected -= CompleteStep;
        base.OnEndStep();
    }

    private static bool IsPlanted(PlantSlot slot) => slot.IsOccupied() && !slot.IsBlocked();
}

/// <summary>Chooses the plant's new slot. If the intended one is taken, any other will do.</summary>
public sealed class ShovelPlantStep(SlotIndexPair target) : ToolTutorialStep<ShovelManager>
{
    protected override void OnStartStep()
    {
        base.OnStartStep();
        Tool.OnUsed += CompleteStep;
        Hand.TapOn(Find(target) is { } slot && IsFree(slot) ? slot : PlantSlots.First(IsFree));
    }

    protected override void OnEndStep()
    {
        Tool.OnUsed -= CompleteStep;
        base.OnEndStep();
    }

    private static bool IsFree(PlantSlot slot) => !slot.IsOccupied() && !slot.IsBlocked();
}
