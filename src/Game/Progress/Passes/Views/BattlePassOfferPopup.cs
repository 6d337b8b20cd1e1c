namespace Sproutmere;

/// <summary>Offers the tickets of a pass side by side.</summary>
public sealed class BattlePassOfferPopup : IPopup, IOnDemand
{
    private readonly Label _titleText = Ui.Label("", 60);
    private readonly Row _columns = Ui.Row(34);
    private SeasonPassManager _pass;

    protected override string ScreenName => "BattlePassOfferPopup";

    public static SceneObject Template() => Ui.Popup<BattlePassOfferPopup>(popup =>
    [
        Ui.Title(popup._titleText),
        popup._columns,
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
        foreach (var ticket in _pass.Tickets.Where(ticket => !_pass.IsOpen(ticket.Track)))
            _columns.With(BattlePassOfferColumn.Template(_pass, ticket, () => _pass.Buy(ticket, OnBought)));
    }

    private void OnBought()
    {
        if (_pass.IsFullyPurchased())
            Hide();
        else
            Refresh();
    }
}
