using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Shows the next links of a chain, and the bar that fills with them.</summary>
public sealed class ShopChainOffersPopup : StepsPopup, IOnDemand
{
    private const float EntryWay = 820; // from beyond the right edge
    private const float EntrySeconds = 0.5f;
    private const float SecondsBetweenCards = 0.2f;

    private readonly Label _progressText = Ui.Label("", 44);
    private readonly RewardCell _barReward = Ui.RewardCell(140);
    private readonly PointerArea _barRewardArea = new();
    private SceneObject _bar;
    private BarFill _progress;
    private ShopChainOffersSectionManager _chain;
    private RewardManager _rewardManager;

    protected override TrailManager Trail => _chain;
    protected override IReadOnlyList<Vector2> Places { get; } = [new(404, 175), new(404, 541), new(404, 907), new(404, 1300)];
    protected override string ScreenName => "popup_chain_offers";

    public static SceneObject Template() => Ui.Popup<ShopChainOffersPopup>(popup =>
    [
        Ui.Title(popup.Title),
        Ui.OfferTime(popup.RemainingTime),
        popup._bar = Ui.Row(18,
            Ui.Image("icons/star").Size(84),
            (popup._progress = Ui.Bar("gold", 62, popup._progressText)).Grow(),
            popup._barReward.Also(popup._barRewardArea)).On("ui/panel-inset", new(20, 8, 20, 12)),
        popup.Ground = Ui.Area().Also(new Clip()).Height(1070),
    ]);

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    public void Show(ShopChainOffersSectionManager chain, Action onHide = null)
    {
        _chain = chain;
        Show(onHide);
    }

    protected override void OnInit() => _barRewardArea.Clicked += ClaimBarReward;

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        _bar.Active = _chain.HasBar;
        ShowBarReward();
        foreach (var (i, step) in Steps.Index())
        {
            var place = step.Rect.AnchoredPosition;
            step.Rect.AnchoredPosition = place + new Vector2(EntryWay, 0);
            step.Rect.MoveAnchoredTo(place, EntrySeconds).Ease(Ease.OutCubic).Delay(i * SecondsBetweenCards).Unscaled();
        }
    }

    protected override StepView CreateStep() => ChainStepView.Template();

    protected override void ShowProgress()
    {
        _progressText.Text = $"{_chain.BarProgress}/{_chain.BarLength}";
        _progress.GrowTo(_chain.BarProgress / (float)_chain.BarLength).Then(ShowBarReward);
    }

    private void ShowBarReward()
    {
        _barReward.Object.Active = _chain.BarReward != null;
        if (_chain.BarReward == null)
            return;

        _rewardManager.Show(_barReward, _chain.BarReward.rewards[0]);
        _barReward.State = _chain.IsBarRewardReady ? RewardState.Ready : RewardState.ToCome;
    }

    private void ClaimBarReward()
    {
        if (_chain.IsBarRewardReady)
        {
            _chain.ClaimPrize();
            ShowProgress();
        }
        else
            Toast.Show(LocalizationService.Get(claim_more_offers));
    }
}
