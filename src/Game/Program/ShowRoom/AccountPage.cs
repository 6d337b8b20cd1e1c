using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>The player's account and his connection, with all that can go wrong with them.</summary>
internal sealed class AccountPage : TabContentUI
{
    private const float SlowSeconds = 20;

    private readonly PlatformAccount _platform = PlatformAccount.Current;
    private readonly ToggleButton _refuses = ToggleButton.New();
    private readonly ToggleButton _isSlow = ToggleButton.New();
    private BaseButton _saveButton;
    private BaseButton _otherDeviceButton;
    private BaseButton _checkButton;
    private BaseButton _pingButton;
    private BaseButton _downloadButton;
    private BaseButton _copyButton;
    private BaseButton _pasteButton;
    private CloudSaveManager _cloudSaveManager;
    private SignalBus _signalBus;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static AccountPage Template() => Ui.View<AccountPage>(page => Exhibit.Page("ui/back-rare", "Account",
        Exhibit.Card("PlatformAccount", "Refuses everything, or thinks for a long time.",
            Ui.Row(24, Ui.Sentence("Refuses", 34), page._refuses.Size(150, 88), Ui.Sentence("Slow", 34), page._isSlow.Size(150, 88))),
        Exhibit.Card("CloudSaveManager", "After another device has saved, the next change here leads to a choice in the menu.",
            Ui.Row(16,
                page._saveButton = Ui.Button(Ui.Label("Account", 40)).Grow(),
                page._otherDeviceButton = Ui.Button(Ui.Label("Other device", 40), ButtonColor.Blue).Grow())),
        Exhibit.Card("NetworkConnectivity", "Whether the player is really online",
            Ui.Row(16,
                page._checkButton = Ui.Button(Ui.Label("Check", 40)).Grow(),
                page._pingButton = Ui.Button(Ui.Label("Ping", 40), ButtonColor.Blue).Grow(),
                page._downloadButton = Ui.Button(Ui.Label("Download", 40), ButtonColor.Gold).Grow())),
        Exhibit.Card("Clipboard", "What comes back is reduced to plain letters and digits.",
            Ui.Row(16,
                page._copyButton = Ui.Button(Ui.Label("Copy", 40)).Grow(),
                page._pasteButton = Ui.Button(Ui.Label("Paste", 40), ButtonColor.Blue).Grow()))));

    public void Construct(CloudSaveManager cloudSaveManager, SignalBus signalBus) =>
        (_cloudSaveManager, _signalBus) = (cloudSaveManager, signalBus);

    protected override void OnCreated()
    {
        _refuses.Set(_platform.Answer != SignInStatus.Success);
        _refuses.IsOn.OnChanged += isOn => _platform.Answer = isOn ? SignInStatus.InternalError : SignInStatus.Success;
        _isSlow.Set(_platform.AnswerSeconds > 0);
        _isSlow.IsOn.OnChanged += isOn => _platform.AnswerSeconds = isOn ? SlowSeconds : 0;
        _saveButton.Clicked += () => _signalBus.Fire(new ShowSaveProgressPopupSignal());
        _otherDeviceButton.Clicked += () => Tell(SaveElsewhere);
        _copyButton.Clicked += () => Clipboard.Copy("The farmer's 12 #1 carrots!");
        _pasteButton.Clicked += () => Toast.Show(Clipboard.Get().RemoveSpecialCharacter());
        _checkButton.Clicked += () => Tell(async () => await NetworkConnectivity.Check() ? "Online" : "Offline");
        _pingButton.Clicked += () => Tell(async () => await DeviceManager.Ping() ? "Online" : "Offline");
        _downloadButton.Clicked += () => Tell(async () =>
        {
            var file = Path.Combine(Loop.Folders.Cache, "page.html");
            await WebUtilities.DownloadFromUrl("https://example.com/", file);
            return $"{new FileInfo(file).Length} bytes";
        });
    }

    private static void Tell(Func<Task<string>> work)
    {
        Answer().Forget();

        async Task Answer()
        {
            try
            {
                Toast.Show(await work());
            }
            catch (Exception exception) when (exception is HttpRequestException or IOException or OperationCanceledException)
            {
                Toast.Show(exception.Message);
            }
        }
    }

    private async Task<string> SaveElsewhere() =>
        await _cloudSaveManager.SaveElsewhere(farm => farm.chapters.endlessLevelIndex++) ? "Saved" : "There is no farm in the account.";
}
