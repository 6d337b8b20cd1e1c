using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Digs for artifacts from the page of the collection.</summary>
public sealed class ArtifactPullPopup : IPopup, IOnDemand
{
    private const float FlightSeconds = 1;
    private const float Overshoot = 1.15f;

    private SceneObject _gift; // keeps the pointer away from the panel
    private Action _takeKey;
    private CurrencyManager _currencyManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.ArtifactKey];

    // For lessons that point at them.
    internal ArtifactPullView PullView { get; private set; }
    internal BaseButton Key { get; private set; }

    public static SceneObject Template() => Ui.Popup<ArtifactPullPopup>(popup =>
    {
        popup._gift = Ui.Area(
            Ui.Area(Ui.Image("icons/artifact-key").Size(300)).Also(popup.Key = new BaseButton()).Size(300).At(top: 420))
            .Fill().Free().Solid().Hidden();
        return [Ui.Title(artifact_section_title), popup.PullView = ArtifactPullView.Template(), popup._gift];
    });

    public void Construct(CurrencyManager currencyManager) => _currencyManager = currencyManager;

    /// <summary>Offers the player a key. It is theirs as soon as it has reached its counter.</summary>
    public void GiveKey(ResourceInfo source, Action onTaken)
    {
        ShowGift(true);
        _takeKey = () =>
        {
            ShowGift(false);
            _currencyManager.Add(CurrencyType.ArtifactKey, 1, source);
            onTaken();
        };
    }

    protected override void OnInit() => Key.Clicked += FlyToCounter;

    // Whoever was torn away from the gift is offered another one.
    protected override void OnBeforeShow() => ShowGift(false);

    private void ShowGift(bool isShown) => (_gift.Active, CloseButton.Interactable) = (isShown, !isShown);

    private void FlyToCounter()
    {
        Key.Interactable = false;
        this.Sequence()
            .Append(Key.Transform.MoveTo(CurrencyLabel.Find(Scene, CurrencyType.ArtifactKey).Icon.Transform.Point, FlightSeconds)
                .Ease(Ease.InBack, Overshoot))
            .Join(Key.Transform.ScaleTo(0.2f, FlightSeconds).Ease(Ease.InQuad))
            .Unscaled().Then(_takeKey);
    }
}
