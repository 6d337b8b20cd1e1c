using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>A step that allows only one action with the boards and the offer.</summary>
public abstract class BoardTutorialStep : TutorialStep
{
    private Slot _highlighted;

    protected StageManager StageManager { get; private set; }
    protected PlaceableSelectionPopup Offer { get; private set; }

    private IEnumerable<Slot> Slots => StageManager.ActiveStage?.SlotsManagers.SelectMany(board => board.Slots) ?? [];

    public void Construct(StageManager stageManager, PlaceableSelectionPopup offer) => (StageManager, Offer) = (stageManager, offer);

    /// <summary>Locks all other slots, and highlights the last of these.</summary>
    protected void AllowOnly(params Slot[] slots)
    {
        foreach (var slot in Slots)
            slot.SetActiveState(slots.Contains(slot));
        _highlighted = slots.LastOrDefault();
        _highlighted?.TutorialHighlightState(true);
    }

    // Cards that can't be taken yet don't look as if they could.
    protected override void OnHoldStep() => Offer.AllowOnly();

    protected override void OnSkipStep() => Offer.AllowAll();

    protected override void OnEndStep()
    {
        if (_highlighted.Exists())
            _highlighted.TutorialHighlightState(false);
        foreach (var slot in Slots)
            slot.SetActiveState(true);
        Offer.AllowAll();
    }
}

/// <summary>Drags a card of the offer onto a free slot.</summary>
/// <param name="item">The card, from 0.</param>
/// <param name="other">The slot to take if the target is not free.</param>
public class PlacePlantTutorialStep(int item, SlotIndexPair target, SlotIndexPair? other = null) : BoardTutorialStep
{
    protected Slot Target { get; private set; }

    protected override bool IsPossible => !IsDone && Offer.GetView(item) is { IsHidden: false } card && Target.CanPlaceSettings(card.Settings);

    protected override bool IsDone => Target.SlottedPlaceable.Exists();

    // Chosen once: when the plant stands there, it isn't free any more.
    protected override void OnHoldStep()
    {
        base.OnHoldStep();
        Target = target.Find(StageManager);
        if (other is { } second && Target.SlottedPlaceable.Exists())
            Target = second.Find(StageManager);
    }

    protected override void OnStartStep()
    {
        AllowOnly(Target);
        Offer.AllowOnly(card: item);
        Hand.Drag(Offer.GetView(item), Target);
    }
}

/// <param name="pipes">How long the pipe is then.</param>
public sealed class PlaceSprinklerTutorialStep(int item, int pipes = 1) : PlacePlantTutorialStep(item, new(RingType.Sprinkler, 0))
{
    protected override bool IsDone => ((SprinklerSlot)Target).PipeCount >= pipes;
}

/// <summary>
/// Merges the first two equal plants, or a card with the first plant that equals it: whoever has closed the game in the fight before has
/// planted once more, as many as he liked, and anywhere.
/// </summary>
public sealed class MovePlantTutorialStep : BoardTutorialStep
{
    private Slot[] _plants;

    protected override bool IsPossible => _plants.Length > 0;

    // Two plants can be merged either way round.
    protected override bool IsDone => TakesCard
        ? !_plants[0].SlottedPlaceable.CanMerge(Card.Settings)
        : Array.Exists(_plants, slot => !slot.SlottedPlaceable.Exists());

    private bool TakesCard => _plants.Length == 1;
    private PlaceableItemView Card => Offer.GetView(0);

    protected override void OnHoldStep()
    {
        base.OnHoldStep();
        var plants = StageManager.ActiveStage.SlotsManagers[0].GetPlants();
        var equal = plants.GroupBy(plant => (plant.Settings.soldierType, plant.Settings.mergeLevel)).FirstOrDefault(equal => equal.Count() > 1)
            ?.Take(2).Reverse() ?? plants.Where(plant => plant.CanMerge(Card.Settings)).Take(1);
        _plants = [.. equal.Select(plant => plant.Slot)];
    }

    protected override void OnStartStep()
    {
        AllowOnly(_plants);
        Offer.AllowOnly(card: TakesCard ? 0 : null);
        Hand.Drag(TakesCard ? Card : _plants[0], _plants[^1]);
    }
}

/// <summary>Pays for a blocker.</summary>
public sealed class UnlockBlockerTutorialStep(SlotIndexPair target) : BoardTutorialStep
{
    private PlantSlot Target => (PlantSlot)target.Find(StageManager);

    protected override bool IsPossible => Target is { Blocker: StandardBlocker { CanBePaid: true } };

    protected override bool IsDone => !Target.IsBlocked();

    protected override void OnStartStep()
    {
        AllowOnly(Target);
        Offer.AllowOnly();
        Hand.TapFromAbove(Target.Blocker);
    }
}

/// <summary>Starts the wave, which ends every lesson about preparing for it.</summary>
public sealed class FightTutorialStep : BoardTutorialStep
{
    protected override void OnStartStep()
    {
        AllowOnly();
        Offer.AllowOnly(fight: true);
        Hand.TapOn(Offer.FightButton);
    }
}

/// <summary>Takes new cards for coins, once those of the offer are used.</summary>
public sealed class RerollTutorialStep : BoardTutorialStep
{
    private RerollController _rerollController;
    private DragDropController _hand;

    protected override bool IsReady => Offer.IsViewsEmpty() && _hand.CanPickPath;

    protected override bool IsPossible => _rerollController.Has();

    public void Construct(RerollController rerollController, DragDropController hand) =>
        (_rerollController, _hand) = (rerollController, hand);

    protected override void OnStartStep()
    {
        AllowOnly();
        Offer.AllowOnly(reroll: true);
        Offer.OnRerollClick += OnRerolled;
        Hand.TapOn(Offer.RerollButton);
    }

    protected override void OnEndStep()
    {
        Offer.OnRerollClick -= OnRerolled;
        base.OnEndStep();
    }

    private void OnRerolled(RerollType _) => CompleteStep();
}

/// <summary>Lets the plots stand out that the sparks of the last merge have reached.</summary>
public sealed class SparksTutorialStep : TutorialStep
{
    private const float FlightSeconds = RunLevels.MergeSeconds + 0.2f;

    private readonly List<PlantSlot> _plots = [];
    private PlaceablePlant _plant;
    private double _merged;
    private GameLoop _loop;
    private WorldMaskController _mask;
    private DragDropController _hand;
    private RunLevels _levels;

    // A newcomer has not met any blockers yet.
    public override LocalizationKey? Text => _plots.Exists(plot => plot.IsBlocked()) ? merge_spread_info : sparks_tutorial;

    public bool HasPlots => _plots.Count > 0;

    protected override object TextValue => _plant.Settings.mergeLevel;

    // The merge may bring a new level first.
    protected override bool IsReady => _hand.CanPickPath && _levels.LevelsDue == 0 && _loop.Time.Seconds - _merged > FlightSeconds;

    protected override bool IsPossible => _plant.Exists() && HasPlots;

    protected override float SecondsToRead => 1.5f;

    public void Construct(GameLoop loop, WorldMaskController mask, DragDropController hand, RunLevels levels) =>
        (_loop, _mask, _hand, _levels) = (loop, mask, hand, levels);

    /// <summary>Keeps the plots that the sparks of a plant are about to reach, unless there are none.</summary>
    public void Follow(PlaceablePlant merged)
    {
        _merged = _loop.Time.Seconds;
        var reached = merged.Slot.SlotsManager.GetMergeNeighbors((PlantSlot)merged.Slot, merged.Settings)
            .FindAll(plot => plot.IsBlocked() || plot.IsOccupied());
        if (reached.Count == 0)
            return;

        _plant = merged;
        _plots.Clear();
        _plots.AddRange(reached.Distinct());
    }

    protected override void OnStartStep()
    {
        _mask.SetMask(_plant.Slot);
        foreach (var plot in _plots)
        {
            _mask.SetMask(plot);
            plot.SetMergeHighlightState(true);
        }
    }

    protected override void OnEndStep()
    {
        _mask.HideMask();
        foreach (var plot in _plots.Where(plot => plot.Exists()))
            plot.SetMergeHighlightState(false);
    }
}

/// <summary>Shows the page about what is new on the boards.</summary>
public sealed class FullscreenBlockerTutorialStep : TutorialStep
{
    private SlotTutorialSettings _settings;
    private ChapterManager _chapterManager;

    public void Construct(SlotTutorialSettings settings, ChapterManager chapterManager) =>
        (_settings, _chapterManager) = (settings, chapterManager);

    protected override void OnStartStep() => Panel.ShowFullScreenTutorial(_settings.Find(_chapterManager.EndlessLevelIndex), CompleteStep);
}

/// <summary>Darkens the boards except for some slots.</summary>
public sealed class WorldMaskIndexBehaviour(params SlotIndexPair[] masks) : TutorialCustomBehaviour
{
    private WorldMaskController _maskController;
    private StageManager _stageManager;

    public void Construct(WorldMaskController maskController, StageManager stageManager) =>
        (_maskController, _stageManager) = (maskController, stageManager);

    public override void StartCustomBehaviour(TutorialStep step)
    {
        foreach (var mask in masks)
            _maskController.SetMask(mask.Find(_stageManager));
    }

    public override void EndCustomBehaviour(TutorialStep step) => _maskController.HideMask();
}
