namespace Sproutmere;

/// <summary>A ticket with what it brings at once, and its price.</summary>
public sealed class BattlePassOfferColumn : Component
{
    private const float Width = 384;
    private const float Height = 920;

    private readonly Grid _rewards = Ui.Grid(2, 26);
    private SeasonPassManager _pass;
    private PassTicket _ticket;
    private RewardManager _rewardManager;

    public static BattlePassOfferColumn Template(SeasonPassManager pass, PassTicket ticket, Action onClicked) =>
        Ui.View<BattlePassOfferColumn>(column =>
        {
            (column._pass, column._ticket) = (pass, ticket);
            var button = Ui.Button(Ui.Label(pass.GetPriceText(ticket), 50), ticket == pass.Tickets[^1] ? ButtonColor.Gold : ButtonColor.Green);
            button.Clicked += onClicked;
            return Ui.Area(
                Ui.Image(ticket.Color.Card()).Fill(),
                Ui.Area(Ui.Rays(700, Color.White.WithAlpha(0.5f)).CentreAt(Width / 2 - 12, 110)).Fill(12).Also(new Clip { Corner = 20 }),
                Ui.Image(ticket.Icon).Size(220).CentreAt(Width / 2, 124),
                Ui.Label(ticket.Name, 54).At(left: 16, top: 252, right: 16),
                column._rewards.At(top: 350),
                button.At(left: 22, right: 22, bottom: 36).Height(126)).Size(Width, Height);
        });

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void OnCreated() => _rewardManager.Show(_rewards, _pass.GetInstantRewards(_ticket), 150);
}
