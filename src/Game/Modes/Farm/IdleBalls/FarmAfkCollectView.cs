using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Gives the player the balls that the farm has made. It grows out of the button that shows them.</summary>
public sealed class FarmAfkCollectView : IPopup, IOnDemand
{
    private readonly BaseButton _collectButton = Ui.Button(Ui.Label(collect, 64));
    private readonly Label _amountText = Ui.Label("", 80);
    private readonly Label _windowText = Ui.Sentence("", 32);
    private FarmAfkManager _afk;
    private FarmSettings _settings;

    protected internal override IReadOnlyList<Enum> Spotlights => [GameFeature.Pinball];

    public static SceneObject Template() => Ui.Popup<FarmAfkCollectView>(view =>
    {
        var chicken = Ui.Figure("chicken", 250).Also(new Animator { IsUnscaled = true });
        chicken.Swap("eyes", "face/eyes-happy");
        return
        [
            Ui.Title(idle_balls_title, "blue"),
            Ui.Area(
                Ui.Image("board/farm-meadow").At(bottom: -20),
                chicken.CentreAt(190, 330),
                Heap.Of("icons/pinball/ball", 100, 1, 2, 3).CentreAt(488, 200),
                view._amountText.At(right: 28, bottom: 8)).Also(new Clip { Corner = 28 }).Height(360),
            Ui.Sentence(idle_balls_info, 36),
            view._windowText,
            view._collectButton.Size(560, 144).Unstretched(),
        ];
    }, width: 810, closesBeside: true);

    public void Construct(FarmAfkManager afk, FarmSettings settings) => (_afk, _settings) = (afk, settings);

    protected override void OnInit() => _collectButton.Clicked += Collect;

    protected override void OnEnabled() => _afk.AfkChanged += Refresh;

    protected override void OnBeforeShow()
    {
        _windowText.Text = LocalizationService.Get(up_to_with_parameter, _settings.AfkMaxWindowHours);
        Refresh();
    }

    protected override void OnDisabled() => _afk.AfkChanged -= Refresh;

    private void Refresh()
    {
        _amountText.Text = $"x{GameUtilities.ChangeMoneyFormat(_afk.GetState().claimable)}";
        _collectButton.IsGrey = _afk.CanClaim() == FarmAfkClaimResult.BallLimitReached;
    }

    private void Collect()
    {
        var result = _afk.Claim();
        if (result == FarmAfkClaimResult.BallLimitReached)
            Toast.Show(LocalizationService.Get(ball_limit_reached));
        if (result != FarmAfkClaimResult.Success)
            return;

        AudioManager.Instance.PlaySound(AudioType.AfkReward);
        Hide();
    }
}
