using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>
/// Start here. Opens the popups about the player's account: what he asks for in the settings, and in the menu what he has to decide.
/// </summary>
public sealed class AccountDialogs(SignalBus signalBus, CloudSaveManager cloudSaveManager, IStorage storage, GameLoop loop)
    : IInitializable, ITickable
{
    private bool _isMenuNew;
    private bool _hasAsked; // since he came to the menu
    private Data _rival; // the last that was compared
    private bool _isInHand;

    public void Initialize()
    {
        signalBus.Subscribe<ShowSaveProgressPopupSignal>(_ => loop.Scene.Popup<SaveProgressPopup>().Show());
        signalBus.Subscribe<ShowAccountDeleteInfoPopupSignal>(_ => OfferDeletion());
        signalBus.Subscribe<ShowAccountDeleteSurePopupSignal>(_ => loop.Scene.Popup<AccountDeleteSurePopup>().Show());
        signalBus.Subscribe<ShowAccountDeleteBackPopupSignal>(_ => loop.Scene.Popup<AccountDeleteBackPopup>().Show());
        signalBus.Subscribe<ShowAccountChangedPopupSignal>(_ => loop.Scene.Popup<AccountChangedPopup>().Show());
        signalBus.Subscribe<MainMenuPanelOpenedSignal>(_ => (_isMenuNew, _hasAsked) = (true, false));
        signalBus.Subscribe<GameStateSignal>(signal => cloudSaveManager.OnGameState(signal.state));
        signalBus.Subscribe<StageEndedSignal>(_ => cloudSaveManager.OnStageEnded());
    }

    /// <summary>In the menu, when nothing else is open. The account may answer long after the player has come there.</summary>
    public void Tick()
    {
        if (_isInHand && !loop.Input.IsInHand)
            storage.SaveSoon(); // what he did last, or it would count as played when he is at another computer
        _isInHand = loop.Input.IsInHand;
        if (loop.Input.IsBack)
            cloudSaveManager.Look();
        if (cloudSaveManager.Rivalry.Rival != _rival)
            FollowRival();

        if (loop.Scene.Name != nameof(Scenes.MainMenu) || PopupManager.Instance.HasOpenPopups)
            return;

        if (!_hasAsked && (cloudSaveManager.Rivalry.Rival != null || cloudSaveManager.HasUnreadableCopy))
        {
            AskAboutCopy();
            return;
        }

        if (_isMenuNew && cloudSaveManager.HasAccount && storage.Data.account.IsDeletionPending)
            signalBus.Fire(new ShowAccountDeleteBackPopupSignal());
        _isMenuNew = false;
    }

    /// <summary>A game that was left open goes on with the newer farm at once, wherever it stands: there is nothing new in it.</summary>
    private void FollowRival()
    {
        _rival = cloudSaveManager.Rivalry.Rival;
        loop.HasToBeginAnew |= cloudSaveManager.Rivalry.Settle() is Heir.There or Heir.Nobody;
    }

    private void AskAboutCopy()
    {
        _hasAsked = true;
        if (cloudSaveManager.HasUnreadableCopy)
        {
            signalBus.Fire(new ShowWarningPopupSignal(
                cloudSaveManager.ReplaceUnreadableCopy, null, LocalizationService.Get(oops_text), LocalizationService.Get(account_copy_replace_info)));
            return;
        }

        switch (cloudSaveManager.Rivalry.Settle())
        {
            case Heir.Player:
                loop.Scene.Popup<FarmChoicePopup>().Show();
                break;
            case Heir.There or Heir.Nobody:
                loop.HasToBeginAnew = true;
                break;
        }
    }

    private void OfferDeletion()
    {
        if (cloudSaveManager.HasAccount)
            loop.Scene.Popup<AccountDeleteInfoPopup>().Show();
        else
            Toast.Show(LocalizationService.Get(no_account_found));
    }
}
