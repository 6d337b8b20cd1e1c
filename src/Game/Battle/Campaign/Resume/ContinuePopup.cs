using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Asks in the menu whether the player wants to continue the last battle.</summary>
public sealed class ContinuePopup : IPopup
{
    private Image _back;
    private Image _front;
    private SceneObject _boss;
    private Label _chapterName;
    private Label _level;
    private Label _wave;
    private BaseButton _giveUpButton;
    private BaseButton _continueButton;

    private GameManager _gameManager;
    private IStorage _storage;
    private ChapterManager _chapterManager;
    private DeckManager _deckManager;
    private SoldierManager _soldierManager;

    private LevelProgressStorage Saved => _storage.Data.levelProgress;

    // The player has closed the game when he was asked whether he wants to rebuild the last farm.
    private bool HasFallen => Saved.PlayerHealths.Count > 0 && Saved.PlayerHealths.TrueForAll(health => health <= 0);

    public static SceneObject Template() => Ui.Popup<ContinuePopup>(popup =>
    [
        Ui.Title(chapter_continue_title),
        Ui.Area(Ui.Patch(TextStyle.InkColor, 34).Fill(), Ui.Area(
            popup._back = Ui.Image("board/chapter-meadow-back").At(top: -556),
            popup._boss = Ui.Area().Size(0).CentreAt(395, 330),
            popup._front = Ui.Image("board/chapter-meadow-front").At(top: -556)).Fill(9).Also(new Clip { Corner = 26 })).Height(418),
        Ui.Column(0,
            popup._chapterName = Ui.Label("", 60),
            popup._level = Ui.Sentence("", 40)),
        Ui.Row(0, popup._wave = Ui.Pill("icons/wave", Ui.Label(""), 70)),
        Ui.Row(32,
            popup._giveUpButton = Ui.CostlyButton(Ui.Label(give_up, 48), ButtonColor.Blue).Also(new TimeToSee { IsTheEnd = true }).Grow(),
            popup._continueButton = Ui.Button(continue_).Grow()),
    ], closable: false);

    public void Construct(
        SignalBus signalBus, GameManager gameManager, IStorage storage, ChapterManager chapterManager, DeckManager deckManager,
        SoldierManager soldierManager)
    {
        signalBus.Subscribe<MainMenuPanelOpenedSignal>(_ => CheckSaveGameState());
        _gameManager = gameManager;
        _storage = storage;
        _chapterManager = chapterManager;
        _deckManager = deckManager;
        _soldierManager = soldierManager;
    }

    /// <summary>Shows the popup if there is a battle to come back to. The first level starts and continues by itself.</summary>
    public void CheckSaveGameState()
    {
        if (Saved.HasActiveGame && _chapterManager.EndlessLevelIndex > 1)
            Show();
    }

    protected override void OnInit()
    {
        _continueButton.ClickSound = AudioType.ContinueButtonClick;
        _continueButton.Clicked += Continue;
        _giveUpButton.ClickSound = AudioType.NoButtonClick;
        _giveUpButton.Clicked += GiveUp;
    }

    protected override void OnBeforeShow()
    {
        var chapter = _chapterManager.GetCurrentChapterData();
        _back.Picture = Art.Get($"board/chapter-{chapter.World}-back");
        _front.Picture = Art.Get($"board/chapter-{chapter.World}-front");
        _chapterName.Text = LocalizationService.Get(chapter.TitleKey, CaseStyle.UpperCase);
        _level.Text = LocalizationService.Get(place_with_number, _chapterManager.EndlessLevelIndex);
        var (wave, waves) = (Saved.CurrentWaveIndex + 1, _chapterManager.GetCurrentLevelData().stageSettings.waves.Count);
        _wave.Text = HasFallen
            ? LocalizationService.Get(wave_with_number, wave, waves, CaseStyle.TitleCase)
            : LocalizationService.Get(wave_starts_over, $"{wave}/{waves}");
        _boss.DestroyChildren();
        _boss.With(Ui.Figure(chapter.Boss?.path ?? FindHero(), 320));
    }

    // For a chapter without a boss.
    private string FindHero() => _soldierManager.GetVariantInfo(_deckManager.GetAllPlaceables(DeckType.Soldier)[0].soldierType).path;

    private void Continue()
    {
        Hide();
        _gameManager.StartLevel(GameMode.Default);
    }

    private void GiveUp()
    {
        if (HasFallen)
        {
            Saved.ReviveCount = int.MaxValue; // the battle ends where it was lost, and pays what a lost one does
            (Saved.levelsDue, Saved.expInFlight) = (0, 0); // no perk is of use any more
            Continue();
            return;
        }

        Hide();
        _gameManager.ClearSavedGame();
    }
}
