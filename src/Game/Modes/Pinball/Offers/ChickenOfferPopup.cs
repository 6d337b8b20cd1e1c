using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>One of three packs, from the hen on the frame.</summary>
public sealed class ChickenOfferPopup : IPopup, IOnDemand
{
    private readonly Label _titleText = Ui.Label("", new TextStyle { Size = 60, LineSpacing = 0.8f });
    private readonly RemainingTimeLabel _timerText = Ui.Countdown(54);
    private readonly Column _offers = Ui.Column(24, Align.Stretch);
    private ChickenOfferManager _manager;
    private RewardManager _rewardManager;

    public static SceneObject Template() => Ui.Popup<ChickenOfferPopup>(popup =>
    {
        var hen = Ui.Figure("chicken", 230).Also(new Animator { IsUnscaled = true }).Free().CentreAt(110, -4);
        hen.Swap("eyes", "face/eyes-happy");
        return
        [
            Ui.Area(hen).Height(0),
            popup._titleText.Also(new LanguageListener(popup.WriteTitle)),
            Ui.Area(popup._timerText).Height(60),
            popup._offers,
        ];
    });

    public void Construct(ChickenOfferManager manager, RewardManager rewardManager) => (_manager, _rewardManager) = (manager, rewardManager);

    protected override void OnInit()
    {
        _timerText.IsLong = true;
        foreach (var (size, offer) in _manager.Offers.Index())
        {
            var (rewards, button) = (Ui.Row(12), Ui.SizeButton(size, _manager.GetPrice(offer), () => _manager.Purchase(offer, Hide)));
            _offers.With(Ui.Row(12, rewards, Ui.Space(), button.Size(200, 116)).On(Ui.SizeGround(size), new(22, 20, 18, 28)).Height(196));
            _rewardManager.Show(rewards, offer.rewards, 124);
        }
    }

    protected override void OnBeforeShow()
    {
        WriteTitle();
        _timerText.SetRemainingTimeFetcher(_manager.GetRemainingTime);
    }

    private void WriteTitle() => _titleText.Text =
        $"{LocalizationService.Get(choose_your, CaseStyle.UpperCase)}<br><color=#FFC300><size=110>{LocalizationService.Get(offer, CaseStyle.UpperCase)}</size></color>";
}
