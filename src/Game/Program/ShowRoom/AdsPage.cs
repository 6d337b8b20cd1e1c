using Pelico.Sdk.Ads;
using PelicoGames.PelicoNest;

namespace Sproutmere;

/// <summary>Ads, and what can be offered for them.</summary>
internal sealed class AdsPage : TabContentUI
{
    private PelicoNest _nest;
    private Advertisement _advertisement;
    private Label _rewardedText;
    private Label _breakText;
    private BaseButton _rewardedButton;
    private BaseButton _breakButton;
    private Label _bannerText;
    private BaseButton _bannerButton;
    private BaseButton _popupButton;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static AdsPage Template() => Ui.View<AdsPage>(page => Exhibit.Page("ui/back-uncommon", "Ads",
        Exhibit.Card("Advertisement", "The game stands still during an ad, and goes on without one that doesn't come.",
            Ui.Row(16,
                Ui.Column(8, Align.Stretch,
                    page._rewardedButton = Ui.Button(Ui.Label("Reward", 40)), page._rewardedText = Ui.Sentence("", 30)).Grow(),
                Ui.Column(8, Align.Stretch,
                    page._breakButton = Ui.Button(Ui.Label("Break", 40), ButtonColor.Blue), page._breakText = Ui.Sentence("", 30)).Grow(),
                Ui.Column(8, Align.Stretch,
                    page._bannerButton = Ui.Button(Ui.Label("Banner", 40), ButtonColor.Gold), page._bannerText = Ui.Sentence("", 30)).Grow())),
        Exhibit.Card("RewardedOfferButton", "One for the start screen, one for a battle. Each goes with its ad.",
            Ui.Row(16, RewardedOfferButton.Template(isStart: true).Grow(), RewardedOfferButton.Template(isStart: false).Grow())),
        Exhibit.Card("RewardedOfferPopup", "Another offer each time",
            page._popupButton = Ui.Button(Ui.Label("Popup", 40)))).Also(new BannerAdjuster()));

    public void Construct(PelicoNest nest, Advertisement advertisement) => (_nest, _advertisement) = (nest, advertisement);

    protected override void OnCreated()
    {
        _rewardedButton.Clicked += () => _advertisement.ShowRewarded("ShowRoom", "show_room", (isEarned, message) =>
            Toast.Show(isEarned ? "Earned." : message));
        _breakButton.Clicked += () => ShowBreak().Forget();
        _bannerButton.Clicked += SwitchBanner;
        _popupButton.Clicked += () => Scene.Popup<RewardedOfferPopup>().Show();
    }

    protected override void OnUpdate()
    {
        _rewardedText.Text = Describe(_nest.RewardedAds);
        _breakText.Text = Describe(_nest.InterstitialAds);
        _bannerText.Text = _nest.BannerAds.IsAdAvailable ? "Ready" : "None";
    }

    protected override void OnDisabled() => _nest.BannerAds.Hide();

    private static string Describe(FullScreenAds ads) => ads.IsAdAvailable() ? "Ready" : "Not ready";

    private void SwitchBanner()
    {
        if (_nest.BannerAds.Space.Height == 0)
            _nest.BannerAds.Show();
        else
            _nest.BannerAds.Hide();
    }

    // The rules of the game for these ads don't hold here.
    private async Task ShowBreak() => Toast.Show($"{await _nest.InterstitialAds.ShowAd("show_room")}");
}
