using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>
/// Start here. Opens the popups about the player's account: what he asks for in the settings, and in the menu what he has to decide.
/// </summary>
public sealed class AccountDialogs(SignalBus signalBus, CloudSaveManager cloudSaveManager, IStorage storage, GameLoop loop)
    : IInitializable, ITickable
{
    private bool _isMenuNew;

    public void Initialize()
    {
        signalBus.Subscribe<ShowSaveProgressPopupSignal>(_ => loop.Scene.Popup<SaveProgressPopup>().Show());
        signalBus.Subscribe<ShowAccountDeleteInfoPopupSignal>(_ => OfferDeletion());
        signalBus.Subscribe<MainMenuPanelOpenedSignal>(_ => _isMenuNew = true);
        signalBus.Subscribe<GameStateSignal>(OnGameState);
        signalBus.Subscribe<StageEndedSignal>(_ => cloudSaveManager.OnStageEnded());
    }

    /// <summary>Asks once each time the player comes to the menu, when nothing else is open.</summary>
    public void Tick()
    {
        if (!_isMenuNew || PopupManager.Instance.HasOpenPopups)
            return;

        if (cloudSaveManager.Rival != null)
            loop.Scene.Popup<FarmChoicePopup>().Show();
        else if (cloudSaveManager.HasAccount && storage.Data.account.IsDeletionPending)
            loop.Scene.Popup<AccountDeleteBackPopup>().Show();
        else
            return; // the account may still answer

        _isMenuNew = false;
    }

    private void OnGameState(GameStateSignal signal)
    {
        _isMenuNew &= signal.state == GameState.StandBy;
        cloudSaveManager.OnGameState(signal.state);
    }

    private void OfferDeletion()
    {
        if (cloudSaveManager.HasAccount)
            loop.Scene.Popup<AccountDeleteInfoPopup>().Show();
        else
            Toast.Show(LocalizationService.Get(no_account_found));
    }
}
