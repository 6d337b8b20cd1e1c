namespace TobHelper;

/// <summary>Asks for confirmation before something that can't be undone.</summary>
public sealed class WarningPopup : IPopup
{
    private Label _titleText;
    private Label _descriptionText;
    private Label _continueButtonText;
    private Label _backButtonText;
    private BaseButton _continueButton;
    private BaseButton _backButton;
    private Action _onContinue;
    private Action _onBack;

    protected override Action WayBack => _backButton.Click;

    public static SceneObject Template() => Ui.Popup<WarningPopup>(popup =>
    [
        Ui.Title(popup._titleText = Ui.Label("", 60)),
        popup._descriptionText = Ui.Sentence("", 36),
        Ui.Row(24,
            popup._continueButton = Ui.CostlyButton(popup._continueButtonText = Ui.Label("", 52), ButtonColor.Red).Grow(),
            popup._backButton = Ui.Button(popup._backButtonText = Ui.Label("", 52)).Grow()),
    ], closable: false);

    public void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<ShowWarningPopupSignal>(OnShowPopup);
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    public void Show(string title, string message, string continueText, string backText, Action onContinue, Action onBack)
    {
        _titleText.Text = title;
        _descriptionText.Text = message;
        _continueButtonText.Text = continueText;
        _backButtonText.Text = backText;
        (_onContinue, _onBack) = (onContinue, onBack);
        Show();
    }

    protected override void OnInit()
    {
        _continueButton.ClickSound = AudioType.ContinueButtonClick;
        _continueButton.Clicked += () => Answer(ref _onContinue);
        _backButton.ClickSound = AudioType.NoButtonClick;
        _backButton.Clicked += () => Answer(ref _onBack);
    }

    private void Answer(ref Action answer)
    {
        Invoker.InvokeOnce(ref answer);
        Hide();
    }

    private void OnShowPopup(ShowWarningPopupSignal signal) =>
        Show(signal.title, signal.message, signal.continueText, signal.backText, signal.onContinue, signal.onBack);

    // What was asked about is over.
    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing)
            return;

        _onContinue = _onBack = null;
        if (Shown)
            Hide();
    }
}

/// <param name="onContinue">May be none, like the other.</param>
public readonly record struct ShowWarningPopupSignal(Action onContinue, Action onBack, string title, string message)
{
    public string continueText { get; } = LocalizationService.Get(LocalizationKey.continue_anyways);
    public string backText { get; } = LocalizationService.Get(LocalizationKey.back);
}
