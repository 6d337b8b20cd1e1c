namespace Sproutmere;

/// <summary>The card of the league among the modes: how far the player is on his way to the next one.</summary>
public sealed class PvPModeCardView : GameModeCardView
{
    private readonly Image _banner = Ui.Image("icons/league/bronze-banner");
    private readonly LocalizedRichText _name = Ui.Label(LocalizationKey.bronze_league, 34).SetOptions(CaseStyle.UpperCase);
    private readonly Image _fill = Ui.Image("ui/progress-bronze", FillFrom.Left);
    private readonly Label _cups = Ui.Label("", 34);
    private readonly PvPMatchTerms _terms = PvPMatchTerms.Template(isShort: true);
    private PvPLeagueManager _league;

    public void ConstructLeague(PvPLeagueManager league) => _league = league;

    public override void UpdateView()
    {
        base.UpdateView();
        var league = _league.CurrentLeagueData;
        var cups = Math.Clamp(_league.CupAmount + _league.EarnedCup, 0, league.promotionThreshold); // the league itself changes on its page
        (_banner.Picture, _fill.Picture) = (league.SmallBanner, league.ProgressFill);
        _fill.Amount = (float)cups / league.promotionThreshold;
        _cups.Text = $"{cups}/{league.promotionThreshold}";
        _name.SetKey(league.Name).SetText();
        _terms.Show(league, cups);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.With(_terms.At(left: 150, top: 118));
        Progress.With(
            _banner.Size(112).At(left: -18, top: -14),
            _name.At(left: 100, top: 10),
            Ui.Image("ui/progress-track").Height(44).At(left: 100, right: 0, bottom: 14).With(_fill.Fill(6), _cups));
    }

    protected internal override void Open() => Scene.Popup<PvPContentView>().Show(UpdateView);
}
