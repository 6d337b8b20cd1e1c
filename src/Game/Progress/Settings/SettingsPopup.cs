using Pelico.Sdk.Accounts;
using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Sound, language, account, and the way out of a battle. The game waits while it is open.</summary>
public sealed partial class SettingsPopup : IPopup
{
    private SettingsManager _manager;
    private GameManager _gameManager;
    private SignalBus _signalBus;
    private ChapterManager _chapterManager;
    private IStorage _storage;
    private IPublisherAccount _account;
    private WayOut _wayOut;
    private bool _isBattleDecided;

    protected override bool PausesGame => true;

    // Nobody leaves the very first battle, since the menu has nothing to offer yet, nor one whose end is about to be shown.
    private bool CanLeave => !_wayOut.LosesStage
        || _gameManager.State == GameState.Playing && !_isBattleDecided && _chapterManager.EndlessLevelIndex > 1;

    public void Construct(
        SettingsManager manager, GameManager gameManager, SignalBus signalBus, ChapterManager chapterManager,
        IStorage storage, IPublisherAccount account = null)
    {
        _manager = manager;
        _gameManager = gameManager;
        _signalBus = signalBus;
        _chapterManager = chapterManager;
        _storage = storage;
        _account = account;
        _signalBus.Subscribe<StageEndedSignal>(_ => _isBattleDecided = true);
    }

    protected override void OnInit()
    {
        _buttonLanguage.Clicked += () => Scene.Popup<LocalizationLanguagesView>().Show(ShowLanguage);
        _buttonSaveProgress.Clicked += SaveProgress;
        _buttonPrivacyPolicy.Clicked += _manager.OpenPrivacyPolicy;
        _buttonMainMenu.Clicked += AskToLeave;
        _buttonCopyPlayerId.Clicked += CopyPlayerId;
        _buttonDeleteAccount.Clicked += () => _signalBus.Fire(new ShowAccountDeleteInfoPopupSignal());

        Connect(_toggleSFX, _manager.IsSFXEnabled, _manager.SetSFX);
        Connect(_toggleMusic, _manager.IsMusicEnabled, _manager.SetMusic);
        Connect(_toggleHaptic, _manager.IsHapticEnabled, _manager.SetHaptic);
    }

    protected override void OnBeforeShow()
    {
        ShowLanguage();
        _buttonMainMenu.Object.Active = !_wayOut.LosesStage || _gameManager.State != GameState.StandBy; // which is the menu
        _buttonMainMenu.Interactable = CanLeave;
        _buttonMainMenu.IsGrey = !CanLeave;
        _buttonCopyPlayerId.Object.Active = _account?.State.PlayerId != null;
    }

    private static void Connect(ToggleButton toggle, bool isOn, Action<bool> set)
    {
        toggle.Set(isOn);
        toggle.IsOn.OnChanged += set;
    }

    private void ShowLanguage()
    {
        var language = LocalizationService.Instance.Languages.First();
        (_flag.Picture, _language.Text) = (language.Flag, language.Name);
    }

    // Whoever writes to the makers of the game can say who he is.
    private void CopyPlayerId()
    {
        Clipboard.Copy(_account.State.PlayerId);
        Toast.Show(LocalizationService.Get(player_id_copied));
    }

    private void SaveProgress()
    {
        _storage.SaveNow();
        _signalBus.Fire(new ShowSaveProgressPopupSignal());
    }

    private void AskToLeave() => _signalBus.Fire(new ShowWarningPopupSignal(Leave, null,
        LocalizationService.Get(return_to_main_menu), LocalizationService.Get(_wayOut.Warning)));

    private void Leave()
    {
        AudioManager.Instance.StopAll();
        if (_wayOut.LosesStage)
        {
            _signalBus.Fire(new StageEndedSignal(false, -1, "Quit"));
            _gameManager.ClearSavedGame();
        }

        _storage.SaveNow();
        Hide();
        _gameManager.LoadScene(_wayOut.Scene);
    }
}
