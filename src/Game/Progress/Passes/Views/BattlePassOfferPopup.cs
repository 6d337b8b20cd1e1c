namespace Sproutmere;

/// <summary>Offers the tickets of a pass side by side.</summary>
public sealed class BattlePassOfferPopup : IPopup, IOnDemand
{
    private readonly Label _titleText = Ui.Label("", 60);
    private readonly Row _columns = Ui.Row(34);
    private readonly Label _infoText = Ui.Sentence(LocalizationKey.ultimate_includes_premium, 34);
    private SeasonPassManager _pass;

    protected override string ScreenName => "BattlePassOfferPopup";

    public static SceneObject Template() => Ui.Popup<BattlePassOfferPopup>(popup =>
    [
        Ui.Title(popup._titleText),
        popup._columns,
        popup._infoText,
    ]);

    public void Show(SeasonPassManager pass)
    {
        _pass = pass;
        Show();
    }

    protected override void OnBeforeShow()
    {
        _titleText.Text = LocalizationService.Get(_pass.Title);
        Refresh();
    }

    private void Refresh()
    {
        _columns.Object.DestroyChildren();
        var tickets = _pass.Tickets.Where(ticket => !_pass.IsOpen(ticket.Track)).ToArray();
        _infoText.Object.Active = tickets.Length > 1;
        foreach (var ticket in tickets)
            _columns.With(BattlePassOfferColumn.Template(_pass, ticket, isAlone: tickets.Length == 1, () => _pass.Buy(ticket, OnBought)));
    }

    private void OnBought()
    {
        if (_pass.IsFullyPurchased())
            Hide();
        else
            Refresh();
    }
}
