using Pelico.Sdk.Ads;
using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A stand-in for an ad, which says so: a hero of the game praises itself, a different one each time.</summary>
public abstract class DummyAd : IPopup
{
    private static readonly string[] Worlds =
        ["meadow", "orchard", "snow", "kitchen", "forest", "japan", "supermarket", "insect", "graveyard", "alien"];

    private SoldierRepository _heroes;
    private readonly PointerArea _touch = new();
    private SceneObject _picture;
    private Animator _star;
    private BarFill _bar;
    private Label _restText;
    private float _rest; // seconds
    private Label _testText; // only testers see it
    private TaskCompletionSource<AdOutcome> _closed;
    private Action _onClicked;

    protected AdOutcome Outcome { get; set; }

    /// <summary>Seconds until it counts as seen.</summary>
    protected abstract float Duration { get; }

    public void Construct(SoldierRepository heroes) => _heroes = heroes;

    /// <summary>Shows one in front of everything, in any scene, and reports how it ended.</summary>
    /// <param name="onClicked">The player wants to know more about the hero.</param>
    public static Task<AdOutcome> Watch<T>(AdInfo info, Action onClicked) where T : DummyAd, IOnDemand
    {
        var ad = GameLoop.Current.Persistent.Popup<T>();
        ad._closed = new();
        ad._onClicked = onClicked;
        ad._testText?.Text = $"{info.AdUnitId}: {info.PlacementName}";
        ad.Show();
        return ad._closed.Task;
    }

    protected static SceneObject Template<T>(Func<T, SceneObject> foot) where T : DummyAd, new()
    {
        var card = Ui.Popup<T>(ad =>
        [
            (ad._picture = Ui.Area().Height(620)).Also(ad._touch),
            Ui.Sentence(ad_info, 34),
            ad._bar = Ui.Bar("gold", 46, ad._restText = Ui.Label("", 34)),
            foot(ad),
            GameLoop.Current.Shared<DeveloperSwitch>().IsOn ? ad.TestRow() : null,
        ]);
        card.Get<Canvas>().Order = CanvasOrder.Ads;
        return card;
    }

    internal static BaseButton TestButton(string word, Action act)
    {
        var button = Ui.Button(Ui.Label(word, 34), ButtonColor.Blue);
        button.Clicked += act;
        return button;
    }

    /// <summary>It was watched to the end.</summary>
    protected abstract void OnSeen();

    protected override void OnInit() => _touch.Clicked += () =>
    {
        _star.Trigger("attack");
        _onClicked?.Invoke();
    };

    protected override void OnBeforeShow()
    {
        Outcome = AdOutcome.Hidden;
        _rest = Duration;
        Advertise();
        ShowRest();
    }

    protected override void OnShow() => _star.Trigger("attack");

    protected override void OnUpdate()
    {
        if (_rest <= 0)
            return;

        _rest = MathF.Max(0, _rest - Loop.Time.UnscaledDelta);
        ShowRest();
        if (_rest <= 0)
            OnSeen();
    }

    protected override void OnHide() => _closed?.TrySetResult(Outcome);

    private SceneObject TestRow() => Ui.Column(12, Align.Stretch,
        _testText = Ui.Sentence(""),
        Ui.Row(12, TestButton("Fail to show", Fail).Grow(), TestButton("Skip", Skip).Grow()));

    private void Fail()
    {
        Outcome = AdOutcome.Failed;
        Hide();
    }

    private void Skip() => _rest = Math.Min(_rest, float.Epsilon); // the next frame brings the end

    private void Advertise()
    {
        var star = Loop.Random.Pick(_heroes.Infos);
        var friend = Loop.Random.Pick([.. _heroes.Infos.Where(hero => hero.type != star.type)]);
        _picture.DestroyChildren();
        _picture.With(
            Ui.Landscape(Loop.Random.Pick(Worlds),
                Ui.Figure(friend.type.Figure(), 250).CentreAt(274, 644).Also(new Animator { IsUnscaled = true }),
                Ui.Figure(star.type.Figure(), 330).CentreAt(564, 684).Also(_star = new Animator { IsUnscaled = true }))
                .At(left: -34, right: -34, top: -94, bottom: 0),
            Ui.Label(star.title, 78).At(left: 40, right: 40, top: -50),
            Ui.Label(star.description, TextStyle.Label with { Size = 42, Fill = Color.Parse("#FFE27A"), Wrap = true })
                .At(left: 40, right: 40, top: 50));
    }

    private void ShowRest()
    {
        _bar.SetFill(1 - _rest / Duration, animate: false);
        _restText.Text = RichTextExtension.GetRemainingTimeString(MathF.Ceiling(_rest));
    }
}

/// <summary>An ad with a reward for watching it to the end.</summary>
public sealed class DummyRewardedAd : DummyAd, IOnDemand
{
    private const float PopScale = 0.08f;
    private const float PopSeconds = 0.35f;

    private BaseButton _claimButton;

    protected override float Duration => 5;

    public static SceneObject Template() => Template<DummyRewardedAd>(ad => ad._claimButton = Ui.Button(claim, icon: "icons/gift"));

    protected override void OnInit()
    {
        base.OnInit();
        _claimButton.Clicked += Hide;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        Allow(false);
    }

    protected override void OnSeen()
    {
        Outcome = AdOutcome.Rewarded; // however the player closes it now
        Allow(true);
        _claimButton.Transform.PunchScale(PopScale, PopSeconds).Unscaled();
    }

    private void Allow(bool isSeen)
    {
        _claimButton.Interactable = isSeen;
        _claimButton.IsGrey = !isSeen;
    }
}

/// <summary>An ad between two levels, which can soon be closed.</summary>
public sealed class DummyInterstitialAd : DummyAd, IOnDemand
{
    protected override float Duration => 3;

    public static SceneObject Template() => Template<DummyInterstitialAd>(_ => null);

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        CloseButton.Object.Active = CloseButton.Interactable = false;
    }

    protected override void OnSeen() => CloseButton.Object.Active = CloseButton.Interactable = true;
}
