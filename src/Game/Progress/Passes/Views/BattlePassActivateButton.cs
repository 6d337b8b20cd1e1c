using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Leads to a ticket of a pass. Once the player has it, it only says so.</summary>
public sealed class BattlePassActivateButton : Component
{
    private static readonly Color Plum = Color.Parse("#5A2A78");
    private static readonly Color Green = Color.Parse("#2E8B1F");

    private PassTicket _ticket;
    private BaseButton _button;
    private SceneObject _activatedGroup;

    public static BattlePassActivateButton Template(PassTicket ticket, ButtonColor color, Action onClicked) =>
        Ui.View<BattlePassActivateButton>(view =>
        {
            view._ticket = ticket;
            view._button = Ui.Button(Ui.Label(ticket.Name, 60), color, ticket.Icon).Also(new UIBounceEffect());
            view._button.Clicked += onClicked;
            return Ui.Area(
                view._button.Fill(),
                view._activatedGroup = Ui.Patch(ticket.Color.Pale(), corner: 24).Fill().With(
                    Ui.TextRow(20,
                        Ui.Image(ticket.Icon).Size(100),
                        Ui.Column(0, Align.Stretch, Word(ticket.Name, Plum), Word(track_active, Green)).Grow(),
                        Ui.Image("icons/check").Size(76)).Fill(22)).Object);
        });

    public void UpdateView(SeasonPassManager pass)
    {
        _activatedGroup.Active = pass.IsOpen(_ticket.Track);
        _button.Object.Active = !_activatedGroup.Active;
    }

    private static Label Word(LocalizationKey word, Color color) =>
        Ui.Label(word, TextStyle.Sentence with { Size = 38, Align = TextAlign.Start, Fill = color });
}
