using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>Shows one reward of the round on a card. If the ball has multiplied it, the player sees by how much.</summary>
public sealed class PinballRewardPopup : IPopup, IOnDemand
{
    private readonly LocalizedRichText _claimText = Ui.Label(claim, 60);
    private readonly Label _titleText = Ui.Label("", 64);
    private readonly Label _amountText = Ui.Label("", 88);
    private readonly Label _multiplierText = Ui.Label("", 64);
    private Image _rays;
    private Image _iconImage;
    private Image _badge;
    private Image _card;
    private Image _glow;
    private Particles _settleParticle;
    private Particles _impactParticle;
    private BaseButton _claimButton;
    private PointerArea _tapArea;
    private PinballAudioManager _audio;
    private RewardManager _rewardManager;
    private int _amount;
    private int _multiplier;
    private float _pace;
    private bool _isHurried;
    private bool _isRevealed;

    protected override Action WayBack => ClaimOrHurry;

    public static SceneObject Template() => Ui.Overlay<PinballRewardPopup>(popup =>
    [
        Ui.Area().Also(popup._tapArea = new Veil()),
        (popup._rays = Ui.Rays(1700, Color.Parse("#FFD24AB0"))).CentreAt(540, 800),
        Ui.Ribbon(popup._titleText, width: 760).CentreAt(540, 316),
        popup._settleParticle = Ui.Effect("card-landing").CentreAt(540, 800),
        (popup._card = Ui.Image("icons/rarity/square-legendary")).Size(444, 458).CentreAt(540, 800).With(
            (popup._iconImage = Ui.Image("icons/gift")).Size(290).CentreAt(222, 210),
            popup._amountText.At(right: 26, bottom: 28),
            (popup._glow = Ui.Image("pinball/hit-light")).Size(340).CentreAt(370, 400),
            popup._impactParticle = Ui.Effect("hit-critical").CentreAt(370, 400)),
        (popup._badge = Ui.Image("pinball/badge-multiplier")).CentreAt(300, 1200).With(popup._multiplierText.Turn(8)),
        (popup._claimButton = Ui.Button(popup._claimText)).Size(480, 132).CentreAt(540, 1550),
    ]);

    public void Construct(PinballAudioManager audio, RewardManager rewardManager) => (_audio, _rewardManager) = (audio, rewardManager);

    /// <param name="isQuick">The player has just seen one.</param>
    /// <returns>Ends when the player has taken it.</returns>
    public async Task ShowReward(RewardData reward, int multiplier, bool isQuick = false)
    {
        _pace = isQuick ? 0.6f : 1;
        (_amount, _multiplier) = (reward.GetAmount(), multiplier);
        _titleText.Text = _rewardManager.GetTitle(reward);
        _iconImage.Picture = _rewardManager.GetLargeIcon(reward);
        _card.Picture = _card.Picture.Of(_rewardManager.GetRewardRarity(reward) is not Rarity.Undefined and var rarity ? rarity : Rarity.Legendary);
        _amountText.Text = multiplier > 1 ? $"x{Math.Max(1, _amount / multiplier)}" : _amount > 1 ? $"x{_amount}" : "";
        Show();
        await Loop.Waits.While(() => Shown, this);
    }

    protected override void OnInit()
    {
        _card.CornerScale = 2.6f;
        _claimButton.Clicked += Hide;
        _tapArea.Clicked += ClaimOrHurry;
    }

    protected override void OnBeforeShow()
    {
        (_isHurried, _isRevealed) = (false, false);
        _tapArea.Interactable = false; // who still presses the launch button shall see it first
        _claimButton.Interactable = _multiplier < 2;
        _claimButton.IsGrey = _multiplier > 1;
        _badge.Object.Active = false;
        _glow.Alpha = 0;
        Reveal().Forget();
    }

    protected override void OnShow() => _tapArea.Interactable = true;

    protected override void OnHide() => this.KillTweens();

    /// <summary>The first tap jumps to what the player gets.</summary>
    private void ClaimOrHurry()
    {
        if (_isRevealed)
            _claimButton.Click();
        else
            _isHurried = true;
    }

    private async Task Finish(Tween motion)
    {
        await Loop.Waits.While(() => motion.IsRunning && !_isHurried, this);
        if (motion.IsRunning)
            motion.Complete();
    }

    private async Task Reveal()
    {
        var duration = 0.6f * _pace;
        var (card, rays) = (_card.Transform, _rays.Transform);
        card.KillTweens();
        rays.KillTweens();
        (card.LocalScale, card.Tilt, rays.LocalScale) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        _audio.Play(AudioType.PinballCardShow, HapticType.Light);
        var spin = card.TiltTo(new(0, 1080), duration).Ease(Ease.OutBack).Unscaled();
        await Finish(this.Sequence().Unscaled()
            .Append(card.ScaleTo(1.3f, 0.7f * duration).Ease(Ease.OutCubic)).Wait(0.15f * _pace)
            .Append(card.ScaleTo(1, 0.3f * duration).Ease(Ease.InQuad)));
        if (!Shown)
            return; // the player has taken it before it lay still

        spin.Kill();
        card.Tilt = Vector2.Zero;
        _audio.Play(AudioType.PinballCardOpen, HapticType.Heavy);
        _settleParticle.Play();
        rays.ScaleTo(1, 0.4f * duration).Ease(Ease.OutBack).Unscaled();
        if (_multiplier > 1)
        {
            await Finish(this.Sequence().Unscaled().Wait(0.4f * _pace));
            await Multiply();
        }

        _isRevealed = true;
        (_claimButton.Interactable, _claimButton.IsGrey) = (true, false);
    }

    /// <summary>A badge with the factor flies in an arc onto the amount, which jumps to the product.</summary>
    private async Task Multiply()
    {
        var badge = _badge.Transform;
        var start = new Vector2(300, Screen.Height - 1200);
        var target = _amountText.Object.ScreenPoint;
        var bend = (start + target) / 2 + new Vector2(160, -60);
        _multiplierText.Text = $"X{_multiplier}";
        (badge.Point, badge.LocalScale) = (start, Vector2.Zero);
        _badge.Object.Active = true;
        await Finish(this.Sequence().Unscaled()
            .Append(badge.ScaleTo(1.4f, 0.13f).Ease(Ease.OutBack))
            .Append(badge.ScaleTo(1, 0.07f).Ease(Ease.InQuad)).Wait(0.18f * _pace)
            .Append(this.Animate(0, 1, 0.45f * _pace, share =>
                badge.Point = Vector2.Lerp(Vector2.Lerp(start, bend, share), Vector2.Lerp(bend, target, share), share)).Ease(Ease.InQuad)));

        _badge.Object.Active = false;
        _audio.Play(AudioType.PinballBumperHit, HapticType.Heavy);
        _impactParticle.Play();
        _amountText.Text = $"x{_amount}";
        _amountText.Transform.PunchScale(0.35f, 0.3f, 6, 0.5f).Unscaled();
        _glow.Alpha = 0.85f;
        _glow.FadeTo(0, 0.25f).Unscaled();
    }
}
