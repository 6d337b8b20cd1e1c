using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Announces the boss of the next wave. Nothing can be placed meanwhile.</summary>
public sealed class BossApproachWarningView : Component
{
    private const float FadeSeconds = 0.4f;
    private const float BossHeight = 620;

    private readonly BossWarningSettings _settings = BossWarningSettings.Read();
    private Group _group;
    private Image _band;
    private SceneObject _bossPlace;
    private DragDropController _dragDropController;
    private PlaceableSelectionPopup _offer;
    private CameraManager _cameraManager;
    private Tween _showing;

    internal static BossApproachWarningView Template() => Ui.View<BossApproachWarningView>(warning => (warning._group = Ui.Group(
        Ui.Area().Also(new Veil()),
        Ui.Rays(1900, Color.Parse("#FF8A4A")).CentreAt(540, 760),
        warning._bossPlace = Ui.Area().Size(0).CentreAt(540, 950),
        warning._band = Ui.Image("ui/band-warning").Size(1180, 300).CentreAt(540, 1030).Turn(4).With(
            Ui.Label(boss_incoming, new TextStyle
            {
                Size = 124,
                Fill = TextFill.Vertical(Color.Parse("#FFF7C0"), Color.Parse("#FFB01F")),
            }).SetOptions(CaseStyle.UpperCase).At(left: 100, right: 100)))).Hidden());

    public void Construct(DragDropController dragDropController, CameraManager cameraManager, PlaceableSelectionPopup offer = null)
    {
        _dragDropController = dragDropController;
        _offer = offer;
        _cameraManager = cameraManager;
    }

    public void Show(EnemySettings boss)
    {
        _bossPlace.DestroyChildren();
        _bossPlace.With(Ui.Figure(boss.path, BossHeight));
        _showing?.Kill(); // which allows it again
        LetPlace(false);
        _showing = _dragDropController.Sequence()
            .Wait(_settings.InitialDelay)
            .Append(Appear)
            .Wait(FadeSeconds + _settings.ApproachDuration)
            .Append(_group.FadeTo(0, FadeSeconds))
            .Append(() => Object.Active = false)
            .Finally(() => LetPlace(true)).HurriesWithPress(from: _settings.InitialDelay + FadeSeconds * 2);
    }

    // The band shoots in from the left, and the boss jumps up behind it.
    private void Appear()
    {
        _dragDropController.CancelActiveDrag(); // or it would hide the boss, and go down wherever the pointer is afterwards
        Object.Active = true;
        _group.Alpha = 0;
        _group.FadeTo(1, FadeSeconds);
        var band = _band.Rect.AnchoredPosition;
        _band.Rect.AnchoredPosition -= new Vector2(Screen.Width, 0);
        _band.Rect.MoveAnchoredTo(band, FadeSeconds).Ease(Ease.OutBack, 0.6f);
        _bossPlace.Transform.LocalScale = new(1, 0);
        _bossPlace.Transform.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Delay(FadeSeconds / 2);
        _cameraManager.SetShake(2, 0.1f, 0.3f);
        AudioManager.Instance.PlaySound(AudioType.IncomingBossWarning);
    }

    private void LetPlace(bool isAllowed)
    {
        _dragDropController.IsEnabled = isAllowed;
        _offer?.SetActiveStates(isAllowed);
    }
}

/// <summary>How a boss is announced, and how the screen warns of him while he fights.</summary>
public sealed record BossWarningSettings
{
    /// <summary>Seconds until the banner comes.</summary>
    public float InitialDelay { get; init; } = 0.35f;

    /// <summary>Seconds that it stands there. Nothing can be placed until it has gone.</summary>
    public float ApproachDuration { get; init; } = 1.6f;

    /// <summary>How fast the edge of the screen pulses: in a second, so much of its full strength.</summary>
    [AtLeast(0.01)] public float FlashSpeed { get; init; } = 0.8f;

    public static BossWarningSettings Read() => Settings.Read<BossWarningSettings>("boss-warning");
}
