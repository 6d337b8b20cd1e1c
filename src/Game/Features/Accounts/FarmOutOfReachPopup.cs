using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The saved farm is there, but can't be played now. The player can wait for it, or play a new game that is never saved.</summary>
public sealed class FarmOutOfReachPopup : IPopup, IOnDemand
{
    private readonly Label _info = Ui.Sentence("", 36);
    private BaseButton _retryButton;
    private BaseButton _playButton;
    private IStorage _storage;

    public static SceneObject Template() => Ui.Popup<FarmOutOfReachPopup>(popup =>
    [
        Ui.Title(oops_text),
        popup._info,
        Ui.Row(24,
            popup._playButton = Ui.Button(Ui.Label(play_unsaved, 38), ButtonColor.Red).Grow(),
            popup._retryButton = Ui.Button(Ui.Label(retry, 38)).Grow()),
    ], closable: false, width: 800);

    public void Construct(IStorage storage) => _storage = storage;

    /// <summary>Ends when the player wants to play all the same.</summary>
    public async Task Ask()
    {
        Show();
        await Loop.Waits.While(() => Shown, this);
    }

    protected override void OnInit()
    {
        _retryButton.Clicked += () => Loop.HasToBeginAnew = true;
        _playButton.Clicked += () =>
        {
            _storage.Trouble = SaveTrouble.None;
            Hide();
        };
    }

    protected override void OnBeforeShow()
    {
        var info = LocalizationService.Get(save_out_of_reach);
        _info.Text = _storage.Trouble == SaveTrouble.NewerGame ? $"{LocalizationService.Get(newer_farm_info)}<br><br>{info}" : info;
    }
}
