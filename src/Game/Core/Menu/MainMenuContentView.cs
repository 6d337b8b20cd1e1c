using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The page from which the next battle begins.</summary>
public sealed class MainMenuContentView : TabContentUI
{
    private GameManager _gameManager;
    private AudioManager _audioManager;
    private ChapterManager _chapterManager;
    private DeckManager _deckManager;
    private SoldierManager _soldierManager;
    private SprinklerManager _sprinklerManager;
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

    public void Construct(
        GameManager gameManager, AudioManager audioManager, ChapterManager chapterManager, DeckManager deckManager,
        SoldierManager soldierManager, SprinklerManager sprinklerManager)
    {
        _gameManager = gameManager;
        _audioManager = audioManager;
        _chapterManager = chapterManager;
        _deckManager = deckManager;
        _soldierManager = soldierManager;
        _sprinklerManager = sprinklerManager;
    }

    protected override void OnInit()
    {
        _startGameButton.ClickSound = AudioType.MainMenuFightButtonClick;
        _startGameButton.Clicked += () => _gameManager.StartLevel(GameMode.Default);
        if (_chapterManager.EndlessLevelIndex == 1)
            GiveFirstCards();
    }

    // Shown from the start of the scene, when nobody calls Show.
    protected override void OnEnabled()
    {
        _audioManager.StopMusic(AudioType.PvPTabMusic);
        if (!_audioManager.IsMusicPlaying(AudioType.Music))
            _audioManager.PlayMusic(AudioType.Music);
    }

    // Nobody goes into the first battle with empty hands.
    private void GiveFirstCards()
    {
        _soldierManager.ForceUnlock(SoldierType.Tomato);
        _sprinklerManager.ForceUnlock(SprinklerType.Basic);
        _deckManager.SetSlot(_soldierManager.GetInfo(SoldierType.Tomato).card, 0);
        _deckManager.SetSlot(_sprinklerManager.GetInfo(SprinklerType.Basic).card, 0);
    }
}
