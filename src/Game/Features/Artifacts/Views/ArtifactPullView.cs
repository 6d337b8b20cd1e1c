using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The dig for artifacts: what may lie in the ground, when something rare is certain, and what a dig costs.</summary>
public sealed class ArtifactPullView : Component
{
    private const float SecondsToSee = 1;
    private const int Shapes = 3;

    /// <summary>Makes a picture a dark shape with a golden rim: something that is still in the ground.</summary>
    internal static readonly Look Shadow = new() { Flash = TextStyle.InkColor, Outline = Color.Parse("#FFC94D") };

    private static readonly ResourceInfo Source = ResourceInfo.Source(ResourceFrom.Shop, "ArtifactPull");

    private readonly Image[] _shapes = [.. Enumerable.Range(0, Shapes).Select(_ => Ui.Image("icons/artifact"))];
    private readonly Label[] _amounts = [Ui.Label("", 54), Ui.Label("", 54)];

    private BarFill _pityFill;
    private Label _pityText;
    private SceneObject _pityRoot;
    private Image _pityFrame;
    private Label _totalPullAmountText;
    private SceneObject _question;
    private SceneObject _buttonRow;
    private SceneObject _allFoundText;
    private RewardedAdButton _freeButton;
    private PriceButton _waitButton;
    private PayButton[] _buttons;
    private float _secondsSeen;
    private ArtifactManager _manager;
    private ArtifactsRepository _repository;
    private RewardManager _rewardManager;
    private SignalBus _signalBus;

    /// <summary>What takes keys.</summary>
    internal IReadOnlyList<PayButton> BatchButtons => _buttons;

    /// <summary>For lessons that point at it.</summary>
    internal BaseButton SmallBatchButton => _buttons[0];

    public static ArtifactPullView Template() => Ui.View<ArtifactPullView>(view =>
    {
        view._buttons = [Ui.PayButton(view._amounts[0], ButtonColor.Blue), Ui.PayButton(view._amounts[1], ButtonColor.Gold)];
        return Ui.Column(26, Align.Stretch,
            Ui.Area(
                Ui.Image("board/chapter-meadow-back").At(top: -610),
                Ui.Image("ui/dig-ground").Size(1080, 1100).At(top: 200),
                Ui.Figure("mole", 200).Also(new Animator { IsUnscaled = true }).CentreAt(240, 246),
                view._shapes[0].Size(120).CentreAt(140, 374),
                view._shapes[1].Size(120).CentreAt(390, 386),
                view._shapes[2].Size(120).CentreAt(650, 370)).Height(470).Also(new Clip { Corner = 24 }),
            view._question = Ui.Sentence(artifact_section_description, 36),
            Ui.Column(14, Align.Stretch,
                view._pityRoot = Ui.Row(16,
                    (view._pityFill = Ui.Bar("gold", 58, view._pityText = Ui.Label("", 36))).Grow(),
                    (view._pityFrame = Ui.Image("icons/rarity/frame-legendary")).Size(120, 134).With(Ui.Image("icons/artifact").Size(76)),
                    Ui.InfoButton(artifact_section_title, artifact_section_info)).Height(96),
                view._totalPullAmountText = Ui.Words("", 34)).On("ui/panel-inset", new(30, 22, 26, 20)),
            view._buttonRow = Ui.Row(24, Align.Stretch,
                (view._freeButton = Ui.AdButton(claim, RewardedAdUnits.ARTIFACT_FREE_PULL)).Grow(),
                (view._waitButton = Ui.PriceButton(free)).Grow(),
                view._buttons[0].Grow(),
                view._buttons[1].Grow()).Height(144),
            view._allFoundText = Ui.Sentence(all_artifacts_collected, 40).Height(144));
    });

    public void Construct(ArtifactManager manager, ArtifactsRepository repository, RewardManager rewardManager, SignalBus signalBus) =>
        (_manager, _repository, _rewardManager, _signalBus) = (manager, repository, rewardManager, signalBus);

    protected override void OnCreated()
    {
        _freeButton.CostVisual.Refresh(isBlocked: false, blockedText: null, adTextOverride: $"x{_repository.FreePullBatchOption?.batchSize}");
        _freeButton.SetSource("ArtifactShop").SetOnResolved(hasSeenAd =>
        {
            if (hasSeenAd)
                ShowFinds(_manager.PullFree());
        });
        _waitButton.Clicked += () => Toast.Show(LocalizationService.Get(not_ready_yet));
    }

    protected override void OnEnabled()
    {
        ShowShapes();
        Refresh();
        _signalBus.Subscribe<ArtifactsChangedSignal>(OnArtifactsChanged);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<ArtifactsChangedSignal>(OnArtifactsChanged);

    protected override void OnUpdate()
    {
        ShowFreePull();

        // The player has seen the free dig once its button stood in the middle of the screen for a while.
        var isSeen = _freeButton.IsActive && _freeButton.IsInSight;
        _secondsSeen = isSeen ? _secondsSeen + Loop.Time.UnscaledDelta : 0;
        if (_secondsSeen >= SecondsToSee)
            _manager.MarkFreePullReminderSeen();
    }

    private void OnArtifactsChanged(ArtifactsChangedSignal signal) => Refresh();

    /// <summary>Shadows of what the player doesn't have yet, others each time.</summary>
    private void ShowShapes()
    {
        var missing = _repository.Artifacts.Where(artifact => _manager.GetSave(artifact.id) == null).ToList();
        missing.Shuffle();
        for (var i = 0; i < Shapes; i++)
        {
            _shapes[i].Picture = missing.ElementAtOrDefault(i)?.icon;
            _shapes[i].Look = Shadow;
        }
    }

    private void Refresh()
    {
        var rule = _repository.GuaranteeRules.MaxBy(rule => rule.everyPullCount);
        _buttonRow.Active = _question.Active = _manager.HasAnyPullable();
        _allFoundText.Active = !_buttonRow.Active;
        _pityRoot.Active = rule != null && _buttonRow.Active;
        if (rule != null)
        {
            var pulls = _manager.TotalPullCount % rule.everyPullCount;
            _pityFill.SetFill((float)pulls / rule.everyPullCount, animate: false);
            _pityText.Text = $"{pulls}/{rule.everyPullCount}";
            _pityFrame.Picture = _pityFrame.Picture.Of(rule.minimumRarity);
        }

        _totalPullAmountText.Text = LocalizationService.Get(artifacts_found, GameUtilities.ChangeMoneyFormat(_manager.TotalPullCount));
        for (var i = 0; i < _buttons.Length; i++)
        {
            _buttons[i].Object.Active = i < _repository.PaidPullBatchOptions.Count;
            if (i < _repository.PaidPullBatchOptions.Count)
                Offer(_buttons[i], _amounts[i], _repository.PaidPullBatchOptions[i]);
        }

        ShowFreePull();
    }

    private void ShowFreePull()
    {
        var isReady = _manager.IsFreePullReady();
        (_freeButton.Object.Active, _waitButton.Object.Active) = (isReady, !isReady && _repository.FreePullBatchOption != null);
        if (isReady)
            return;

        var wait = _manager.GetFreePullTimeRemaining();
        _waitButton.IsGrey = true;
        _waitButton.SetPrice(null, wait.TotalHours < 1 ? $"{wait:mm\\:ss}" : $"{(int)wait.TotalHours:00}:{wait:mm\\:ss}");
    }

    private void Offer(PayButton button, Label amount, ArtifactPullBatchOption option)
    {
        amount.Text = $"x{option.batchSize}";
        button.Offer(
            option.cost, ResourceInfo.Sink(ResourceSink.ArtifactPull, $"batch_{option.batchSize}"), () => ShowFinds(_manager.PullArtifacts(option)));
    }

    /// <summary>What was found belongs to the player already.</summary>
    private void ShowFinds(IReadOnlyList<ArtifactPullResult> finds)
    {
        if (finds.Count == 0)
            return;

        var rewards = finds.Select(find => new RewardData { type = RewardType.Artifact, artifact = new(find.artifact) }).ToList();
        Scene.Popup<ArtifactPullAnimationPopup>().Dig(() => _rewardManager.ClaimWithPopup(rewards, rewardsToClaim: [], Source));
    }
}
