using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Celebrates that the player has come into the next league, and gives him what waited for that.</summary>
public sealed class PopupPvPPromoteRewards : IPopup, IOnDemand
{
    private const int MostInOneRow = 3;
    private const float SecondsToSeeCount = 1;

    private PvPArena _arena;
    private Particles _confetti;
    private Image _board;
    private Grid _contents;
    private BaseButton _claimButton;
    private List<PendingReward> _rewards;

    private RewardManager _rewardManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Gem];

    protected override Action WayBack => _claimButton.Click;

    public static SceneObject Template() => Ui.Overlay<PopupPvPPromoteRewards>(popup =>
    [
        (popup._arena = PvPArena.Template(
            ground: 1123, scale: 1.12f, ribbon: 764, new(285, 1095, 320), new(800, 1095, 320), new(96, 1030, 270), new(988, 1030, 270))).Solid(),
        (popup._confetti = Ui.Effect("confetti")).CentreAt(540, 300),
        Ui.Ribbon(Ui.Label(promoted_title, 96), width: 882, scale: 1.25f).At(top: 112),
        (popup._board = Ui.Image("ui/popup")).With(popup._contents = Ui.Grid(MostInOneRow, 56)),
        (popup._claimButton = Ui.Button(Ui.Label(claim, 60))).Size(648, 140).At(top: 1742),
    ]);

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    /// <param name="league">The one that he has reached.</param>
    /// <returns>Ends when he has taken and seen everything.</returns>
    public async Task Celebrate(PvPLeagueData league, List<PendingReward> rewards)
    {
        _rewards = rewards;
        _arena.Show(league);
        Show();
        await Loop.Waits.While(() => Shown, this);
        await _rewardManager.Grant(rewards);
    }

    protected override void OnInit() => _claimButton.Clicked += () => Claim().Forget();

    protected override void OnBeforeShow()
    {
        var isSmall = _rewards.Count > MostInOneRow;
        _board.Size(930, isSmall ? 470 : 406).At(top: isSmall ? 1242 : 1278);
        _contents.Columns = isSmall ? (_rewards.Count + 1) / 2 : MostInOneRow;
        _contents.Spacing = new(isSmall ? 18 : 56);
        _contents.Object.DestroyChildren();
        _rewardManager.Show(_contents, _rewards.ConvertAll(promise => RewardData.FromText(promise.reward)), isSmall ? 160 : 213);
        _contents.Object.Active = _claimButton.Object.Active = false;
        _claimButton.Transform.KillTweens();
        _claimButton.Interactable = true;

        // Prepared at once: the gate would be seen standing before it drops in.
        _arena.Enter().Delay(FadeDurationShow).Then(() =>
        {
            _confetti.Play();
            Pop(_contents.Object);
            Pop(_claimButton.Object, delay: 0.4f).Then(() => _claimButton.Transform.DOBreath(0.05f, 1).Unscaled());
        });
    }

    protected override void OnShow()
    {
        AudioManager.Instance.StopMusic(AudioType.PvPTabMusic);
        AudioManager.Instance.PlaySound(AudioType.PvPLeaguePromote);
    }

    protected override void OnHide()
    {
        AudioManager.Instance.StopSound(AudioType.PvPLeaguePromote);
        if (!AudioManager.Instance.IsMusicPlaying(AudioType.Music)) // the player may have left the league for the shop
            AudioManager.Instance.PlayMusic(AudioType.PvPTabMusic);
    }

    private static ValueTween Pop(SceneObject thing, float delay = 0)
    {
        thing.Active = true;
        thing.Transform.LocalScale = Vector2.Zero;
        return thing.Transform.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Delay(delay).Unscaled();
    }

    private async Task Claim()
    {
        _claimButton.Interactable = false;
        await this.FlyToCounters(_rewardManager, _contents.Object.FindAll<RewardCell>().Zip(_rewards));
        await this.UnscaledSeconds(SecondsToSeeCount);
        Hide();
    }
}
