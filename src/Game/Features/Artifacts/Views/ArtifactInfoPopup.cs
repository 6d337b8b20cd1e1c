using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Everything about an artifact. Here it is upgraded.</summary>
public sealed class ArtifactInfoPopup : IPopup, IOnDemand
{
    // The parts of the picture bump one after the other.
    private const float SecondsToFirstPunch = 0.5f;
    private const float PunchStagger = 0.08f;

    private Label _name;
    private ArtifactsItemView _card;
    private RarityTag _rarity;
    private Label _description;
    private Label _comment;
    private PriceButton _upgradeButton;
    private Particles _burst;
    private ArtifactDefinition _definition;
    private ArtifactManager _manager;
    private CurrencyManager _currencyManager;
    private SignalBus _signalBus;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Tool];

    public static SceneObject Template() => Ui.Popup<ArtifactInfoPopup>(popup =>
    {
        popup._card = Ui.ArtifactCard();
        popup._card.Title.Object.Active = false;
        return
        [
            Ui.Title(popup._name = Ui.Label("", 60)),
            Ui.Area(
                Ui.Rays(660, Color.Parse("#DDEB9A")),
                Ui.Scaled(1.55f, popup._card).At(top: 20)).Height(440),
            Ui.Column(18, Align.Stretch,
                popup._description = Ui.Sentence("", 36),
                popup._comment = Ui.Sentence("", 32)).On("ui/panel-inset", new(30, 50, 30, 40))
                .With((popup._rarity = Ui.RarityTag()).Width(260).At(top: -28).Free()),
            (popup._upgradeButton = Ui.PriceButton(new PriceButton { IsPriceRising = true }, upgrade)).Width(490).Unstretched(),
            (popup._burst = Ui.Effect("artifact-upgrade")).Free(),
        ];
    });

    public void Construct(ArtifactManager manager, CurrencyManager currencyManager, SignalBus signalBus) =>
        (_manager, _currencyManager, _signalBus) = (manager, currencyManager, signalBus);

    public void Show(ArtifactDefinition definition, Action onHide = null)
    {
        _definition = definition;
        Show(onHide);
        _manager.MarkSeen(definition.id);
    }

    /// <summary>What it gives now and, in brackets, what the next level adds.</summary>
    internal static string FormatDescription(ArtifactDefinition definition, int level, bool hasNextLevel)
    {
        var sign = LocalizationService.Get(definition.descriptionKey).Contains("-{0}") ? '-' : '+';
        var gain = hasNextLevel ? $"<upgrade>({sign}{Format(definition.perLevelValue)})</upgrade>" : "";
        return LocalizationService.Get(definition.descriptionKey, Format(definition.GetValue(level)), gain).TrimEnd();

        // The sentence says whether it is more or less.
        string Format(float percent) => Percent.Write(MathF.Abs(LocalizedStat.GetGain(definition.targetStat, percent)), "0.##");
    }

    protected override void OnInit() => _upgradeButton.Clicked += Upgrade;

    protected override void OnBeforeShow()
    {
        _name.Text = LocalizationService.Get(_definition.titleKey);
        _rarity.Rarity = _definition.rarity;
        _comment.Text = LocalizationService.Get(_definition.funnyCommentKey);
        _comment.Alpha = 0.6f;
        _card.Bind(_definition);
        ShowDescription();
    }

    protected override void OnEnabled() => _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => ShowPrice();

    private void ShowDescription()
    {
        _description.Text = FormatDescription(
            _definition, _manager.GetSave(_definition.id)?.level ?? 1, hasNextLevel: _manager.GetUpgrade(_definition) != null);
        ShowPrice();
    }

    private void ShowPrice()
    {
        var cost = _manager.GetUpgradeCost(_definition);
        _upgradeButton.Object.Active = _manager.GetSave(_definition.id) != null && _manager.GetUpgrade(_definition) != null;
        _upgradeButton.SetPrice(cost.type, cost.amount, _currencyManager.Has(cost));
        _upgradeButton.IsGrey = !_manager.HasEnoughDuplicates(_definition);
    }

    private void Upgrade()
    {
        if (!_manager.HasEnoughDuplicates(_definition))
        {
            Toast.Show(LocalizationService.Get(collect_more_dublicates));
            Punch(_card.Progress, 0.1f);
        }
        else if (_manager.UpgradeArtifact(_definition))
        {
            ShowPrice(); // at once, as the next click pays it
            Celebrate();
        }
    }

    private void Celebrate()
    {
        AudioManager.Instance.PlaySound(AudioType.CharacterUpgrade);
        _burst.Play();
        this.KillTweens(complete: true);
        this.Sequence()
            .Wait(SecondsToFirstPunch)
            .Append(() => Punch(_card.Icon, 0.25f))
            .Wait(PunchStagger)
            .Append(() =>
            {
                _card.Bind(_definition);
                Punch(_card.LevelText, 0.4f);
            })
            .Wait(PunchStagger)
            .Append(() => Punch(_card.Progress, 0.15f))
            .Wait(PunchStagger)
            .Append(() =>
            {
                ShowDescription();
                Punch(_description, 0.06f);
            })
            .Unscaled().WhileActive();
    }

    private static void Punch(SceneObject part, float strength)
    {
        part.Transform.KillTweens(complete: true);
        part.Transform.LocalScale = Vector2.One;
        part.Transform.PunchScale(strength, 0.45f).Unscaled();
    }
}
