using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What waits at the end of a pass, as a strip to be tapped.</summary>
public sealed class BattlePassCompletionBonusSection : BaseButton
{
    private const float RewardSize = 112;

    private static readonly TextStyle Text = TextStyle.Sentence with { Size = 34, Align = TextAlign.Start, Fill = Color.Parse("#4B2160") };

    private readonly Row _rewards = Ui.Row(20);
    private List<RewardCell> _cells = [];
    private SceneObject _light;
    private Label _invitation;
    private SeasonPassManager _pass;
    private RewardManager _rewardManager;

    public static BattlePassCompletionBonusSection Template(SeasonPassManager pass) => Ui.View<BattlePassCompletionBonusSection>(section =>
    {
        section._pass = pass;
        return Ui.Area(
            Ui.Image(pass.Tickets[0].Color.Card()).Fill(),
            section._light = Ui.Image(Rarity.Legendary.Card()).Fill().With(
                Ui.Area(Ui.Rays(1100, Color.White.WithAlpha(0.6f))).Fill(12).Also(new Clip { Corner = 20 })).Object,
            Ui.TextRow(24, (section._invitation = Ui.Label(pass.CompletionBonusDescription, Text)).Grow(), section._rewards).At(34, 0, 34, 8));
    });

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    public void UpdateView()
    {
        var state = _pass.GetCompletionBonusState();
        _light.Active = state == RewardState.Ready;
        _invitation.Object.Active = state != RewardState.Claimed;
        foreach (var cell in _cells)
            cell.State = state;
    }

    protected override void OnCreated()
    {
        _cells = _rewardManager.Show(_rewards, _pass.GetCompletionBonusRewards(), RewardSize);
        Clicked += Claim;
    }

    private void Claim()
    {
        if (_pass.GetCompletionBonusState() == RewardState.Locked)
            Toast.Show(LocalizationService.Get(not_ready_yet));
        else
            _pass.ClaimCompletionBonus();
    }
}
