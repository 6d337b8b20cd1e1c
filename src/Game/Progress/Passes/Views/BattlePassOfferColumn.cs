namespace Sproutmere;

/// <summary>A ticket with what it brings at once, and its price.</summary>
public sealed class BattlePassOfferColumn : Component
{
    private readonly Grid _rewards = Ui.Grid(2, 26);
    private SeasonPassManager _pass;
    private PassTicket _ticket;
    private RewardManager _rewardManager;

    /// <param name="isAlone">It takes the room of two.</param>
    public static BattlePassOfferColumn Template(SeasonPassManager pass, PassTicket ticket, bool isAlone, Action onClicked) =>
        Ui.View<BattlePassOfferColumn>(column =>
        {
            (column._pass, column._ticket) = (pass, ticket);
            var (width, height) = isAlone ? (802, 720) : (384, 920);
            column._rewards.Columns = isAlone ? 4 : 2;
            var button = Ui.Button(Ui.Label(pass.GetPriceText(ticket), 50), ticket == pass.Tickets[^1] ? ButtonColor.Gold : ButtonColor.Green);
            button.Clicked += onClicked;
            return Ui.Area(
                Ui.Image(ticket.Color.Card()).Fill(),
                Ui.Area(Ui.Rays(700, Color.White.WithAlpha(0.5f)).CentreAt(width / 2f - 12, 110)).Fill(12).Also(new Clip { Corner = 20 }),
                Ui.Image(ticket.Icon).Size(220).CentreAt(width / 2f, 124),
                Ui.Label(ticket.Name, 54).At(left: 16, top: 252, right: 16),
                column._rewards.At(top: 350),
                button.At(left: 22, right: 22, bottom: 36).Height(126)).Size(width, height);
        });

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void OnCreated() => _rewardManager.Show(_rewards, _pass.GetInstantRewards(_ticket), 150);
}
