namespace Sproutmere;

/// <summary>A sign that tells what is special about this field, until the player touches something.</summary>
public sealed class SprinklerScrambleHintView : Component
{
    private const float Way = 700; // from above the screen
    private const float Delay = 0.6f;
    private const float ShowSeconds = 0.5f;
    private const float HideSeconds = 0.25f;

    private SceneObject _sign;
    private Image _sprinkler;
    private Label _title;
    private Label _hint;
    private bool _isShown;
    private SprinklerScrambleManager _manager;

    public static SceneObject Template() => Ui.Canvas(CanvasOrder.Panels, Ui.View<SprinklerScrambleHintView>(view => Ui.Area(
        view._sign = Ui.TextRow(24,
            (view._sprinkler = Ui.Image("board/sprinkler-basic")).Size(139, 160),
            Ui.Column(0, Align.Stretch, view._title = Ui.Words("", 46), view._hint = Ui.Words("", 34)).Grow())
            .On("ui/panel", new(34, 14, 34, 28)).Size(1000, 214).At(top: 262).Hidden()))).Object;

    public void Construct(SprinklerScrambleManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
    }

    protected override void OnUpdate()
    {
        if (_isShown && Loop.Input.IsPressed)
            HideSign();
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal is { state: WaveState.Constructing, index: 0 })
            ShowSign();
    }

    private void ShowSign()
    {
        var level = _manager.CurrentLevel;
        _sprinkler.Picture = Art.Get($"board/{level.Sprinkler.Picture()}");
        _title.Text = LocalizationService.Get(level.title);
        _hint.Text = LocalizationService.Get(level.hint);
        _sign.Active = true;

        var rect = (UiRect)_sign.Transform;
        var place = rect.AnchoredPosition;
        rect.AnchoredPosition += new Vector2(0, Way);
        rect.MoveAnchoredTo(place, ShowSeconds).Ease(Ease.OutBack, 0.8f).Delay(Delay).Unscaled().Then(() => _isShown = true);
    }

    private void HideSign()
    {
        _isShown = false;
        var rect = (UiRect)_sign.Transform;
        rect.MoveAnchoredTo(rect.AnchoredPosition + new Vector2(0, Way), HideSeconds).Ease(Ease.InQuad).Unscaled().Then(() => _sign.Active = false);
    }
}
