using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Shows the player's level, and lets him choose how others see him.</summary>
public sealed class PvPEditProfilePopup : IPopup, IOnDemand
{
    private const int Columns = 4;
    private const float AvatarSize = 176;
    private const float HintAlpha = 0.5f;

    private readonly List<SceneObject[]> _marks = []; // of each avatar, shown when it is chosen
    private readonly TextInput _inputField = new() { MostCharacters = PlayerNames.MostCharacters };
    private Grid _avatars;
    private PvPManager _manager;
    private ProfileNickname _nickname;
    private Action _onChanged = () => { };
    private string _lastName = ""; // before the player began to type

    public static SceneObject Template() => Ui.Popup<PvPEditProfilePopup>(popup =>
    [
        Ui.Title(edit_profile),
        Ui.Column(8, Align.Stretch, AccountLevelStatusBar.Template(800, barHeight: 56), Ui.Words(account_level_info, 30)),
        Ui.Column(12, Align.Stretch, Ui.Words(player_name, 36), popup.InputField()),
        Ui.Scroll(popup._avatars = Ui.Grid(Columns, 24)).Height(740),
    ]);

    public void Construct(PvPManager manager, ProfileNickname nickname) => (_manager, _nickname) = (manager, nickname);

    /// <param name="onChanged">The player has another name or face.</param>
    public void Edit(Action onChanged)
    {
        _onChanged = onChanged;
        Show();
    }

    protected override void OnInit()
    {
        _avatars.Padding = new(8, 24, 8, 24);
        foreach (var index in Enumerable.Range(0, _manager.Repository.avatars.Count))
            _avatars.With(Avatar(index));
        _inputField.Pressed += () =>
        {
            if (!_inputField.IsTyping)
                _lastName = _manager.ChosenName;
        };
        _inputField.Changed += OnNameChanged;
    }

    protected override void OnBeforeShow()
    {
        (_inputField.Text, _inputField.Hint.Text) = (_manager.ChosenName, TextTags.Escape(_manager.PlayerName));
        ShowSelected();
    }

    protected override void OnHide() => _nickname.Tell();

    private SceneObject Avatar(int index)
    {
        var button = new BaseButton();
        button.Clicked += () =>
        {
            _manager.SetPlayerAvatarIndex(index);
            _onChanged();
            ShowSelected();
        };
        var frame = Ui.Area(
            Ui.Patch(TextStyle.InkColor, corner: 50).Fill(),
            Ui.Patch(Color.Parse("#FFB01F"), corner: 42).Fill(8)).Fill(-10);
        var check = Ui.Image("icons/check").Size(64).At(right: -14, bottom: -14).Object;
        _marks.Add([frame, check]);
        return Ui.Area(frame, Ui.Image(_manager.Repository.GetAvatar(index)).Fill().Also(button), check).Size(AvatarSize);
    }

    private void ShowSelected()
    {
        foreach (var (index, marks) in _marks.Index())
        {
            foreach (var mark in marks)
                mark.Active = index == _manager.PlayerAvatarIndex;
        }
    }

    // Without a name, he keeps the one from before, which then shows as a hint: not the letter that he took back last.
    private void OnNameChanged()
    {
        _manager.SetPlayerName(PlayerNames.Clean(_inputField.Text) is { Length: > 0 } name ? name : _lastName);
        _onChanged();
        _inputField.Hint.Text = TextTags.Escape(_manager.PlayerName);
    }

    private Image InputField()
    {
        _inputField.Line = Ui.Words("", 46);
        _inputField.Hint = Ui.Words("", 46);
        _inputField.Hint.Alpha = HintAlpha;
        return Ui.Image("ui/panel-inset").Height(112).With(
            _inputField.Line.At(left: 34, right: 110),
            _inputField.Hint.At(left: 34, right: 110),
            Ui.Image("icons/edit").Size(74).At(right: 24)).Also(_inputField);
    }
}
