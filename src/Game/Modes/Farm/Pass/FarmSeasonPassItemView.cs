using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>A step of the farm pass: its points and rewards, and its place on the beanstalk.</summary>
public sealed class FarmSeasonPassItemView : Component
{
    public const float Height = 252;
    public const float VinePlace = 110; // from its left edge

    private const float CellSize = 138;

    private static readonly Color Cream = Color.Parse("#6B3A2A");
    private static readonly Color Gold = Color.Parse("#95500F");

    private readonly Label _reachText = Ui.Words("", 42);
    private readonly Row _rewards = Ui.Row(26);
    private readonly Image _light = Ui.Image("ui/inset-gold");
    private readonly Image _node = Ui.Image("ui/vine-step-later");
    private readonly Image _nodeSign = Ui.Image("icons/lock");
    private readonly BaseButton _claimButton = Ui.Button(Ui.Label(claim, 50).SetOptions(CaseStyle.UpperCase));
    private readonly PointerArea _touchArea = new();
    private List<RewardCell> _cells;
    private BattlePassStep _step;
    private FarmPassManager _pass;
    private RewardManager _rewardManager;

    public static FarmSeasonPassItemView Template(BattlePassStep step, Action claim) => Ui.View<FarmSeasonPassItemView>(item =>
    {
        item._step = step;
        item._claimButton.Clicked += claim;
        item._touchArea.Clicked += () => AudioManager.Instance.PlaySound(item._claimButton.ClickSound);
        item._touchArea.Clicked += claim;
        return Ui.Area(
            Ui.Image("ui/panel").At(left: 220, top: 0, right: 18, bottom: 0).Also(item._touchArea).With(
                item._light.At(8, 8, 8, 14),
                item._reachText.At(left: 34, top: 14),
                item._rewards.At(left: 34, bottom: 34),
                item._claimButton.Size(244, 116).At(right: 30, bottom: 46)),
            item._node.CentreAt(VinePlace, Height / 2).With(item._nodeSign.Size(58))).Height(Height);
    });

    public void Construct(FarmPassManager pass, RewardManager rewardManager) => (_pass, _rewardManager) = (pass, rewardManager);

    public void UpdateView(RewardState state)
    {
        var isReady = _light.Object.Active = _claimButton.Object.Active = _touchArea.Interactable = state == RewardState.Ready;
        _reachText.Text = LocalizationService.Get(reach_with_parameter, Shorten(_step.xpRequired));
        _reachText.Style = _reachText.Style with { Fill = isReady ? Gold : Cream };
        _node.Picture = Art.Get(state == RewardState.ToCome ? "ui/vine-step-later" : "ui/vine-step");
        _nodeSign.Picture = Art.Get(state switch
        {
            RewardState.Claimed => "icons/check",
            RewardState.Ready => "icons/gift",
            _ => "icons/lock",
        });
        foreach (var cell in _cells)
        {
            cell.State = state;
            cell.Amount.Object.Active = state != RewardState.Claimed; // rewards grow with the player's way, but not those he has
        }
    }

    protected override void OnCreated()
    {
        _cells = _rewardManager.Show(_rewards, _rewardManager.Grow(_step.freeRewards), CellSize);
        foreach (var cell in _cells)
            cell.EnableVfx = _pass.EnableItemVfx;
    }

    // 1500 is "1.5K".
    private static string Shorten(int points) => points switch
    {
        >= 1_000_000 => $"{points / 1_000_000f:0.#}M",
        >= 1000 => $"{points / 1000f:0.#}K",
        _ => $"{points}",
    };
}
