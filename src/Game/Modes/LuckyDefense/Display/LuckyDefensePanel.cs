using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>The display of a battle: the wave above the field, and what the player can do below it.</summary>
public sealed class LuckyDefensePanel : IPanel, ISceneService
{
    private const float FootHeight = 354; // the rest of the tray lies below the screen

    public override bool IsDefaultOpen => true;

    private SceneObject _pause;
    private GameManager _gameManager;
    private SignalBus _signalBus;

    public SceneObject Summon { get; private set; }
    public BaseButton Roulette { get; private set; }
    public BaseButton Upgrades { get; private set; }

    public static SceneObject Template() => Ui.Panel<LuckyDefensePanel>(panel =>
    [
        Ui.Area().Also(new InputController()),
        panel._pause = SettingsButton.Template("icons/pause").At(left: 24, top: 26),
        WaveView.Template(),
        NextWaveTimer.Template().At(top: 16, right: 8),
        Ui.Image("ui/tray").At(left: 0, bottom: FootHeight - 460).Solid().With(
            MoneyCounter.Template(CurrencyType.DefenseCoin, 264).CentreAt(166, 60),
            MoneyCounter.Template(CurrencyType.DefenseDiamond, 220).CentreAt(440, 60),
            PopulationView.Template(280).CentreAt(722, 60),
            (panel.Roulette = Face("icons/roulette", roulette)).CentreAt(130, 226),
            (panel.Summon = SummonButton.Template()).CentreAt(540, 226),
            (panel.Upgrades = Face("icons/upgrade", upgrades)).CentreAt(950, 226)),
        GameSpeedButton.Template().CentreAt(950, 1618),
        WaveBanner.Template(),
        FailWarningFrame.Template(),
    ]);

    public void Construct(GameManager gameManager, LevelManager level, SignalBus signalBus)
    {
        (_gameManager, _signalBus) = (gameManager, signalBus);
        level.LevelEnded += _ => Retire();
    }

    protected override void OnStarted()
    {
        _gameManager.ChangeState(GameState.Playing);
        _signalBus.Fire(new WaveStateSignal(WaveState.Playing)); // a single fight: the waves of this mode leave no break
        AudioManager.Instance.PlayMusic(AudioType.GameplayMusic);
    }

    protected override void OnInit()
    {
        Roulette.Clicked += () => Scene.Popup<RoulettePopup>().Show();
        Upgrades.Clicked += () => Scene.Popup<UpgradePopup>().Show();
    }

    // There is nothing to buy or to leave any more, and the result must not come up below a window.
    private void Retire()
    {
        _pause.Active = Object.Get<Group>().Interactable = false;
        _signalBus.Fire(new WaveStateSignal(WaveState.Constructing)); // the fight is over, and with it its pace
        PopupManager.Instance.CloseAllPopups();
    }

    private static BaseButton Face(string icon, LocalizationKey word) => Ui.Button(
        Ui.Area(Ui.Image(icon).Size(110).CentreAt(84, 62), Ui.Label(word, 36).Size(160, 44).CentreAt(84, 138)), ButtonColor.Blue).Size(200, 184);
}
