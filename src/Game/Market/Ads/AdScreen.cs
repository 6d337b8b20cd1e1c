using Pelico.Sdk.Ads;

namespace Sproutmere;

/// <summary>Shows what stands in for ads, in front of everything.</summary>
public sealed class AdScreen(GameLoop loop) : IAdScreen
{
    private const float BannerHeight = 150;

    private SceneObject _curtain; // nothing can be pressed while the game waits for an ad
    private SceneObject _banner;

    public bool IsOpen
    {
        get => _curtain != null;
        set
        {
            _curtain?.Destroy();
            _curtain = value ? Ui.Canvas(CanvasOrder.Ads, Ui.Area().Fill().Also(new Curtain())).Object : null;
            if (value)
                loop.Persistent.Add(_curtain);
        }
    }

    public bool IsTaken { get; private set; }
    public Box Banner { get; private set; }

    public async Task<AdOutcome> Show(AdType type, AdInfo ad, Action onClicked)
    {
        if (!IsOpen || IsTaken)
            return AdOutcome.Failed;

        IsTaken = true;
        try
        {
            return await (type == AdType.RewardedVideo
                ? DummyAd.Watch<DummyRewardedAd>(ad, onClicked)
                : DummyAd.Watch<DummyInterstitialAd>(ad, onClicked));
        }
        finally
        {
            IsTaken = false;
        }
    }

    public void ShowBanner(BannerStyle style, Action onClicked)
    {
        HideBanner();
        var touch = new PointerArea();
        touch.Clicked += onClicked;
        var strip = Ui.Patch(style.BackgroundColor)
            .With(Ui.Row(24, Ui.Image("icons/ad").Size(84), Ui.Label(LocalizationKey.ad_title, 44)).Fill()).Also(touch);
        Banner = new(0, style.Position == BannerPosition.Top ? Screen.Height - BannerHeight : 0, Screen.Width, BannerHeight);
        strip.Size(Banner.Width, Banner.Height).CentreAt(Banner.Centre.X, Screen.Height - Banner.Centre.Y);
        _banner = Ui.Canvas(CanvasOrder.Ads, strip).Object;
        loop.Persistent.Add(_banner);
    }

    public void HideBanner()
    {
        _banner?.Destroy();
        _banner = null;
        Banner = default;
    }

    public Task<bool> AskForLoad(string adUnitId, string adName, float seconds) => AdLoadPrompt.Run(adUnitId, adName, seconds);

    private sealed class Curtain : PointerArea
    {
        protected override void OnEnabled() => Loop.Back.Enter(this, null);
    }
}
