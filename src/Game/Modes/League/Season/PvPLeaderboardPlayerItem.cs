namespace Sproutmere;

/// <summary>A line of the ranking. That of the player is blue and reaches out on both sides.</summary>
public sealed class PvPLeaderboardPlayerItem : Component
{
    public const float Height = 104;

    private const float Overhang = 14;

    private Image _ground;
    private Image _playerGround;
    private Image _medal;
    private Image _pill;
    private Label _order;
    private Image _avatar;
    private Label _name;
    private CupTag _cups;

    public static PvPLeaderboardPlayerItem Template() => Ui.View<PvPLeaderboardPlayerItem>(item => Ui.Area(
        (item._ground = Ui.Image("ui/panel")).Fill(),
        (item._playerGround = Ui.Image("ui/side-player")).At(-Overhang, -8, -Overhang, -8),
        (item._pill = Ui.Image("ui/pill")).Size(80, 66).CentreAt(56, 48).With((item._order = Ui.Label("", 38)).Fill(8)),
        (item._medal = Ui.Image("icons/league/medal-1")).Size(92).CentreAt(56, 48),
        (item._avatar = Ui.Image("icons/avatar/carrot")).Size(94).CentreAt(160, 49),
        Ui.Row(0, Align.Left, item._name = Ui.Words("", 40)).At(left: 226, right: 224),
        (item._cups = Ui.CupTag(54)).At(right: 24)).Height(Height));

    public void SetData(int order, PvPLeaderboardEntry entry, PvPLeagueData league)
    {
        _ground.Object.Active = !entry.isPlayer;
        _playerGround.Object.Active = entry.isPlayer;
        _medal.Object.Active = order <= 3;
        _pill.Object.Active = order > 3;
        _order.Number = order;
        if (order <= 3)
            _medal.Picture = Art.Get($"icons/league/medal-{order}");
        _avatar.Picture = entry.avatar;
        _name.Style = (entry.isPlayer ? TextStyle.Label : TextStyle.Sentence) with { Size = 40, Wrap = false };
        _name.Text = TextTags.Escape(entry.name);
        _cups.Show(league, entry.cupAmount);
    }
}
