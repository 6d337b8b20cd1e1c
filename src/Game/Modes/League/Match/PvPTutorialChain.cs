using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>Explains the first match of the league. Meanwhile the player has all the time he needs.</summary>
public sealed class PvPTutorialChain() : TutorialChain("Match",
    new PVPFullScreenTutorialStep { Delay = 0.5f },
    new PvPPlaceTutorialStep { Text = pvp_place_tutorial })
{
    private PvPMatchController _match;
    private PvPDraft _draft;
    private PvPItemSelectionView _cards;

    protected override bool CanBegin => _cards.Shown && PopupManager.Instance.Front == _cards;

    protected override bool StaysInScene => true;

    protected override bool IsOver => _match.Phase > PvPMatchPhase.Draft;

    public void ConstructForMatch(PvPMatchController match, PvPDraft draft, PvPItemSelectionView cards) =>
        (_match, _draft, _cards) = (match, draft, cards);

    protected override void OnCreated() => SignalBus.Subscribe<WaveStateSignal>(_ => StartTutorialChain());

    protected override void OnTutorialChainStarted() => _draft.IsTimeHeld = true;

    protected override void OnTutorialChainEnded() => _draft.IsTimeHeld = false;
}

/// <summary>Shows a page about what a match is.</summary>
public sealed class PVPFullScreenTutorialStep : TutorialStep
{
    private static readonly TutorialPageContent Page = new()
    {
        title = pvp_title, text = pvp_welcome_tutorial, pictures = ["board/farm-base-pair", "icons/league/gold-crown"],
    };

    internal override bool OnlyTells => true;

    protected override void OnStartStep() => Panel.ShowFullScreenTutorial(Page, CompleteStep);
}

/// <summary>Drags one of the cards to the player's field, a plant if there is one.</summary>
public sealed class PvPPlaceTutorialStep : TutorialStep
{
    private StageManager _stageManager;
    private PvPItemSelectionView _cards;

    public void Construct(StageManager stageManager, PvPItemSelectionView cards) => (_stageManager, _cards) = (stageManager, cards);

    protected override void OnStartStep()
    {
        _cards.OnOptionPlaced += CompleteStep;
        var card = _cards.Views.FirstOrDefault(card => card.Settings.type == PlaceableType.Plant) ?? _cards.Views[1];
        Hand.Drag(card, _stageManager.ActiveStage.SlotsManagers[0].GetPlantSlot(RingType.Inner, 6));
    }

    protected override void OnEndStep() => _cards.OnOptionPlaced -= CompleteStep;
}
