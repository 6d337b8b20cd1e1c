namespace Sproutmere;

/// <summary>A wide band in the colour of a player, who stands on it with his cups. It shoots in from his side.</summary>
public sealed class SideBand : Component
{
    private const float Length = 1360;
    private const float Tilt = 4; // degrees; what stands on it stays upright
    private const float MotionSeconds = 0.5f;

    private Image _avatar;
    private Label _name;
    private Label _cups;
    private Image _tag;
    private Image _crown;
    private bool _isOpponents;

    private Vector2 Outside => new(_isOpponents ? Length : -Length, 0);

    /// <param name="middle">How far its middle lies below the upper edge of the screen.</param>
    /// <param name="avatar">The middle of the avatar, from the upper left corner of the screen.</param>
    /// <param name="name">The same for the name with the cups.</param>
    /// <param name="content">Whatever else stands on it, placed on the whole screen.</param>
    public static SideBand Template(
        bool isOpponents, float middle, float height, Vector2 avatar, float avatarSize, Vector2 name, params ReadOnlySpan<SceneObject> content)
    {
        var band = new SideBand { _isOpponents = isOpponents };
        band._cups = Ui.Label("", 40).On("icons/league/bronze-tag", new(72, 0, 28, 6)).Height(58)
            .With((band._crown = Ui.Image("icons/league/bronze-crown")).Size(72).At(left: -12, top: -10));
        band._tag = band._cups.Object.Get<Image>();
        return Ui.Area(
            Ui.Image(isOpponents ? "ui/side-enemy" : "ui/side-player").Size(Length, height).Turn(Tilt).CentreAt(540, middle).With(
                Ui.Area(Ui.Rays(Length, Color.White.WithAlpha(0.25f))).At(12, 12, 12, 30).Also(new Clip())),
            (band._avatar = Ui.Image("icons/avatar/tomato")).Size(avatarSize).CentreAt(avatar.X, avatar.Y),
            Ui.Column(0, band._name = Ui.Label("", 56), band._cups).CentreAt(name.X, name.Y)).With(content).Add(band);
    }

    public void ShowPlayer(PvPManager manager) =>
        Show(manager, manager.PlayerName, manager.PlayerAvatar, manager.LeagueManager.CupAmount);

    public void ShowOpponent(PvPManager manager) => Show(
        manager, manager.CurrentOpponentProfile.name, manager.CurrentOpponentProfile.avatar, manager.CurrentOpponentProfile.crownAmount);

    public void Hide() => Rect.AnchoredPosition = Outside;

    public Tween Enter() => Rect.MoveAnchoredTo(Vector2.Zero, MotionSeconds).Ease(Ease.OutBack, 0.7f);

    public Tween Leave() => Rect.MoveAnchoredTo(Outside, MotionSeconds).Ease(Ease.InBack, 0.7f);

    // Both play in the player's league.
    private void Show(PvPManager manager, string name, Picture avatar, int cups)
    {
        var league = manager.LeagueManager.CurrentLeagueData;
        (_name.Text, _avatar.Picture, _cups.Number) = (name, avatar, cups);
        (_tag.Picture, _crown.Picture) = (league.TagIcon, league.CrownIcon);
    }
}
