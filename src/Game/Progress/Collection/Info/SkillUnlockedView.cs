namespace Sproutmere;

/// <summary>Shows for a moment that a hero has learnt its skill.</summary>
public sealed class SkillUnlockedView : Component
{
    private const float FadeInDuration = 0.25f;
    private const float ShowDuration = 1.2f;
    private const float FadeOutDuration = 0.5f;
    private const float ArrowInterval = 0.2f;

    private static readonly Color SkillColor = Color.Parse("#FFDF55");
    private static readonly float[] ArrowAlphas = [0.8f, 0.5f, 0.3f, 0.1f];

    private readonly Image[] _arrowsLeft = CreateArrows();
    private readonly Image[] _arrowsRight = CreateArrows();
    private readonly Label _title = Ui.Label("", 46);
    private Group _canvasGroup;
    private SceneObject _hero;
    private SoldierManager _soldierManager;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.View<SkillUnlockedView>(view =>
    {
        view._canvasGroup = Ui.Group(
            Ui.Patch(Color.Parse("#4A2B40F0"), corner: 30).Fill(4),
            Ui.Rays(560).At(bottom: 10),
            Ui.Row(0, [.. view._arrowsLeft, view._hero = Ui.Area().Size(250, 10), .. view._arrowsRight.Reverse().Select(arrow => arrow.Turn(180))])
                .At(bottom: 210),
            view._title.At(bottom: 50));
        (view._canvasGroup.Alpha, view._canvasGroup.BlocksPointer) = (0, false);
        return view._canvasGroup;
    });

    public void Construct(SoldierManager soldierManager, SignalBus signalBus) =>
        (_soldierManager, _signalBus) = (soldierManager, signalBus);

    protected override void OnEnabled() => _signalBus.Subscribe<MasteryUnlockedSignal>(OnMasteryUnlocked);

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<MasteryUnlockedSignal>(OnMasteryUnlocked);
        _canvasGroup.Alpha = 0;
    }

    private static Image[] CreateArrows() => [.. ArrowAlphas.Select(_ => Ui.Image("icons/arrow-track-gold").Size(66))];

    private void OnMasteryUnlocked(MasteryUnlockedSignal signal)
    {
        if (signal.Reward.type != MasteryRewardType.UnlockNewSkill)
            return;

        var skill = LocalizationService.Get(_soldierManager.GetInfo(signal.CharacterType).skillNameKey);
        _title.Text = TextEffectColorRepository.ProcessEffectText(
            LocalizationService.Get(signal.Reward.DescriptionKey, skill), "colorful", SkillColor);
        _hero.DestroyChildren();
        _hero.With(Ui.Figure(_soldierManager.GetVariantInfo(signal.CharacterType).path, 260).At(bottom: -90));
        this.KillTweens();
        this.Sequence()
            .Append(_canvasGroup.FadeTo(1, FadeInDuration).Ease(Ease.InSine))
            .Wait(ShowDuration)
            .Append(_canvasGroup.FadeTo(0, FadeOutDuration).Ease(Ease.OutSine))
            .Unscaled().WhileActive();
    }

    // The brightest arrow moves towards the hero.
    protected override void OnUpdate()
    {
        var step = (int)(Loop.Time.UnscaledSeconds / ArrowInterval);
        for (var i = 0; i < ArrowAlphas.Length; i++)
            _arrowsLeft[i].Alpha = _arrowsRight[i].Alpha = ArrowAlphas[(step + ArrowAlphas.Length - i) % ArrowAlphas.Length];
    }
}
