namespace Sproutmere;

/// <summary>The card of somebody who looks for a match.</summary>
public sealed class MMParticipantHud : Component
{
    private Image _avatar;
    private Label _name;
    private CupTag _cups;

    public static MMParticipantHud Template() => Ui.View<MMParticipantHud>(card => Ui.Image("ui/panel").Size(364, 506).With(
        (card._avatar = Ui.Image("icons/avatar/carrot")).Size(272).CentreAt(182, 166),
        (card._name = Ui.Label("", TextStyle.Sentence with { Size = 42, SmallestSize = 18, LineSpacing = 0.92f })).Width(330).CentreAt(182, 348),
        (card._cups = Ui.CupTag(62)).CentreAt(182, 434)).Object);

    public void Show(string name, Picture avatar, PvPLeagueData league, int cups)
    {
        (_name.Text, _avatar.Picture) = (TextTags.Escape(name), avatar);
        _cups.Show(league, cups);
    }
}
