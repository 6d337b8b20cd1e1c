using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The page from which the next battle begins.</summary>
public sealed class MainMenuContentView : TabContentUI
{
    private GameManager _gameManager;
    private AudioManager _audioManager;
    private BaseButton _startGameButton;

    public override TabContentType TabContentType => TabContentType.MainMenu;

    public static SceneObject Template() => Ui.View<MainMenuContentView>(page => Ui.Area(
        Ui.Image("board/chapter-meadow-back").Fill(),
        Ui.Image("board/chapter-meadow-front").Fill(),
        Ui.Image("ui/logo").CentreAt(540, 420),
        Ui.Figure("broccoli", 300).CentreAt(260, 1150),
        Ui.Figure("carrot", 360).CentreAt(540, 1230),
        Ui.Figure("tomato", 290).CentreAt(820, 1150),
        page._startGameButton = Ui.Button(Ui.Label(play, 84), ButtonColor.Gold).Size(550, 180).CentreAt(540, 1590)));

    public void Construct(GameManager gameManager, AudioManager audioManager) =>
        (_gameManager, _audioManager) = (gameManager, audioManager);

    protected override void OnInit()
    {
        _startGameButton.ClickSound = AudioType.MainMenuFightButtonClick;
        _startGameButton.Clicked += () => _gameManager.StartLevel(GameMode.Default);
    }

    // Shown from the start of the scene, when nobody calls Show.
    protected override void OnEnabled()
    {
        _audioManager.StopMusic(AudioType.PvPTabMusic);
        if (!_audioManager.IsMusicPlaying(AudioType.Music))
            _audioManager.PlayMusic(AudioType.Music);
    }
}
