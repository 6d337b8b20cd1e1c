using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The first match of Endless Harvest: the draft, the coins, and the first things on the field. The enemies wait meanwhile.</summary>
public static class EndlessLesson
{
    private const float BelowCards = 0.26f;

    public static SceneObject Template() => new EndlessModeTutorialChain("EndlessMode",
        new TutorialStep
        {
            Text = endless_welcome_tutorial, Delay = 0.5f, BubbleHeight = 0.5f, TapToContinue = true, CustomBehaviours = [new EndlessInfoSetupBehaviour()],
        },
        new EndlessDraftTutorialStep(PlaceableType.Plant) { Text = endless_draft_tutorial, BubbleHeight = BelowCards },
        new EndlessDraftTutorialStep(PlaceableType.Sprinkler),
        new EndlessCoinsTutorialStep { Text = endless_coins_tutorial, Delay = 0.5f, BubbleHeight = BelowCards, TapToContinue = true },
        new EndlessPlantTutorialStep(PlaceableType.Sprinkler, new(RingType.Sprinkler, 0)) { Text = endless_plant_tutorial },
        new EndlessPlantTutorialStep(PlaceableType.Plant, new(RingType.Inner, 0))) { BubbleHeight = 0.72f }.Put();
}

public sealed class EndlessModeTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private EndlessMatchController _match;
    private EndlessDraftController _draftController;

    protected override bool CanBegin => PopupManager.Instance.Front == _draftController;

    protected override bool StaysInScene => true;

    protected override bool IsOver => !_match.IsRunning;

    public void Construct(EndlessMatchController match, EndlessDraftController draftController) =>
        (_match, _draftController) = (match, draftController);

    protected override void OnCreated() => SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);

    protected override void OnTutorialChainStarted() => _draftController.SetTutorialState(true);

    protected override void OnTutorialChainEnded() => _draftController.SetTutorialState(false);

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state == WaveState.Constructing)
            StartTutorialChain();
    }
}

/// <summary>The cards wait until the player has read what the mode is about.</summary>
public sealed class EndlessInfoSetupBehaviour : TutorialCustomBehaviour
{
    private EndlessDraftController _draftController;

    public void Construct(EndlessDraftController draftController) => _draftController = draftController;

    public override void StartCustomBehaviour(TutorialStep step) => _draftController.DraftAreaVisibility(false);

    public override void EndCustomBehaviour(TutorialStep step)
    {
        _draftController.DraftAreaVisibility(true);
        _draftController.RestartDraft();
    }
}

/// <summary>Picks a card of a draft.</summary>
public sealed class EndlessDraftTutorialStep(PlaceableType type) : TutorialStep
{
    private EndlessDeck _deck;
    private EndlessDraftController _draftController;

    protected override bool IsReady => IsDone
        || PopupManager.Instance.Front == _draftController && _draftController.Views.All(view => view.CanBePicked || !view.Object.Active);

    // Not when he picks a card in the very frame in which the last one shows itself.
    protected override bool IsPossible => !IsDone && _draftController.Views.Any(view => view.CanBePicked);

    protected override bool IsDone => _deck.Cards.Any(card => card.type == type);

    public void Construct(EndlessDeck deck, EndlessDraftController draftController) => (_deck, _draftController) = (deck, draftController);

    protected override void OnStartStep()
    {
        Hand.Sweep(_draftController.Views[0], _draftController.Views.Last(view => view.CanBePicked));
        _draftController.OnDraftEnded += CompleteStep;
    }

    protected override void OnEndStep() => _draftController.OnDraftEnded -= CompleteStep;
}

/// <summary>A step during the fight, which stands still until the player has done it.</summary>
public abstract class EndlessFightTutorialStep : TutorialStep
{
    private SignalBus _signalBus;

    protected EndlessMatchController Match { get; private set; }
    protected EndlessDeckController Deck { get; private set; }

    protected override bool IsReady => Match.IsFighting;

    public void Construct(SignalBus signalBus, EndlessMatchController match, EndlessDeckController deck) =>
        (_signalBus, Match, Deck) = (signalBus, match, deck);

    protected override void OnStartStep() => _signalBus.Fire(new GameplayPauseSignal(true));

    protected override void OnEndStep() => _signalBus.Fire(new GameplayPauseSignal(false));
}

/// <summary>Looks at the coins.</summary>
public sealed class EndlessCoinsTutorialStep : EndlessFightTutorialStep
{
    protected override void OnStartStep()
    {
        base.OnStartStep();
        Panel.SetMask(Deck.CoinBar.Object);
        Deck.CoinBar.Breath.Enabled = true;
    }

    protected override void OnEndStep()
    {
        Deck.CoinBar.Breath.Enabled = false;
        base.OnEndStep();
    }
}

/// <summary>Buys the first card of a kind, as soon as the coins are enough.</summary>
public sealed class EndlessPlantTutorialStep(PlaceableType type, SlotIndexPair target) : EndlessFightTutorialStep
{
    private StageManager _stageManager;

    protected override bool IsReady => base.IsReady && (IsDone || Card != null);
    protected override bool IsPossible => !IsDone;

    // Whoever spends the coins on something else needs new ones, and none come while the fight stands still.
    protected override bool IsLost => Card == null;

    protected override bool IsDone => Match.SlotsManagers[0].Slots.Any(slot => slot.Type == type && slot.SlottedPlaceable.Exists());

    private EndlessDeckItem Card => Deck.Views.FirstOrDefault(card => card.CanBeSelected && card.Settings.type == type);

    public void Construct(StageManager stageManager) => _stageManager = stageManager;

    protected override void OnStartStep()
    {
        base.OnStartStep();
        Hand.Drag(Card, target.Find(_stageManager));
    }
}
