namespace Sproutmere;

/// <summary>All that the player can say, one thing at a time.</summary>
public sealed class PvPEmojiContainer : PassingPopup, IOnDemand
{
    private readonly Dictionary<PvPEmojiType, BaseButton> _buttons = [];
    private Action<PvPEmojiType> _onChosen;

    public static SceneObject Template() => Ui.Overlay<PvPEmojiContainer>(popup =>
    {
        var panel = Ui.Column(22,
                Ui.Row(24, [.. PvPEmojis.Faces.Select(popup.CreateFace)]),
                Ui.Grid(2, 18, [.. PvPEmojis.Messages.Select(popup.CreateMessage)]))
            .On("ui/panel", new(34, 34, 34, 48)).At(left: 28, bottom: 36).Solid()
            .With((popup.CloseButton = Ui.CloseButton()).At(top: -34, right: -26).Free());
        popup.Window = panel.Rect;
        return [panel];
    });

    public void Construct(SignalBus signalBus)
    {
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
        foreach (var (type, button) in _buttons)
            button.Clicked += () => Choose(type);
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

    private SceneObject CreateFace(PvPEmojiType type) => Ui.Image(type.GetPicture()).Size(166).Also(_buttons[type] = new BaseButton());

    private SceneObject CreateMessage(PvPEmojiType type) => Ui.Image(type.GetPicture()).Size(384, 104).Also(_buttons[type] = new BaseButton())
        .With(Ui.Label(type.GetWords()!.Value, 42).At(left: 96, top: 12, right: 24, bottom: 22));
}
