using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Introduces a new hero or sprinkler: the figure drops onto its pedestal, then its card appears.</summary>
public abstract class UnlockPopup<TCard> : IPopup where TCard : CollectionCardView, new()
{
    private const float DropHeight = 1300;
    private const float DropSeconds = 0.6f;
    private const float PanelDelay = 0.45f;
    private const float ButtonDelay = 0.8f;

    private readonly TCard _card = Ui.CollectionCard<TCard>();
    private readonly RarityTag _rarityTag = Ui.RarityTag(286);
    private readonly StatRow[] _statRows = [Ui.StatRow(), Ui.StatRow(), Ui.StatRow()];
    private Image _background;
    private Image _pedestal;
    private Label _textTitle;
    private SceneObject _figure;
    private SceneObject _panel;
    private BaseButton _buttonOk;
    private Particles _dust;
    private Particles _leftConfetti;
    private Particles _rightConfetti;

    protected override Action WayBack => _buttonOk.Click;

    protected override AudioType ShowSound => AudioType.RewardPopOut;

    /// <param name="tag">Stands beside the rarity; may be null.</param>
    protected static SceneObject Template<T>(Func<T, SceneObject> tag) where T : UnlockPopup<TCard>, new() =>
    Ui.Overlay<T>(popup =>
    [
        Ui.Area(
            (popup._background = Ui.Image("ui/back-common")).Fill(),
            Ui.Rays(2700, Color.Parse("#FFE9A0").WithAlpha(0.5f)).CentreAt(540, 880),
            (popup._pedestal = Ui.Image("icons/rarity/pedestal-common")).Size(560, 236).CentreAt(540, 1126),
            (popup._dust = Ui.Effect("poof")).CentreAt(540, 1100),
            popup._figure = Ui.Area().Size(0).CentreAt(540, 1100),
            Ui.Ribbon(popup._textTitle = Ui.Label("", 64), width: 880, scale: 1).At(top: 165),
            (popup._leftConfetti = Ui.Effect("confetti")).CentreAt(60, 1960).Turn(-14),
            (popup._rightConfetti = Ui.Effect("confetti")).CentreAt(1020, 1960).Turn(14)).Solid(),
        popup._panel = Ui.Row(26,
            popup._card,
            Ui.Column(12, Align.Stretch,
                Ui.Row(20, popup._rarityTag, tag(popup)), popup._statRows[0], popup._statRows[1], popup._statRows[2]).Grow())
            .On("ui/panel", new(34, 30, 32, 44)).Width(930).At(top: 1262),
        (popup._buttonOk = Ui.Button(continue_)).Width(490).CentreAt(540, 1779),
    ]);

    /// <param name="title">What the ribbon says, with {0} for the name.</param>
    protected void Fill(LocalizationKey title, ICardInfo info, SceneObject figure)
    {
        _textTitle.Text = LocalizationService.Get(title, LocalizationService.Get(info.title));
        _background.Picture = _background.Picture.Of(info.rarity);
        _pedestal.Picture = _pedestal.Picture.Of(info.rarity);
        _rarityTag.Rarity = info.rarity;
        _card.SetType(info.card.typeID);
        _figure.DestroyChildren();
        _figure.With(figure);
    }

    protected void ShowStat(int row, string icon, LocalizationKey name, string value) =>
        _statRows[row].Show(Art.Get($"icons/stat/{icon}"), LocalizationService.Get(name), value);

    protected override void OnInit() => _buttonOk.Clicked += Hide;

    protected override void OnBeforeShow()
    {
        var rest = _figure.Transform.LocalPoint;
        _figure.Transform.LocalPoint = rest + new Vector2(0, DropHeight);
        _figure.Transform.MoveLocalTo(rest, DropSeconds).Ease(Ease.InQuad).Unscaled().Then(Land);
        PopUp(_panel, PanelDelay);
        PopUp(_buttonOk, ButtonDelay);
    }

    protected override void OnShow() => AudioManager.Instance.PlaySound(AudioType.CharacterUnlock);

    private void Land()
    {
        _dust.Play();
        _leftConfetti.Play();
        _rightConfetti.Play();
        _figure.Transform.PunchScale(new Vector2(0.12f, -0.2f), 0.5f, vibrato: 4).Unscaled();
    }

    private static void PopUp(SceneObject thing, float delay)
    {
        thing.Transform.KillTweens();
        thing.Transform.LocalScale = Vector2.Zero;
        thing.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(delay).Unscaled();
    }
}
