/*
 * Lays out the engine's controls on four cards and gives the ones that need it something to do.
 * Template builds the tree and stores parts in fields on the way; OnCreated then adds the
 * handlers, so it relies on the fields being set. Small helpers dress single controls and hand
 * them back, to be used within the tree. The bare name upgrade in the tree is a localization key,
 * which the static using brings in.
 */
using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What screens are made of: things to press, lists and popups.</summary>
internal sealed class ScreensPage : TabContentUI
{
    private const int Rows = 30;

    /// <summary>
    /// The slider and the input exist with the page; the methods Slider and Input build the
    /// pictures around them and may be used once per page, since each hangs up this one component.
    /// </summary>
    private readonly Slider _slider = new();
    private readonly TextInput _input = new();
    private SignalBus _signalBus;
    private Label _percent;
    private ScrollView _list;
    private BaseButton _topButton;
    private BaseButton _popupButton;
    private BaseButton _explainButton;
    private BaseButton _confirmButton;
    private BaseButton _messageButton;

    public override TabContentType TabContentType => TabContentType.Undefined;

    /// <summary>
    /// Assignments stand in the middle of the tree because an assignment also yields its value. A
    /// new control that must react needs both: a field set here and a handler in OnCreated.
    /// </summary>
    public static ScreensPage Template() => Ui.View<ScreensPage>(page => Exhibit.Page("ui/back-rare", "Screens",
        Exhibit.Card("Things to press", "Green is the main answer, gold plays or buys.",
            Ui.Row(16,
                Ui.Button(Ui.Label("Green", 44)).Grow(),
                Ui.Button(Ui.Label("Blue", 44), ButtonColor.Blue).Grow(),
                Ui.Button(Ui.Label("Gold", 44), ButtonColor.Gold).Grow(),
                Ui.Button(Ui.Label("Red", 44), ButtonColor.Red).Grow()),
            Ui.Row(16,
                Grey(Ui.Button(Ui.Label("Grey", 44))).Grow(),
                Price(Ui.PriceButton(upgrade)).Grow(),
                WithBadge(Ui.IconButton("icons/missions")),
                Ui.IconButton("icons/settings"),
                Ui.PlusButton().Size(84))),
        Exhibit.Card("Things to set", "Slider and TextInput",
            Ui.Row(24,
                page.Slider().Grow(),
                (page._percent = Ui.Label("", 40)).Width(110),
                page.Input().Grow())),
        Exhibit.Card("A list", "Pull it, fling it or turn the wheel.",
            (page._list = Ui.Scroll(Ui.Column(10, Align.Stretch, [.. Enumerable.Range(1, Rows).Select(Row)]).With(
                page._topButton = Ui.Button(Ui.Label("Back to the top", 40), ButtonColor.Blue)))).Height(374)),
        Exhibit.Card("Windows", "A popup is one class. It is made when it opens for the first time.",
            Ui.Row(16,
                (page._popupButton = Ui.Button(Ui.Label("Popup", 40))).Grow(),
                (page._explainButton = Ui.Button(Ui.Label("Bubble", 40))).Grow(),
                (page._confirmButton = Ui.Button(Ui.Label("Question", 40))).Grow(),
                (page._messageButton = Ui.Button(Ui.Label("Message", 40))).Grow()))));

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnCreated()
    {
        _slider.Changed += ShowPercent;
        _slider.Value = 0.6f;
        // Called by hand too, so that the label has its first text whether or not setting the
        // value raises Changed.
        ShowPercent();
        // The rows come before the button in the column, so the first child is the top row.
        _topButton.Clicked += () => _list.Show(_list.Content.Object.Children[0], seconds: 0.5f);

        _popupButton.Clicked += () => Scene.Popup<JarPopup>().Show();
        // The bubble is reached by a signal, because the scene makes it and this page holds no
        // reference to it. ScreenPoint is read at the press, so the bubble points to where the
        // button is then, even if the page has been scrolled.
        _explainButton.Clicked += () => _signalBus.Fire(new ShowMiniInfoPopupSignal(
            "A bubble", "It points at what it is about, and goes with the next press.", _explainButton.ScreenPoint));
        _confirmButton.Clicked += () => Scene.Popup<ConfirmTooltip>()
            .SetButtonText("Sure?").PointAt(_confirmButton.ScreenPoint).Pop(() => Toast.Show("Sure."));
        _messageButton.Clicked += () => Toast.Show("A short message");
    }

    /// <summary>
    /// The slider's value is a share of one: 0.6 is written as 60 percent.
    /// </summary>
    private void ShowPercent() => _percent.Text = Percent.Write(100 * _slider.Value);

    private Slider Slider()
    {
        var fill = Ui.Image("ui/progress-green", FillFrom.Left).Fill(margin: 7);
        var handle = Ui.Image("icons/seed-token").Size(80);
        (_slider.Filling, _slider.Handle) = (fill, handle.Rect);
        // Filling and handle are handed to the slider before it is added. The handle moves in an
        // area 26 shorter at each end, half the track's height of 52, so it stops short of the
        // ends.
        return Ui.Image("ui/progress-track").Height(52).With(fill, Ui.Area(handle).At(left: 26, right: 26, top: 0, bottom: 0)).Object.Add(_slider);
    }

    private TextInput Input()
    {
        _input.Line = Ui.Label("", 36);
        // Has the size and margin of the typed line, so the hint stands just where the text will
        // appear.
        _input.Hint = Ui.Label("Type here", new TextStyle { Size = 36, Fill = Color.White.WithAlpha(0.6f), Ink = Color.Clear });
        return Ui.Image("ui/pill").Height(76).With(_input.Line.Fill(margin: 12), _input.Hint.Fill(margin: 12)).Object.Add(_input);
    }

    private static SceneObject Row(int number)
    {
        var row = Ui.ListRow(100,
            Ui.Image("icons/tool").Size(68),
            Ui.Words($"Bed number {number}", 36).Grow(),
            Ui.Button(Ui.Label("Water", 36)).Size(180, 78));
        // Rows 5, 10 and so on to 30 are green, six of the thirty; null leaves the others without
        // a colour of their own.
        row.Color = number % 5 == 0 ? "green" : null;
        return row;
    }

    /// <summary>
    /// A grey button gets a handler all the same: the press is answered with what has to be done
    /// first.
    /// </summary>
    private static BaseButton Grey(BaseButton button)
    {
        button.IsGrey = true;
        button.Clicked += () => Toast.Show("First water the carrots.");
        return button;
    }

    private static PriceButton Price(PriceButton button)
    {
        button.SetPrice(CurrencyType.Gem, 120);
        return button;
    }

    private static BaseButton WithBadge(BaseButton button)
    {
        // The negative distances push the badge 14 beyond the button's top right corner.
        var badge = Ui.Badge().At(top: -14, right: -14);
        badge.Count = 3;
        return button.With(badge);
    }
}
