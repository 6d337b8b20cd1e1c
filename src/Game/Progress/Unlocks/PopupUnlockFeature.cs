using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Announces a feature that has opened: a padlock breaks, and the picture behind it flies to the way there.</summary>
public sealed class PopupUnlockFeature : IPopup, ISceneService
{
    private const float PictureSize = 470;
    private const float HiddenAlpha = 0.3f;
    private const float HiddenScale = 0.75f;
    private const float CloseDelayDuration = 0.4f;
    private const float ReadingSeconds = 8; // also for whoever is just learning to read
    private const float FlySeconds = 0.7f;
    private const int Pieces = 3; // of the padlock

    private static readonly Color NameColor = Color.Parse("#FFDF55");
    private static readonly Vector2 Middle = new(540, 850);

    private readonly Dictionary<GameFeature, UiRect> _targets = [];
    private readonly Image[] _pieces = [.. Enumerable.Range(1, Pieces).Select(i => Ui.Image($"board/blocker-lock-piece-{i}"))];
    private PointerArea _tapToCloseButton;
    private Label _tapToCloseText;
    private Label _featureUnlockText;
    private Image _featureUnlockImage;
    private SceneObject _lockIcon;
    private SceneObject _banner;
    private SceneObject _rays;
    private Particles _appearParticle;
    private UiRect _targetRect;
    private bool _canLeave;
    private TabsNavigator _tabsNavigator;
    private FeatureUnlockManager _featureUnlock;

    protected override Action WayBack => Leave;

    public static SceneObject Template() => Ui.Overlay<PopupUnlockFeature>(popup =>
    [
        Ui.Area(
            popup._rays = Ui.Rays(2400, Color.Parse("#FFD75A").WithAlpha(0.55f)).CentreAt(Middle.X, Middle.Y),
            (popup._appearParticle = Ui.Effect("card-reveal")).CentreAt(Middle.X, Middle.Y),
            popup._banner = Ui.Ribbon(Ui.Label(new_feature_unlocked, 64), width: 840, scale: 1).CentreAt(540, 428),
            (popup._featureUnlockText = Ui.Label("", 60)).Width(1000).CentreAt(540, 1228),
            (popup._featureUnlockImage = Ui.Image("icons/lock")).Size(PictureSize).CentreAt(Middle.X, Middle.Y),
            Ui.Area([.. popup._pieces]).Size(0).CentreAt(Middle.X, Middle.Y),
            popup._lockIcon = Ui.Image("icons/lock").Size(420).CentreAt(Middle.X, Middle.Y),
            (popup._tapToCloseText = Ui.Label(tap_to_close, 54)).CentreAt(540, 1420)).Also(popup._tapToCloseButton = new Veil { Color = Color.Parse("#2A1230D8") }),
    ]);

    public void Construct(TabsNavigator tabsNavigator, FeatureUnlockManager featureUnlock) =>
        (_tabsNavigator, _featureUnlock) = (tabsNavigator, featureUnlock);

    public void RegisterTarget(GameFeature feature, UiRect rect) => _targets[feature] = rect;

    public void UnregisterTarget(GameFeature feature) => _targets.Remove(feature);

    /// <summary>Announces the next feature that can be reached from this screen. The others wait.</summary>
    public bool ShowNextPending()
    {
        if (Shown)
            return false;

        foreach (var feature in _featureUnlock.CollectPendingPopups())
        {
            var data = _featureUnlock.GetData(feature);
            _targetRect = data.popupTarget == TabContentType.Undefined
                ? _targets.GetValueOrDefault(feature)
                : _tabsNavigator.FindTab(data.popupTarget)?.IconRect;
            if (_targetRect == null)
                continue;

            _featureUnlock.ClearPendingPopup(feature);
            _featureUnlockImage.Picture = data.Icon;
            var text = LocalizationService.Get(
                feature_unlocked_with_parameter, LocalizationService.Get(data.nameKey, CaseStyle.TitleCase));
            _featureUnlockText.Text = TextEffectColorRepository.ProcessEffectText(text, "unlock", NameColor);
            Show();
            return true;
        }

        return false;
    }

    protected override void OnInit() => _tapToCloseButton.Clicked += Leave;

    protected override void OnBeforeShow()
    {
        _canLeave = false;
        _banner.Active = _rays.Active = _featureUnlockText.Object.Active = false;
        _tapToCloseText.Alpha = 0;
        _lockIcon.Active = true;
        (_lockIcon.Transform.LocalScale, _lockIcon.Transform.LocalRotation) = (Vector2.One, 0);
        (_featureUnlockImage.Alpha, _featureUnlockImage.Transform.LocalScale) = (HiddenAlpha, new(HiddenScale));
        _featureUnlockImage.CentreAt(Middle.X, Middle.Y);
        foreach (var piece in _pieces)
            piece.Object.Active = false;
    }

    protected override void OnShow()
    {
        var picture = _featureUnlockImage.Transform;
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
        this.Sequence()
            .Append(_lockIcon.Transform.PunchRotation(36, 1, vibrato: 8, elasticity: 0.8f))
            .Join(_lockIcon.Transform.PunchScale(0.2f, 0.2f, vibrato: 8, elasticity: 0.8f))
            .Append(_lockIcon.Transform.ScaleTo(0, 0.18f).Ease(Ease.InBack))
            .Append(BreakLock)
            .Wait(0.4f)
            .Append(_featureUnlockImage.FadeTo(1, 0.2f))
            .Join(picture.ScaleTo(1.3f, 0.35f).Ease(Ease.InOutBack))
            .Append(picture.ScaleTo(1, 0.35f).Ease(Ease.InOutBack))
            .Append(() => _featureUnlockText.Object.Active = true)
            .HurriesWithPress(from: 0).Unscaled()
            .Then(() => this.After(CloseDelayDuration, LetLeave).Unscaled()); // a hasty press must not close it, too
    }

    // Whoever goes to the shop closes it early. Then it must not leave once more, in the middle of the next announcement.
    protected override void OnHide() => this.KillTweens();

    private void LetLeave()
    {
        _canLeave = true;
        _tapToCloseText.FadeTo(1, 0.4f).Ease(Ease.Linear).Unscaled();
        this.After(ReadingSeconds, Leave).Unscaled();
    }

    private void BreakLock()
    {
        _lockIcon.Active = false;
        _banner.Active = _rays.Active = true;
        _appearParticle.Play();
        AudioManager.Instance.PlaySound(AudioType.CardReveal);
        for (var i = 0; i < Pieces; i++)
        {
            var piece = _pieces[i].Transform;
            _pieces[i].Object.Active = true;
            (piece.LocalPoint, piece.LocalScale) = (Vector2.Zero, new(1.6f));
            var direction = Transform.Direction(-30 + i * 120);
            piece.MoveLocalTo(direction * 620, 0.9f).Unscaled();
            piece.RotateBy(400, 0.9f).Unscaled();
            piece.ScaleTo(0, 0.9f).Ease(Ease.InCubic).Unscaled();
        }
    }

    // The picture flies to the way there before the popup closes, so that the player knows where to find the feature.
    private void Leave()
    {
        if (!_canLeave)
            return;

        this.KillTweens(); // it need not leave by itself any more
        _tapToCloseText.KillTweens(); // may still be fading in
        _canLeave = false;
        _banner.Active = _rays.Active = _featureUnlockText.Object.Active = false;
        _tapToCloseText.Alpha = 0;
        var picture = _featureUnlockImage.Transform;
        picture.ScaleTo(_targetRect.Width / PictureSize, FlySeconds).Unscaled();
        picture.MoveTo(_targetRect.WorldBox.Centre, FlySeconds).Ease(Ease.InOutCubic).Unscaled().Then(Arrive);
    }

    private void Arrive()
    {
        _featureUnlockImage.Alpha = 0;
        if (_targetRect.Object.Exists())
            _targetRect.PunchScale(0.35f, 0.5f, vibrato: 4).Unscaled();
        Hide();
    }
}
