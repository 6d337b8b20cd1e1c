namespace TobHelper;

/// <summary>The player's level, and a bar that shows how far the next one is.</summary>
public sealed class AccountLevelStatusBar : Component
{
    private readonly Label _textGoal = Ui.Label("", 30);
    private Label _textLevel;
    private SceneObject _sign;
    private BarFill _fill;
    private AccountLevelManager _accountLevelManager;
    private SignalBus _signalBus;

    /// <param name="barHeight">With 50 and more, there is room for the numbers.</param>
    public static SceneObject Template(float width, float barHeight) => Ui.View<AccountLevelStatusBar>(bar =>
    {
        var signSize = barHeight * 1.75f;
        bar._textGoal.Object.Active = barHeight >= 50;
        return Ui.Area(
            (bar._fill = Ui.Bar("blue", barHeight, bar._textGoal)).At(left: signSize / 2, right: 0),
            bar._sign = Ui.Image("icons/rarity/hex-rare").Size(signSize).At(left: 0)
                .With((bar._textLevel = Ui.Label("", TextStyle.Label with { Size = signSize * 0.46f, SmallestSize = 12 }))
                    .Width(signSize * 0.7f))).Size(width, signSize);
    });

    public void Construct(AccountLevelManager accountLevelManager, SignalBus signalBus) =>
        (_accountLevelManager, _signalBus) = (accountLevelManager, signalBus);

    protected override void OnEnabled()
    {
        ShowLevel();
        _fill.SetFill(_accountLevelManager.CurrentRatio, animate: false);
        _signalBus.Subscribe<AccountExperienceSignal>(OnExperienceAdded);
        _signalBus.Subscribe<AccountLevelUpSignal>(OnLevelUp);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<AccountExperienceSignal>(OnExperienceAdded);
        _signalBus.Unsubscribe<AccountLevelUpSignal>(OnLevelUp);
    }

    private void ShowLevel()
    {
        _textLevel.Text = $"{_accountLevelManager.CurrentLevel}";
        _textGoal.Text = $"{_accountLevelManager.CurrentExperience}/{_accountLevelManager.CurrentGoal}";
    }

    private void OnExperienceAdded(AccountExperienceSignal signal)
    {
        ShowLevel();
        _fill.GrowTo(_accountLevelManager.CurrentRatio);
        _sign.Transform.PunchScale(0.2f, 0.4f, vibrato: 1).Unscaled();
    }

    // The popup that follows shows how it has filled.
    private void OnLevelUp(AccountLevelUpSignal signal)
    {
        ShowLevel();
        _fill.SetFill(_accountLevelManager.CurrentRatio, animate: false);
    }
}
