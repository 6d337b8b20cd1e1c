using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Deals a few heroes or sprinklers that the player owns. The one that he picks becomes a card of the deck.</summary>
public sealed class EndlessDraftController : IPopup, ISceneService
{
    private const int CardCount = 3;
    private const float CardSize = 1.28f;

    private readonly EndlessDraftView[] _views = [.. Enumerable.Range(0, CardCount).Select(_ => EndlessDraftView.Template())];
    private SceneObject _heroHeader;
    private SceneObject _sprinklerHeader;
    private SceneObject _draftArea;
    private RewardedAdButton _adButton;
    private PlaceableType _currentDraftType;
    private TaskCompletionSource _isOver;
    private bool _isInTutorial;
    private EndlessDeck _deck;
    private EndlessDeckController _deckController;
    private DragDropController _hand;

    public event Action OnDraftEnded;

    public IReadOnlyList<EndlessDraftView> Views => _views;

    protected internal override bool IsPartOfScene => true;

    public static SceneObject Template() => Ui.Overlay<EndlessDraftController>(popup =>
    [
        Ui.Backdrop(),
        popup._draftArea = Ui.Area(
            popup._heroHeader = Header(select_a_hero, "red", "#FF8A4A"),
            popup._sprinklerHeader = Header(select_a_sprinkler, "blue", "#5AB8FF"),
            Ui.Row(44, [.. popup._views.Select(view => Ui.Scaled(CardSize, view))]).CentreAt(540, 952),
            (popup._adButton = Ui.AdButton(deal_again, RewardedAdUnits.SEED_SHOWDOWN_DRAFT_REROLL)).Size(430, 138).CentreAt(540, 1406)),
    ]);

    public void Construct(EndlessDeck deck, EndlessDeckController deckController, DragDropController hand) =>
        (_deck, _deckController, _hand) = (deck, deckController, hand);

    /// <summary>Ends when the player has picked a card, and at once if there is none for him.</summary>
    public Task StartDraft(PlaceableType type)
    {
        var count = _deck.GetFirstCards(type).Count;
        if (count == 0)
            return Task.CompletedTask;

        _currentDraftType = type;
        _isOver = new();
        _adButton.Object.Active = !_isInTutorial && count > CardCount; // or the same ones would come again
        _heroHeader.Active = type == PlaceableType.Plant;
        _sprinklerHeader.Active = type == PlaceableType.Sprinkler;
        Deal();
        Show(_isOver.SetResult);
        return _isOver.Task;
    }

    // For the lesson

    /// <summary>Deals other cards of the same kind.</summary>
    public void RestartDraft() => Deal();

    /// <summary>In its lesson nobody pays for other cards.</summary>
    public void SetTutorialState(bool isInTutorial)
    {
        _isInTutorial = isInTutorial;
        _adButton.Object.Active &= !isInTutorial;
    }

    public void DraftAreaVisibility(bool isVisible) => _draftArea.Active = isVisible;

    protected override void OnInit()
    {
        foreach (var view in _views)
            view.OnClicked += OnDrafted;
        _adButton.SetMaxUsage(1).SetSource($"{ResourceFrom.RereDiridovo}").SetOnResolved(OnAdResolved);
    }

    // The first card can be taken as soon as it lies in the deck. The next press would plant it through the second draft.
    protected override void OnBeforeShow() => _hand.CancelActiveDrag();

    private static SceneObject Header(LocalizationKey title, string ribbon, string rays) => Ui.Area(
        Ui.Rays(2600, Color.Parse(rays).WithAlpha(0.4f)).CentreAt(540, 952),
        Ui.Ribbon(Ui.Label(title, 76).SetOptions(CaseStyle.UpperCase), ribbon, width: 840, scale: 1.15f).At(top: 398));

    // Each kind comes at most once. Nobody pays for the cards that lay there before.
    private void Deal()
    {
        var offer = _deck.GetFirstCards(_currentDraftType);
        var cards = offer.ToList();
        do
            cards.Shuffle();
        while (cards.Count > CardCount && _views.All(view => cards.Take(CardCount).Contains(view.Settings)));

        foreach (var (index, view) in _views.Index())
        {
            view.Object.Active = index < cards.Count;
            if (index < cards.Count)
                view.Setup(cards[index], offer);
        }

        AudioManager.Instance.PlaySound(AudioType.CardSpin);
    }

    private void OnDrafted(EndlessDraftView picked)
    {
        OnDraftEnded?.Invoke();
        _adButton.Object.Active = false;
        foreach (var view in _views)
        {
            view.SetInteractable(false);
            if (view != picked)
                view.Leave();
        }

        picked.FlyTo(_deckController.FreePlace.Object).Then(() =>
        {
            _deck.AddDeckItem(picked.Settings);
            Hide();
        });
    }

    private void OnAdResolved(bool isSeen)
    {
        if (!isSeen)
            return;

        _adButton.Object.Active = false;
        Deal();
    }
}
