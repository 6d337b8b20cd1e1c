namespace Sproutmere;

/// <summary>The name plate of a player at the upper edge, with his lives.</summary>
public sealed class ParticipantHUD : Component
{
    private Image _avatar;
    private Label _name;
    private LifeHearts _lives;

    public int Lives { set => _lives.Count = value; }

    public static ParticipantHUD Template(bool isOpponent) => Ui.View<ParticipantHUD>(hud =>
    {
        var (face, middle) = isOpponent ? (382, 170) : (50, 262);
        return Ui.Image(isOpponent ? "ui/side-enemy" : "ui/side-player").Size(432, 124).With(
            (hud._name = Ui.Label("", TextStyle.Label with { Size = 36, SmallestSize = 17 })).Width(260).CentreAt(middle, 36),
            (hud._lives = LifeHearts.Template(54, 5, isOpponent)).CentreAt(middle, 82),
            (hud._avatar = Ui.Image("icons/avatar/tomato")).Size(136).CentreAt(face, 62));
    });

    public void Show(string name, Picture avatar) => (_name.Text, _avatar.Picture) = (TextTags.Escape(name), avatar);
}
