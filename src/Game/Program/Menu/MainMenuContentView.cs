using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>
/// The page from which the next battle of the campaign begins. A new player never sees it: the first level begins by itself.
/// </summary>
public sealed partial class MainMenuContentView : TabContentUI
{
    private const float SecondsToFirstLevel = 0.05f;

    private GameManager _gameManager;
    private ChapterManager _chapterManager;
    private IStorage _storage;
    private DeckManager _deckManager;
    private MainEnergyManager _mainEnergyManager;
    private ChestManager _packs;
    private Analytics _analytics;

    public override TabContentType TabContentType => TabContentType.MainMenu;

    protected override string ScreenName => "main_tab_play";

    private bool IsNewPlayer => _chapterManager.EndlessLevelIndex <= 1;

    public void Construct(
        GameManager gameManager, ChapterManager chapterManager, IStorage storage,
        DeckManager deckManager, MainEnergyManager mainEnergyManager, ChestManager packs, Analytics analytics)
    {
        _gameManager = gameManager;
        _chapterManager = chapterManager;
        _storage = storage;
        _deckManager = deckManager;
        _mainEnergyManager = mainEnergyManager;
        _packs = packs;
        _analytics = analytics;
    }

    public override void Show()
    {
        if (IsNewPlayer)
            Hide(); // he begins in the first level
        else
            base.Show();
    }

    protected override void OnInit()
    {
        _startGameButton.ClickSound = AudioType.MainMenuFightButtonClick;
        _startGameButton.SetPrice(Art.Get("icons/energy"), $"{_mainEnergyManager.EnergyToPlay}");
        _startGameButton.Clicked += OnStartClicked;

        _analytics.GameLoaded();
        if (IsNewPlayer)
        {
            _deckManager.GiveFirstCards();
            StartFirstLevel().Forget();
        }
    }

    protected override void OnShow()
    {
        ShowTitle();
        var world = _chapterManager.GetCurrentChapterData().World;
        _ground.Picture = Art.Get($"board/map-{world}-front");
        SkyboxChanger.Change(WorldSky.Of(world));
        AudioManager.Instance.StopMusic(AudioType.PvPTabMusic);
        AudioManager.Instance.PlayMusic(AudioType.Music);
    }

    private void ShowTitle()
    {
        var level = LocalizationService.Get(place_with_number, _chapterManager.EndlessLevelIndex);
        _title.Text = $"{level} - {LocalizationService.Get(_chapterManager.GetCurrentChapterData().TitleKey)}";
    }

    private void OnStartClicked()
    {
        if (_packs.ShowUnopened())
            return; // he was quicker than they were, and may need their cards

        if (!_mainEnergyManager.ConsumeEnergy(GameMode.Default))
        {
            Scene.Popup<MainEnergyPopup>().Show();
            return;
        }

        _startGameButton.Interactable = false; // a second press would pay again
        _gameManager.StartLevel(GameMode.Default);
    }

    private async Task StartFirstLevel()
    {
        LoadingView.Show(isTransparent: false);
        await Loop.Waits.UnscaledSeconds(SecondsToFirstLevel, this);
        _storage.Data.firstLaunch = false;
        _gameManager.StartLevel(GameMode.Default);
    }
}
