using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Celebrates a new level of the player: the bar runs full, the number rises, and the rewards come out.</summary>
public sealed class AccountLevelUpPopup : IPopup, IOnDemand
{
    private const float FillSeconds = 0.5f;
    private const float UnrollSeconds = 0.3f;
    private const float RewardSeconds = 0.2f;

    private readonly List<(RewardCell Cell, PendingReward Promise)> _rewardViews = [];
    private readonly Label _textLevel = Ui.Label("", Ui.Golden(150));
    private readonly Label _textGoal = Ui.Label("", 38);
    private SceneObject _sign;
    private Image _rays;
    private BarFill _bar;
    private SceneObject _ribbon;
    private Particles _burst;
    private Particles _stars;
    private Row _rewards;
    private Group _buttonGroup;
    private BaseButton _buttonContinue;
    private AccountLevelManager _accountLevelManager;
    private RewardManager _rewardManager;
    private float _ratioBefore;
    private Sequence _celebration;
    private bool _isClaimed;

    protected internal override IReadOnlyList<Enum> Spotlights =>
        [.. _rewardViews.Select(view => (Enum)RewardData.FromText(view.Promise.reward).currency.currency.type)];

    protected override Action WayBack => OnContinue;

    public static SceneObject Template() => Ui.Overlay<AccountLevelUpPopup>(popup =>
    [
        Ui.Area(
            (popup._rays = Ui.Rays(2300, Color.Parse("#58AEEB80"))).CentreAt(540, 800),
            (popup._stars = Ui.Effect("rising-stars")).CentreAt(540, 960),
            (popup._sign = Ui.Image("icons/rarity/hex-rare").Size(400).With(popup._textLevel)).CentreAt(540, 800),
            (popup._burst = Ui.Effect("upgrade")).CentreAt(540, 800),
            (popup._bar = Ui.Bar("blue", 64, popup._textGoal)).Width(520).CentreAt(540, 1070),
            popup._ribbon = Ui.Ribbon(
                Ui.Row(0, Ui.Label(level_up, 100).SetOptions(CaseStyle.UpperCase).Also(new TextBreathPunchColorLoop())), "blue", 920, 1.4f)
                .CentreAt(540, 400),
            Ui.Label(account_level_title, 60).CentreAt(540, 558),
            (popup._rewards = Ui.Row(60)).CentreAt(540, 1290),
            (popup._buttonGroup = Ui.Group((popup._buttonContinue = Ui.Button(continue_)).Fill())).Size(490, 148).CentreAt(540, 1780))
            .Also(new Veil { Color = Color.Parse("#33202CE0") }),
    ]);

    public void Construct(AccountLevelManager accountLevelManager, RewardManager rewardManager) =>
        (_accountLevelManager, _rewardManager) = (accountLevelManager, rewardManager);

    /// <param name="ratioBefore">How full the level before was when the player saw it last.</param>
    internal void Show(float ratioBefore, IReadOnlyList<PendingReward> rewards)
    {
        _ratioBefore = ratioBefore;
        _rewardViews.Clear();
        _rewards.Object.DestroyChildren();
        foreach (var promise in rewards)
        {
            var cell = Ui.RewardCell(200);
            _rewards.With(cell);
            _rewardManager.Show(cell, RewardData.FromText(promise.reward));
            _rewardViews.Add((cell, promise));
        }

        Show();
    }

    protected override void OnInit() => _buttonContinue.Clicked += OnContinue;

    protected override void OnBeforeShow()
    {
        _isClaimed = false;
        _textLevel.Text = $"{_accountLevelManager.CurrentLevel - 1}";
        _textGoal.Text = "";
        _bar.SetFill(_ratioBefore, animate: false);
        _rays.Object.Active = _ribbon.Active = false;
        (_buttonGroup.Alpha, _buttonGroup.Interactable, _buttonGroup.BlocksPointer) = (0, false, false);
        foreach (var (cell, _) in _rewardViews)
            cell.Transform.LocalScale = Vector2.Zero;
    }

    protected override void OnShow()
    {
        _celebration = this.Sequence().Append(_bar.GrowTo(1)).Append(Rise).Wait(UnrollSeconds);
        foreach (var (cell, _) in _rewardViews)
        {
            _celebration
                .Append(() => cell.Transform.LocalScale = new(2))
                .Append(cell.Transform.ScaleTo(1, RewardSeconds).Ease(Ease.InSine));
        }

        _celebration.Append(_buttonGroup.FadeTo(1, 0.5f)).HurriesWithPress(from: FillSeconds).Unscaled().Then(LetLeave);
    }

    protected override void OnHide()
    {
        _celebration?.Kill();
        _buttonGroup.KillTweens();
        _stars.Clear();
        _rewardManager.Grant(_rewardViews.Select(view => view.Promise)); // what can't fly
    }

    private void Rise()
    {
        AudioManager.Instance.PlaySound(AudioType.LevelUpOpen);
        _textLevel.Text = $"{_accountLevelManager.CurrentLevel}";
        _sign.Transform.PunchScale(0.4f, 0.5f, vibrato: 3).Unscaled();
        _burst.Play();
        _stars.Play();
        _rays.Object.Active = _ribbon.Active = true;
        _ribbon.Transform.LocalScale = new(0.1f, 1);
        _ribbon.Transform.ScaleTo(1, UnrollSeconds).Ease(Ease.OutBack).Unscaled();
        _bar.SetFill(_accountLevelManager.CurrentRatio, animate: false);
        _textGoal.Text = $"{_accountLevelManager.CurrentExperience}/{_accountLevelManager.CurrentGoal}";
    }

    private void LetLeave()
    {
        _buttonGroup.Interactable = _buttonGroup.BlocksPointer = true;
        _buttonGroup.Transform.DOBreath().Unscaled();
    }

    private void OnContinue()
    {
        if (_isClaimed || !_buttonGroup.Interactable)
            return;

        _isClaimed = true;
        Leave().Forget();
    }

    private async Task Leave()
    {
        await this.FlyToCounters(_rewardManager, _rewardViews);
        Hide();
    }
}
