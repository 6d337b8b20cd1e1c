namespace Sproutmere;

/// <summary>All that the player can say, one thing at a time.</summary>
public sealed class PvPEmojiContainer : PassingPopup, IOnDemand
{
    private readonly Row _faces = Ui.Row(24);
    private readonly Grid _messages = Ui.Grid(2, 18);
    private PvPChatSettings _settings;
    private Action<PvPEmojiType> _onChosen;

    public static SceneObject Template() => Ui.Overlay<PvPEmojiContainer>(popup =>
    {
        var panel = Ui.Column(22, popup._faces, popup._messages)
            .On("ui/panel", new(34, 34, 34, 48)).At(left: 28, bottom: 36).Solid()
            .With((popup.CloseButton = Ui.CloseButton()).At(top: -34, right: -26).Free());
        popup.Window = panel.Rect;
        return [panel];
    });

    public void Construct(PvPChatSettings settings, SignalBus signalBus)
    {
        _settings = settings;

        // What comes next needs the room: the result of the round, or new cards.
        signalBus.Subscribe<WaveEndedSignal>(_ => Leave());
        signalBus.Subscribe<WaveStateSignal>(_ => Leave());
        signalBus.Subscribe<GameStateSignal>(_ => Leave());
    }

    public void Open(Action<PvPEmojiType> onChosen)
    {
        _onChosen = onChosen;
        Show();
    }

    protected override void OnInit()
    {
        foreach (var type in _settings.Emojis.Select(emoji => emoji.type))
        {
            if (type.GetWords() is { } words)
                _messages.With(CreateMessage(type, words));
            else
                _faces.With(CreateFace(type));
        }
    }

    private void Leave()
    {
        if (Shown)
            Hide();
    }

    private void Choose(PvPEmojiType type)
    {
        Invoker.InvokeOnce(ref _onChosen, type);
        Hide();
    }

    private SceneObject CreateFace(PvPEmojiType type) => Ui.Image(type.GetPicture()).Size(166).Also(CreateButton(type));

    private SceneObject CreateMessage(PvPEmojiType type, LocalizationKey words) => Ui.Image(type.GetPicture()).Size(384, 104)
        .Also(CreateButton(type)).With(Ui.Label(words, 42).At(left: 96, top: 12, right: 24, bottom: 22));

    private BaseButton CreateButton(PvPEmojiType type)
    {
        var button = new BaseButton();
        button.Clicked += () => Choose(type);
        return button;
    }
}
