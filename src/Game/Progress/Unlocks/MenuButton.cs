using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// A feature's button in the menu. It knows the feature's own service and looks at it a few times a second, so it needs no signals:
/// <code>
/// public sealed class MissionsMenuButton() : MenuButton("icons/missions", missions)
/// {
///     protected override int NewsCount => _daily.ClaimableMissionsCount;
///
///     protected override void Open() => Scene.Popup&lt;MissionsPopup&gt;().Show();
/// }
/// </code>
/// </summary>
public abstract class MenuButton : Component
{
    private const float SecondsBetweenLooks = 0.25f;
    private const float GrowSeconds = 0.25f;

    private static readonly Color NameColor = Color.White;
    private static readonly Color TimeColor = Color.Parse("#FFE9A3");

    private readonly GameFeature _feature;
    private readonly LocalizationKey _name;
    private readonly Label _word = Ui.Label("", 32);
    private readonly Badge _badge = Ui.Badge();
    private readonly UIBounceScaleAnimation _bounce = new() { Enabled = false };
    private readonly UIGlareLoop _glare = new() { LoopDelay = 1.5f, Enabled = false };
    private FeatureUnlockManager _features;
    private float _secondsToLook;

    /// <param name="feature">Opens the button at its level. Its picture flies to the button then.</param>
    protected MenuButton(string icon, LocalizationKey name, GameFeature feature = GameFeature.None)
    {
        (_name, _feature) = (name, feature);
        Button = Ui.SideButton(icon, _word).With(_badge.At(top: -16, right: -16));
        if (feature != GameFeature.None)
            Button.Also(new FeatureUnlockTarget(feature));
        Ui.Area(Button.Also(_bounce).Also(_glare).Hidden()).Size(129, 138).Also(this);
    }

    /// <summary>A small button without a name.</summary>
    protected MenuButton(string icon)
    {
        Button = Ui.CreamButton(Ui.Image(icon)).Also(_glare);
        Ui.Area(Button.Hidden()).Size(99, 106).Also(this);
    }

    /// <summary>It has appeared or disappeared.</summary>
    public event Action ShownChanged;

    public bool IsShown { get; private set; }

    /// <summary>For further signs on it.</summary>
    protected BaseButton Button { get; }

    /// <summary>Whether there is anything to open at all.</summary>
    protected virtual bool IsOffered => true;

    /// <summary>The level of the player that it waits for: 0 if it is open, the largest number if nobody knows yet.</summary>
    protected virtual int UnlockLevel =>
        _feature == GameFeature.None || _features.IsUnlocked(_feature) ? 0 : _features.GetUnlockLevel(_feature);

    /// <summary>Whether the player sees it before it opens, and it calls for attention from then on. Otherwise it takes no room until then.</summary>
    protected virtual bool ShowsLock => false;

    /// <summary>Whether it has opened since the player was there last.</summary>
    protected virtual bool IsNew => _feature != GameFeature.None && _features.IsRecentlyUnlocked(_feature);

    /// <summary>How many things wait there for the player.</summary>
    protected virtual int NewsCount => 0;

    /// <summary>The same where nobody counts them.</summary>
    protected virtual bool HasNews => false;

    /// <summary>What is offered only for a time shows it in place of its name.</summary>
    protected virtual float SecondsLeft => 0;

    /// <summary>What buttons and goods answer that wait for a level of the player.</summary>
    /// <param name="unlockLevel">As in <see cref="UnlockLevel"/>.</param>
    public static string DescribeLock(int unlockLevel) => unlockLevel < int.MaxValue
        ? LocalizationService.Get(reach_level_to_unlock_parameter, unlockLevel)
        : LocalizationService.Get(coming_soon);

    public void ConstructFeatures(FeatureUnlockManager features) => _features = features;

    protected abstract void Open();

    protected override void OnCreated() => Button.Clicked += OnClicked;

    protected override void OnEnabled() => Refresh();

    protected override void OnUpdate()
    {
        _secondsToLook -= Loop.Time.UnscaledDelta;
        if (_secondsToLook <= 0)
            Refresh();
    }

    /// <summary>Writes the name below the picture, or what stands in its place.</summary>
    protected virtual void ShowWord(int unlockLevel)
    {
        var secondsLeft = SecondsLeft;
        _word.Text = unlockLevel is > 0 and < int.MaxValue ? LocalizationService.Get(unlocks_at_level_short, unlockLevel)
            : secondsLeft > 0 ? RichTextExtension.GetRemainingTimeString(secondsLeft)
            : LocalizationService.Get(_name);
        _word.Style = _word.Style with { Fill = secondsLeft > 0 ? TimeColor : NameColor };
    }

    private void Refresh()
    {
        _secondsToLook = SecondsBetweenLooks;
        var unlockLevel = UnlockLevel;
        var isOpen = unlockLevel == 0;
        var isShown = IsOffered && (isOpen || ShowsLock);
        if (isShown)
        {
            ShowWord(unlockLevel);
            ShowNews(isOpen);
            _bounce.Enabled = isOpen && ShowsLock;
            if (Button.IsGrey == isOpen)
                Button.IsGrey = !isOpen;
        }

        if (isShown == IsShown)
            return;

        IsShown = isShown;
        if (isShown)
            Button.Object.Active = true;
        Button.Transform.ScaleTo(isShown ? 1 : 0, GrowSeconds).Ease(isShown ? Ease.OutBack : Ease.InBack).Unscaled()
            .Then(() => Button.Object.Active = IsShown);
        ShownChanged?.Invoke();
    }

    private void ShowNews(bool isOpen)
    {
        if (isOpen && NewsCount is > 0 and var count)
            _badge.Count = count;
        else
            _badge.IsOn = isOpen && HasNews;
        if (_glare.Enabled != (isOpen && IsNew))
            _glare.Enabled = !_glare.Enabled;
    }

    private void OnClicked()
    {
        if (UnlockLevel is > 0 and var unlockLevel)
        {
            Toast.Show(DescribeLock(unlockLevel));
            return;
        }

        if (_feature != GameFeature.None)
            _features.ClearRecentlyUnlocked(_feature);
        Open();
        Refresh();
    }
}
