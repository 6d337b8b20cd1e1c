using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What a victory brings and a defeat costs.</summary>
public sealed class PvPMatchTerms : Component
{
    internal static readonly Color Loss = Color.Parse("#FF8E75");

    private readonly Image[] _crowns = [Crown(), Crown()];
    private readonly Label _cupsWon = Ui.Gain("", 36);
    private readonly Label _cupsLost = Ui.Label("", new TextStyle { Size = 36, Fill = Loss });
    private readonly Label _tokens = Ui.Label("", 36);
    private RewardManager _rewards;

    /// <param name="isShort">Without words.</param>
    public static PvPMatchTerms Template(bool isShort = false) => Ui.View<PvPMatchTerms>(terms =>
    {
        var win = Ui.TextRow(10, terms._crowns[0], terms._cupsWon, Ui.Image("icons/seed-token").Size(52), terms._tokens);
        var loss = Ui.TextRow(10, terms._crowns[1], terms._cupsLost);
        return isShort ? Ui.TextRow(20, win, loss) : Ui.TextRow(28, Pill(victory, win), Pill(defeat, loss));
    });

    public void Construct(RewardManager rewards) => _rewards = rewards;

    public void Show(PvPLeagueData league, int cups)
    {
        var tokens = _rewards.Grow(RewardData.Of(CurrencyType.SeedToken, league.seedTokenAtWin));
        foreach (var crown in _crowns)
            crown.Picture = league.CrownIcon;
        (_cupsWon.Text, _cupsLost.Text, _tokens.Text) = ($"+{league.cupAtWin}", $"{league.GetCupsAtDefeat(cups)}", $"{tokens.GetAmount()}");
    }

    private static Image Crown() => Ui.Image("icons/league/bronze-crown").Size(66);

    private static Row Pill(LocalizationKey word, Row terms) =>
        Ui.TextRow(10, Ui.Label(word, 36), terms).On("ui/pill", new(28, 0, 28, 0)).Height(66);
}
