using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Two farms between which the player has to choose, side by side.</summary>
public sealed class FarmChoicePopup : IPopup, IOnDemand
{
    private readonly Label _info = Ui.Sentence("", 34);
    private readonly BaseButton _keepButton = Ui.Button(Ui.Label(play_this_farm, 38));
    private readonly BaseButton _takeButton = Ui.Button(Ui.Label(play_this_farm, 38));
    private FarmCard _here;
    private FarmCard _there;
    private LocalizedRichText _title;
    private FarmRivalry _rivalry;
    private IStorage _storage;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.Popup<FarmChoicePopup>(popup =>
    [
        Ui.Title(popup._title = Ui.Label(account_changed_title, 60)),
        popup._info,
        Ui.Row(24, Align.Stretch,
            (popup._here = new(popup._keepButton)).Face,
            (popup._there = new(popup._takeButton)).Face),
    ]);

    public void Construct(FarmRivalry rivalry, IStorage storage, SignalBus signalBus) =>
        (_rivalry, _storage, _signalBus) = (rivalry, storage, signalBus);

    protected override void OnInit()
    {
        _keepButton.Clicked += () => AskBeforeLosing(LostIfKept, farm_in_account, KeepFarm);
        _takeButton.Clicked += () => AskBeforeLosing(LostIfTaken, farm_on_device, TakeRival);
    }

    protected override void OnBeforeShow()
    {
        var rival = _rivalry.Rival;
        _title.SetKey(rival.account.IsUnplayed ? new_farm : account_changed_title).SetText();
        _info.Text = LocalizationService.Get(
            !_rivalry.IsSigningIn ? farm_choice_info : rival.account.IsUnplayed ? farm_choice_new_info : farm_choice_login_info);
        _here.Show(_storage.Data, farm_on_device, Loop.Clock);
        _there.Show(rival, farm_in_account, Loop.Clock);
        ColorByLoss(_keepButton, LostIfKept, _storage.Data);
        ColorByLoss(_takeButton, LostIfTaken, rival);
    }

    // Without an answer, nothing is sent, and he is asked again.
    protected override void OnHide() => _rivalry.ForgetLogin();

    private Data LostIfKept => _rivalry.Rival.account.IsUnplayed ? null : _rivalry.Rival;

    private Data LostIfTaken => _rivalry.IsSigningIn ? null : _storage.Data;

    /// <summary>Whoever has got far must see at once which button costs him that.</summary>
    private static void ColorByLoss(BaseButton button, Data lost, Data played) =>
        button.ButtonColor = lost?.chapters.endlessLevelIndex > played.chapters.endlessLevelIndex ? ButtonColor.Red : ButtonColor.Green;

    private void AskBeforeLosing(Data farm, LocalizationKey place, Action choose)
    {
        if (farm == null)
        {
            choose();
            return;
        }

        var level = LocalizationService.Get(place_with_number, farm.chapters.endlessLevelIndex); // often that of both farms
        _signalBus.Fire(new ShowWarningPopupSignal(
            choose, null, LocalizationService.Get(place), $"{level}<br>{LocalizationService.Get(farm_gone_info)}"));
    }

    private void KeepFarm()
    {
        if (!_rivalry.KeepFarm())
        {
            Toast.Show(LocalizationService.Get(save_write_failed));
            return;
        }

        Hide();
        Toast.Show(LocalizationService.Get(google_play_games_login, ProfileLook.NameOf(_rivalry.Owner)));
    }

    private void TakeRival()
    {
        try
        {
            _rivalry.TakeRival();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The farm of the account can't be stored.", exception);
            Toast.Show(LocalizationService.Get(save_write_failed));
            return;
        }

        Hide();
        _signalBus.Fire(new ShowAccountChangedPopupSignal());
    }
}
