using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>First step to delete the farm: what that means.</summary>
public sealed class AccountDeleteInfoPopup : IPopup, IOnDemand
{
    private BaseButton _buttonCancel;
    private BaseButton _buttonContinue;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.Popup<AccountDeleteInfoPopup>(popup =>
    [
        Ui.Title(delete_account),
        Ui.Sentence(account_delete_info, 36),
        Ui.Row(24,
            popup._buttonContinue = Ui.Button(Ui.Label(continue_, 44), ButtonColor.Red).Grow(),
            popup._buttonCancel = Ui.Button(Ui.Label(cancel, 44)).Grow()),
    ], width: 800);

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnInit()
    {
        _buttonCancel.Clicked += Hide;
        _buttonContinue.Clicked += () =>
        {
            Hide();
            _signalBus.Fire(new ShowAccountDeleteSurePopupSignal());
        };
    }
}

/// <summary>Second step: the player types a phrase, so that nobody deletes a farm by accident.</summary>
public sealed class AccountDeleteSurePopup : IPopup, IOnDemand
{
    private const string Phrase = "Jdongg rj egujdkq";
    private static readonly TimeSpan TimeToThink = TimeSpan.FromMinutes(5);

    private readonly TextInput _inputValidate = new();
    private BaseButton _buttonCancel;
    private BaseButton _buttonContinue;
    private FarmDeletion _deletion;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.Popup<AccountDeleteSurePopup>(popup =>
    [
        Ui.Title(delete_account),
        Ui.Sentence(LocalizationService.Get(account_delete_confirm_info, $"<br>{Phrase}"), 36),
        popup.InputField(),
        Ui.Row(24,
            popup._buttonContinue = Ui.Button(Ui.Label(continue_, 44), ButtonColor.Red).Grow(),
            popup._buttonCancel = Ui.Button(Ui.Label(cancel, 44)).Grow()),
    ], width: 800);

    public void Construct(FarmDeletion deletion, SignalBus signalBus) => (_deletion, _signalBus) = (deletion, signalBus);

    protected override void OnInit()
    {
        _buttonCancel.Clicked += Hide;
        _buttonContinue.Clicked += OnContinueClicked;
        _inputValidate.Submitted += OnContinueClicked;
    }

    protected override void OnBeforeShow() => _inputValidate.Text = "";

    protected override void OnShow() => _inputValidate.StartTyping();

    private Image InputField()
    {
        _inputValidate.Line = Ui.Words("", 46);
        return Ui.Image("ui/panel-inset").Height(112).With(_inputValidate.Line.At(left: 34, right: 34)).Also(_inputValidate);
    }

    private void OnContinueClicked()
    {
        if (_inputValidate.Text != Phrase)
        {
            Toast.Show(LocalizationService.Get(validation_failed));
            _inputValidate.StartTyping();
            return;
        }

        _deletion.Set(Loop.Clock.UtcNow + TimeToThink);
        Hide();
        _signalBus.Fire(new ShowAccountDeleteBackPopupSignal());
    }
}

/// <summary>Reminds of the day on which the farm will be deleted, as long as the player can keep it.</summary>
public sealed class AccountDeleteBackPopup : IPopup, IOnDemand
{
    private Label _date;
    private BaseButton _buttonCancel;
    private FarmDeletion _deletion;
    private IStorage _storage;

    public static SceneObject Template() => Ui.Popup<AccountDeleteBackPopup>(popup =>
    [
        Ui.Title(delete_account),
        Ui.Sentence(account_delete_pending_info, 36),
        Ui.TextRow(14, Ui.Image("icons/calendar").Size(70), popup._date = Ui.Words("", 44)),
        popup._buttonCancel = Ui.Button(keep_account),
    ], width: 800);

    public void Construct(FarmDeletion deletion, IStorage storage) => (_deletion, _storage) = (deletion, storage);

    protected override void OnInit() => _buttonCancel.Clicked += () =>
    {
        _deletion.Set(default);
        Hide();
    };

    protected override void OnBeforeShow() =>
        _date.Text = $"{TimeZoneInfo.ConvertTimeFromUtc(_storage.Data.account.DeleteEndDate, Loop.Clock.Zone):g}";
}
