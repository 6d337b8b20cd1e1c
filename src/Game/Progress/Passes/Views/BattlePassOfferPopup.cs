using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Offers the tickets of the battle pass side by side.</summary>
public sealed class BattlePassOfferPopup : IPopup, IOnDemand
{
    private readonly Row _row = Ui.Row(34);
    private BattlePassOfferColumn[] _columns;
    private BattlePassManager _pass;

    protected override string ScreenName => "BattlePassOfferPopup";

    public static SceneObject Template() => Ui.Popup<BattlePassOfferPopup>(popup =>
    [
        Ui.Title(battle_pass_title),
        popup._row,
    ]);

    public void Construct(BattlePassManager pass) => _pass = pass;

    protected override void OnInit()
    {
        _columns = [.. _pass.Tickets.Select(ticket => BattlePassOfferColumn.Template(ticket, () => _pass.Buy(ticket, OnAnswered)))];
        _row.With([.. _columns.Select(column => column.Object)]);
    }

    protected override void OnBeforeShow() => Refresh();

    private void Refresh()
    {
        foreach (var column in _columns)
            column.Refresh();
    }

    private void OnAnswered(Result result)
    {
        if (result.IsSuccess && _pass.IsFullyPurchased())
            Hide();
        else if (result.IsSuccess)
            Refresh();
        else if (!result.IsCancelled)
            Toast.Show(result.Message);
    }
}
