using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells the player once, before the first ad between levels, that there are ads now.</summary>
public sealed class AdNoticePopup : IPopup, IOnDemand
{
    private BaseButton _watchAdsButton;
    private BaseButton _openNoAdsButton;
    private Action<AdNoticePopupAction> _onResolved;
    private AdNoticePopupAction _resolvedAction;

    protected override string ScreenName => "popup_ad_notice";

    public static SceneObject Template() => Ui.Popup<AdNoticePopup>(popup =>
    [
        Ui.Title(ad_notice_title, "blue"),
        Ui.Column(24, Align.Stretch,
            Ui.Area(
                Ui.Rays(620),
                Ui.Image("icons/ad").Size(290).At(top: 0),
                Ui.Figure("corn", 250).CentreAt(150, 290),
                Ui.Figure("tomato", 210).CentreAt(620, 290)).Height(320),
            Ui.Sentence(ad_notice_info, 36)).On("ui/panel-inset", new(20, 50, 20, 40)),
        Ui.Row(24,
            popup._openNoAdsButton = Ui.Button(no_ads, ButtonColor.Blue, "icons/no-ads").Grow(),
            popup._watchAdsButton = Ui.Button(continue_).Grow()),
    ]);

    public void Construct(SignalBus signalBus) => signalBus.Subscribe<ActivateNoAdsSignal>(OnNoAdsActivated);

    /// <param name="onResolved">Runs once, when the popup is gone.</param>
    public void Show(Action<AdNoticePopupAction> onResolved)
    {
        (_onResolved, _resolvedAction) = (onResolved, AdNoticePopupAction.Dismissed);
        Show();
    }

    protected override void OnInit()
    {
        _watchAdsButton.Clicked += () => Resolve(AdNoticePopupAction.WatchAds);
        _openNoAdsButton.Clicked += () => Resolve(AdNoticePopupAction.OpenNoAdsPopup);
    }

    protected override void OnHide() => Interlocked.Exchange(ref _onResolved, null)?.Invoke(_resolvedAction);

    private void Resolve(AdNoticePopupAction action)
    {
        _resolvedAction = action;
        Hide();
    }

    private void OnNoAdsActivated(ActivateNoAdsSignal _)
    {
        if (Shown)
            Hide();
    }
}

public enum AdNoticePopupAction
{
    None = 0,
    WatchAds = 1,
    OpenNoAdsPopup = 2,
    Dismissed = 3,
}
