using Sproutmere.Garden;
using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The first visit to the garden: a plant from its seed to its cards, in a minute.</summary>
public static class GardenLesson
{
    private const VaseIndex Vase = VaseIndex.First;

    public static SceneObject Template() => new GardenTutorialChain("Garden",
        new TutorialStep { Text = zen_welcome_tutorial, Delay = 0.5f, TapToContinue = true },
        new ShowVaseTutorialStep(Vase) { Text = zen_pot_tutorial },
        new MenuButtonTutorialStep(scene => scene.Popup<PlantPopup>().PlantButton)
        {
            Text = zen_plant_tutorial, Delay = 0.4f, BubbleHeight = 0.9f, IsNeedless = scene => !scene.Find<GardenView>().SlotOf(Vase).IsReadyToPlant,
        },
        new WateringTutorialStep(Vase) { Text = zen_water_tutorial },
        new GardenTimeReductionTutorialStep(Vase) { Text = zen_time_tutorial, TapToContinue = true },
        new MenuButtonTutorialStep(scene => scene.Find<GardenView>().SlotOf(Vase).CollectButton)
        {
            Text = zen_collect_tutorial, Waits = true, IsNeedless = scene => scene.Services.Get<GardenTutorialService>().Plant == null,
        }) { BubbleHeight = 0.8f }.Put();
}

/// <summary>Whoever leaves in the middle goes on at his next visit with what stands in the vase.</summary>
public sealed class GardenTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private const int PlantingStep = 2; // its number in the record

    private IStorage _storage;
    private GardenTutorialService _garden;
    private VaseSlot _slot;

    protected override bool CanBegin => _slot.IsReadyToPlant || _slot.HasPlant;

    private bool HasOtherPlant => !_garden.IsPlanted && _storage.Data.garden.plant.Get(VaseIndex.First).isPlanted;

    // The game may end before it has noted that the lesson is over.
    private bool HasHarvested => !_garden.IsPlanted
        && _storage.Data.tutorial.tutorialSaves.Exists(save => save.chainID == SaveId && save.stepMap.GetValueOrDefault(PlantingStep));

    public void Construct(IStorage storage, GardenTutorialService garden, GardenView view) =>
        (_storage, _garden, _slot) = (storage, garden, view.SlotOf(VaseIndex.First));

    protected override void OnStarted()
    {
        if (HasOtherPlant || HasHarvested)
            Skip();
        StartTutorialChain();
    }

    protected override void OnTutorialChainStarted() => _garden.IsGardenTutorialActive = true;

    protected override void OnTutorialChainEnded() => _garden.IsGardenTutorialActive = false;
}

/// <summary>Taps an empty vase. It is the only one that opens.</summary>
public sealed class ShowVaseTutorialStep(VaseIndex vase) : TutorialStep
{
    private GardenTutorialService _garden;
    private VaseSlot _slot;

    protected override bool IsPossible => _slot.IsReadyToPlant;

    public void Construct(GardenTutorialService garden, GardenView view) => (_garden, _slot) = (garden, view.SlotOf(vase));

    protected override void OnStartStep()
    {
        _garden.ShownVase = vase;
        _slot.OnVaseSelected += CompleteStep;
        Hand.TapOn(_slot.TouchArea);
    }

    protected override void OnEndStep()
    {
        _garden.ShownVase = VaseIndex.Undefined;
        _slot.OnVaseSelected -= CompleteStep;
    }
}

/// <summary>Drags the can onto the plant, as soon as that is thirsty.</summary>
public sealed class WateringTutorialStep(VaseIndex vase) : TutorialStep
{
    private GardenTutorialService _garden;
    private GardenView _view;

    protected override bool IsReady => IsDone || _garden.HasActiveTutorialNeed(PlantNeedType.Water);
    protected override bool IsPossible => !IsDone;
    protected override bool IsDone => _view.SlotOf(vase).IsInCare || _garden.IsThirstOver;

    public void Construct(GardenTutorialService garden, GardenView view) => (_garden, _view) = (garden, view);

    protected override void OnStartStep() =>
        Hand.Drag(_view.ToolFor(PlantNeedType.Water).TouchArea, _view.SlotOf(vase).TouchArea);
}

/// <summary>Looks at the plant, which needs no more time after its water.</summary>
public sealed class GardenTimeReductionTutorialStep(VaseIndex vase) : TutorialStep
{
    private GardenTutorialService _garden;
    private GardenView _view;

    protected override bool IsReady => _garden.IsThirstOver;
    protected override bool IsPossible => _garden.Plant?.isFirstWaterCompleted == true;

    public void Construct(GardenTutorialService garden, GardenView view) => (_garden, _view) = (garden, view);

    protected override void OnStartStep() => Panel.SetMask(_view.SlotOf(vase).Frame);
}
