/*
 * Lets the caller offer a list of objects as a grid of buttons, narrowed by a search text. The
 * public Show stores the list and the callback, fills the grid and only then opens the popup.
 * Later changes of the search text rebuild the grid from the stored list.
 */
namespace Sproutmere;

/// <summary>Lets a developer choose one of many.</summary>
public sealed class ChoicePopup : IPopup, IOnDemand
{
    private const int Columns = 3;

    private readonly TextInput _search = new();
    private Label _title;
    private Grid _choices;
    private IReadOnlyList<object> _all;
    private Action<object> _onChosen;

    public static SceneObject Template() => Ui.Popup<ChoicePopup>(popup =>
    [
        Ui.Title(popup._title = Ui.Label("", 56), "blue"),
        Ui.Field(popup._search, "Search", "icons/search").Height(88),
        Ui.Scroll(popup._choices = Ui.Grid(Columns, 12)).Height(1000),
    ]);

    public void Show(string title, IReadOnlyList<object> choices, Action<object> onChosen)
    {
        (_title.Text, _search.Text, _all, _onChosen) = (title, "", choices, onChosen);
        Fill();
        Show();
    }

    protected override void OnInit() => _search.Changed += Fill;

    private void Fill()
    {
        _choices.Object.DestroyChildren();
        // Compares the text of each choice, without regard to case or outer spaces: " ro" finds
        // "Rock". An empty search keeps them all.
        _choices.With([.. _all.Where(choice => $"{choice}".Contains(_search.Text.Trim(), StringComparison.OrdinalIgnoreCase)).Select(Choice)]);
    }

    private SceneObject Choice(object choice)
    {
        var button = Ui.Button(Ui.Label($"{choice}", 32), ButtonColor.Blue).Size(260, 96);
        button.Clicked += () =>
        {
            // Hides first, so the callback runs with this popup already closed.
            Hide();
            _onChosen(choice);
        };
        return button;
    }
}
