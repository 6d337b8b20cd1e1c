namespace Sproutmere;

/// <summary>A wide band in the colour of a player, who stands on it with his cups. It shoots in from his side.</summary>
public sealed class SideBand : Component
{
    private const float Length = 1360;
    private const float Tilt = 4; // degrees; what stands on it stays upright
    private const float MotionSeconds = 0.5f;
    private const float TitleWidth = 520;

    private Image _avatar;
    private Label _name;
    private CupTag _cups;
    private bool _isOpponents;

    private Vector2 Outside => new(_isOpponents ? Length : -Length, 0);

    /// <param name="middle">How far its middle lies below the upper edge of the screen.</param>
    /// <param name="avatar">The middle of the avatar, from the upper left corner of the screen.</param>
    /// <param name="title">The same for the name with the cups.</param>
    /// <param name="align">Where they begin or end.</param>
    /// <param name="content">Whatever else stands on it, placed on the whole screen.</param>
    public static SideBand Template(
        bool isOpponents, float middle, float height, Vector2 avatar, float avatarSize, Vector2 title, Align align,
        params ReadOnlySpan<SceneObject> content)
    {
        var band = new SideBand { _isOpponents = isOpponents };
        return Ui.Area(
            Ui.Image(isOpponents ? "ui/side-enemy" : "ui/side-player").Size(Length, height).Turn(Tilt).CentreAt(540, middle).With(
                Ui.Area(Ui.Rays(Length, Color.White.WithAlpha(0.25f))).At(12, 12, 12, 30).Also(new Clip())),
            (band._avatar = Ui.Image("icons/avatar/tomato")).Size(avatarSize).CentreAt(avatar.X, avatar.Y),
            Ui.Area(Ui.Column(0, align, band._name = Ui.Label("", 56), band._cups = Ui.CupTag(58)).At(left: 0, right: 0))
                .Size(TitleWidth, 0).CentreAt(title.X, title.Y)).With(content).Add(band);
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
        (_name.Text, _avatar.Picture) = (TextTags.Escape(name), avatar);
        _cups.Show(manager.LeagueManager.CurrentLeagueData, cups);
    }
}
