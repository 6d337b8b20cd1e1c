using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The cards from which the player drags one to his field.</summary>
public sealed class PvPItemSelectionView : IPopup, ISceneService
{
    private const float FadeSeconds = 0.25f;
    private const float DragAlpha = 0.35f; // of the cards while something is in hand

    private readonly PlaceableItemView[] _views =
        [.. Enumerable.Range(0, PvPDraft.OptionsPerPresentation).Select(_ => PlaceableItemView.Template(showsLevel: true))];

    private Group _cards;
    private SceneObject _hint;
    private DragDropController _dragDropController;
    private SignalBus _signalBus;
    private PlaceableItemView _selectedView;
    private bool _hasPlayerPlaced;

    /// <summary>The player has planted one of them.</summary>
    public event Action OnOptionPlaced;

    /// <summary>The cards, from left to right.</summary>
    public IReadOnlyList<PlaceableItemView> Views => _views;

    protected internal override bool IsPartOfScene => true;

    protected override AudioType ShowSound => AudioType.Undefined; // each new choice has one

    public static SceneObject Template() => Ui.Overlay<PvPItemSelectionView>(popup =>
    [
        popup.Tray = Ui.Area(
            Ui.Image("ui/tray").At(bottom: -106).Solid(),
            PvPDraftTimeView.Template().CentreAt(540, 1556),
            popup._cards = Ui.Group(Ui.Row(60, [.. popup._views.Select(view => view.Object)]).CentreAt(540, 1752))),
        popup._hint = Ui.Row(0, Ui.Label(draft_info, 44).On("icons/ui/toast", new(54, 26, 54, 36))).CentreAt(540, 837).Hidden(),
    ]);

    public void Construct(DragDropController dragDropController, SignalBus signalBus) =>
        (_dragDropController, _signalBus) = (dragDropController, signalBus);

    /// <summary>Shows a card for each.</summary>
    public void SetOptions(IReadOnlyList<PlaceableSettings> placeables)
    {
        AudioManager.Instance.PlaySound(AudioType.CardSpin);
        foreach (var (view, settings) in _views.Zip(placeables))
            view.Setup(settings);
        _hint.Active = !_hasPlayerPlaced;
    }

    protected override void OnInit()
    {
        foreach (var view in _views)
            view.OnClicked += OnViewSelected;
        _dragDropController.OnPlaced += OnPlaced;
        _dragDropController.OnReverted += OnReverted;
        _signalBus.Subscribe<PlaceableActivatedSignal>(_ => _cards.FadeTo(DragAlpha, FadeSeconds));
        _signalBus.Subscribe<PlaceableDroppedSignal>(_ => _cards.FadeTo(1, FadeSeconds));
        _signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    private void OnViewSelected(PlaceableItemView view)
    {
        if (!_dragDropController.TryFreeHand())
            return;

        _selectedView = view;
        _hint.Active = false;
        view.SetHiddenState(true);
        _dragDropController.ActivatePlaceable(view.Settings);
    }

    // The player may also merge plants that stand on the field already.
    private void OnPlaced()
    {
        if (_selectedView == null)
            return;

        _selectedView = null;
        _hasPlayerPlaced = true;
        OnOptionPlaced?.Invoke();
    }

    private void OnReverted()
    {
        _selectedView?.SetHiddenState(false);
        _selectedView = null;
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (Shown && signal.state != GameState.Playing)
            Hide();
    }
}
