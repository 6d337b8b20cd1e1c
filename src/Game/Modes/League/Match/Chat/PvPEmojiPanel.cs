namespace Sproutmere;

/// <summary>The chat of a match: the button that opens the choice, and what both players say.</summary>
public sealed class PvPEmojiPanel : Component
{
    private const float FromLowerEdge = 92;
    private const float AboveTheCards = 464;

    private BaseButton _chatButton;
    private EmojiView _playerEmojiView;
    private EmojiView _enemyEmojiView;
    private SignalBus _signalBus;
    private PvPItemSelectionView _cards;
    private bool _isRaised;

    public static SceneObject Template() => Ui.View<PvPEmojiPanel>(panel => Ui.Area(
        (panel._chatButton = Ui.CreamButton(Ui.Image("icons/chat"))).At(left: 30, bottom: FromLowerEdge),
        (panel._playerEmojiView = EmojiView.Template(isOpponent: false)).At(left: 40, top: 190),
        (panel._enemyEmojiView = EmojiView.Template(isOpponent: true)).At(right: 40, top: 190))).Object;

    public void Construct(SignalBus signalBus, PvPItemSelectionView cards)
    {
        (_signalBus, _cards) = (signalBus, cards);
        signalBus.Subscribe<PvPEmojiShowSignal>(OnEmojiShown);
    }

    protected override void OnCreated()
    {
        _chatButton.Clicked += () => Scene.Popup<PvPEmojiContainer>().Open(type => _signalBus.Fire(new PvPEmojiShowSignal(isEnemy: false, type)));
        _playerEmojiView.Gone += () =>
        {
            _chatButton.Object.Active = true;
            _chatButton.Transform.LocalScale = Vector2.Zero;
            _chatButton.Transform.ScaleTo(1, 0.15f).Ease(Ease.OutBack);
        };
    }

    protected override void OnUpdate()
    {
        if (_isRaised == _cards.Shown)
            return;

        _isRaised = _cards.Shown;
        _chatButton.At(bottom: _isRaised ? AboveTheCards : FromLowerEdge);
    }

    private void OnEmojiShown(PvPEmojiShowSignal signal)
    {
        (signal.isEnemy ? _enemyEmojiView : _playerEmojiView).Show(signal.type);
        if (!signal.isEnemy)
            _chatButton.Object.Active = false; // until his words are gone
    }
}
