namespace Sproutmere;

/// <summary>
/// The player's part of each round: he chooses what to plant, one of a few cards at a time, before the time runs out. What he leaves
/// open is then left to chance. After a lost round he chooses a perk first.
/// </summary>
public sealed class PvPDraft : Component, ISceneService
{
    internal const int OptionsPerPresentation = 3;
    internal const int PresentationsPerRound = 3;
    private const float SprinklerWeight = 0.2f; // chance of each option

    private PvPManager _manager;
    private DeckManager _deckManager;
    private DragDropController _dragDropController;
    private PvPItemSelectionView _selection;
    private PvPComebackPerkPopup _comebackPerkPopup;
    private float _secondsLeft;
    private bool _isOptionPlaced;

    /// <summary>The choice that the player makes now, from 1.</summary>
    public int Step { get; private set; }

    public int StepCount { get; private set; }

    /// <summary>What is left of the time, from 1 to 0.</summary>
    public float TimeShare => _secondsLeft / _manager.Repository.draftTime;

    /// <summary>Lets the time stand still, for a lesson.</summary>
    public bool IsTimeHeld { get; set; }

    private bool IsTimeUp => _secondsLeft <= 0;

    public void Construct(
        PvPManager manager, DeckManager deckManager, DragDropController dragDropController, PvPItemSelectionView selection,
        PvPComebackPerkPopup comebackPerkPopup)
    {
        _manager = manager;
        _deckManager = deckManager;
        _dragDropController = dragDropController;
        _selection = selection;
        _comebackPerkPopup = comebackPerkPopup;
        selection.OnOptionPlaced += () => _isOptionPlaced = true;
    }

    /// <summary>From now on the time runs.</summary>
    public void Begin(bool hasPerk)
    {
        _secondsLeft = _manager.Repository.draftTime;
        (Step, StepCount) = (0, PresentationsPerRound + (hasPerk ? 1 : 0));
        TobLogger.LogAlways($"Starting presentation {Step}/{StepCount} ");
    }

    public async Task ChoosePerk()
    {
        Step++;
        if (!_comebackPerkPopup.TryOffer())
            return;

        await Loop.Waits.While(() => !_comebackPerkPopup.IsSelected && !IsTimeUp, this);
        if (IsTimeUp)
            _comebackPerkPopup.SelectRandomPerk();
        await Loop.Waits.While(() => _comebackPerkPopup.Shown, this);
    }

    /// <summary>Ends when everything has been placed, by the player or by chance.</summary>
    public async Task Place(SlotsManager board)
    {
        await Loop.Waits.While(() => Loop.Time.Scale == 0, this); // or a lesson about the cards could begin over the settings
        _selection.Show();
        while (Step < StepCount && !IsTimeUp)
        {
            Step++;
            var options = new List<PlaceableSettings>();
            while (options.Count < OptionsPerPresentation)
                options.Add(Draw(board, options));
            _isOptionPlaced = false;
            _selection.SetOptions(options);
            await Loop.Waits.While(() => !_isOptionPlaced && !IsTimeUp, this);
            if (_isOptionPlaced)
                continue;

            _dragDropController.CancelActiveDrag();
            PlaceSomewhere(board, Loop.Random.Pick(options));
        }

        if (IsTimeUp)
            TobLogger.LogAlways("Timer ends");
        for (; Step < StepCount; Step++)
            PlaceSomewhere(board, Draw(board, []));
        _selection.Hide();
    }

    protected override void OnUpdate()
    {
        if (!IsTimeHeld)
            _secondsLeft = MathF.Max(0, _secondsLeft - Loop.Time.Delta);
    }

    /// <summary>A hero of the deck, or sometimes a sprinkler for which there is room. Not one of the others, if the deck has more.</summary>
    private PlaceableSettings Draw(SlotsManager board, List<PlaceableSettings> others)
    {
        if (Loop.Random.Chance(SprinklerWeight))
        {
            var sprinklers = _deckManager.GetAllPlaceables(DeckType.Sprinkler)
                .FindAll(sprinkler => !others.Contains(sprinkler) && board.GetEmptySprinklerSlot(sprinkler) != null);
            if (sprinklers.Count > 0)
                return Loop.Random.Pick(sprinklers);
        }

        var heroes = _deckManager.GetAllPlaceables(DeckType.Soldier);
        return Loop.Random.Pick(heroes.FindAll(hero => !others.Contains(hero)) is { Count: > 0 } rest ? rest : heroes);
    }

    private static void PlaceSomewhere(SlotsManager board, PlaceableSettings settings)
    {
        Slot slot = settings.type == PlaceableType.Sprinkler
            ? board.GetEmptySprinklerSlot(settings)
            : board.GetEmptyPlantSlot(RingType.Inner) ?? board.GetEmptyPlantSlot(RingType.Middle);
        slot?.TryTake(settings);
    }
}
