using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Counts the seeds and the time to the next one. What comes or goes floats away first, then the counter follows.</summary>
public sealed class SeedView : Component
{
    private const float FeedbackScale = 1.12f;
    private const float SecondsToCounter = 0.45f;

    private static readonly Color Gained = Color.Parse("#BFFFB3");
    private static readonly Color Spent = Color.Parse("#FFD1B8");

    private readonly Label _valueText = Ui.Label("", 42);
    private readonly Label _timeText = Ui.Label("");
    private readonly FadeText _changeText = Ui.FadeText(new FadeText { Style = TextStyle.Label with { Size = 50 }, Rise = -50 });
    private readonly BaseButton _shopButton = Ui.PlusButton();
    private BarFill _progress;
    private SeedManager _seeds;
    private GardenTutorialService _tutorial;
    private int _shownSeconds = -1;
    private int _shownSeeds;

    public static SeedView Template()
    {
        var view = new SeedView();
        var bar = Ui.Area(
            view._progress = Ui.Bar("green", 62, view._valueText).At(left: 30, right: 0),
            Ui.Image("icons/garden/seedling").Size(92).CentreAt(34, 22),
            view._shopButton.CentreAt(376, 31)).Size(400, 62).At(top: 0).Also(new Spotlight(GardenSupply.Seeds));
        return Ui.Area(bar, Ui.Pill("icons/clock", view._timeText, 46).At(top: 74), view._changeText.At(top: 124)).Size(400, 130).Add(view);
    }

    public void Construct(SeedManager seeds, GardenTutorialService tutorial) => (_seeds, _tutorial) = (seeds, tutorial);

    protected override void OnCreated()
    {
        _shopButton.ClickSound = AudioType.TouchFieldGarden;
        _shopButton.Clicked += OpenShop;
        _seeds.Changed += OnChanged;
    }

    protected override void OnStarted() => ShowSeeds();

    protected override void OnDestroyed() => _seeds.Changed -= OnChanged;

    protected override void OnUpdate()
    {
        var seconds = (int)Math.Ceiling(_seeds.GetRemainingTimeForNextSeed().TotalSeconds);
        if (_shownSeconds == seconds)
            return;

        _shownSeconds = seconds;
        _timeText.Text = seconds == 0 ? LocalizationService.Get(full_text, CaseStyle.UpperCase) : GrowthTimer.Format(seconds);
    }

    private void ShowSeeds()
    {
        _shownSeeds = _seeds.CurrentSeed;
        _valueText.Text = $"{_shownSeeds}/{_seeds.TotalCapacity}";
        _progress.SetFill((float)_shownSeeds / _seeds.TotalCapacity);
    }

    private void OnChanged(SeedStateChangeType change)
    {
        _changeText.Play($"{_seeds.CurrentSeed - _shownSeeds:+0;-0}");
        this.KillTweens();
        _valueText.Transform.LocalScale = Vector2.One;
        this.Sequence()
            .Wait(SecondsToCounter)
            .Append(() => _valueText.Style = _valueText.Style with { Fill = change == SeedStateChangeType.Spent ? Spent : Gained })
            .Append(ShowSeeds)
            .Append(_valueText.Transform.ScaleTo(FeedbackScale, 0.12f).Ease(Ease.OutBack))
            .Wait(0.08f)
            .Append(_valueText.Transform.ScaleTo(1, 0.18f))
            .Then(() => _valueText.Style = _valueText.Style with { Fill = Color.White });
    }

    private void OpenShop()
    {
        if (!_tutorial.IsGardenTutorialActive)
            Scene.Popup<NeedMoreSeedlingPopup>().Show();
    }
}

/// <summary>What the counters of the garden count.</summary>
public enum GardenSupply
{
    Seeds,
}
