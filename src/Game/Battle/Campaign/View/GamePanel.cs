using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The display of a battle: the wave, the player's currencies, and the pause button.</summary>
public sealed class GamePanel : IPanel, ISceneService, ICoinCounter
{
    private LocalizedRichText _wave;
    private SceneObject _waveRibbon;
    private SceneObject _bossSign;
    private CurrencyLabel _coins;
    private SceneObject _gems;
    private SceneObject _skipIts;
    private CoinParticleController _coinFlight;
    private BossApproachWarningView _bossApproach;

    private ChapterManager _chapterManager;
    private WonCoins _wonCoins;
    private FirstLevels _firstLevels;

    public static SceneObject Template() => Ui.Panel<GamePanel>(panel =>
    [
        BossWarningView.Template(),
        SettingsButton.Template("icons/pause").At(left: 32, top: 30),
        panel._waveRibbon = Ui.Ribbon(panel._wave = Ui.Label(wave_with_number, 52), width: 460, scale: 0.76f).At(top: 20)
            .With(panel._bossSign = Ui.Image("icons/boss").Size(96).At(left: -30, top: -8).Hidden())
            .Also(new SeeThrough()),
        ExpBarElement.Template().At(top: 143).Also(new SeeThrough()),
        Ui.Column(14, Align.Stretch,
            panel._coins = Ui.CurrencyLabel(CurrencyType.Coin, hasShop: false),
            panel._gems = Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false),
            panel._skipIts = Ui.CurrencyLabel(CurrencyType.SkipIts, hasShop: false).Also(new NeedMoreSkipItButton()))
            .Width(206).At(top: 30, right: 28).Also(new SeeThrough()),
        FloatingTextButton.Template().CentreAt(784, 1798),
        GameSpeedButton.Template().CentreAt(968, 1810),
        panel._coinFlight = Ui.CoinFlight(Ui.IconOf(CurrencyType.Coin), panel._coins.Attractor),
        panel._bossApproach = BossApproachWarningView.Template(),
    ]);

    public void Construct(ChapterManager chapterManager, WonCoins wonCoins, FirstLevels firstLevels)
    {
        _chapterManager = chapterManager;
        _wonCoins = wonCoins;
        _firstLevels = firstLevels;
    }

    public CoinParticleController GetCoinParticleController() => _coinFlight;

    /// <param name="index">From 0.</param>
    /// <param name="boss">Null in an ordinary wave.</param>
    public void ShowWave(int index, int total, EnemySettings boss)
    {
        _wave.SetValues(index + 1, total).SetText();
        _bossSign.Active = boss != null;
        _waveRibbon.Transform.KillTweens(complete: true);
        _waveRibbon.Transform.PunchScale(0.15f, 0.4f);
        if (boss != null)
            _bossApproach.Show(boss);
    }

    /// <summary>Lets coins fly from the middle of the battle to their counter, and adds them there.</summary>
    public void PayCoins(int amount)
    {
        if (amount > 0)
            _wonCoins.Pay(amount, _coinFlight, Screen.Centre, ResourceInfo.Source(ResourceFrom.Progression, "WaveStart"));
    }

    protected override void BeforeOpen() =>
        _gems.Active = _skipIts.Active = _chapterManager.EndlessLevelIndex >= _firstLevels.BattleGems;
}
