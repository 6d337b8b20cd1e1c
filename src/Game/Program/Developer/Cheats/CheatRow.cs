namespace Sproutmere;

/// <summary>A cheat with its choices and the button that does it.</summary>
public sealed class CheatRow : Component
{
    private Cheat _cheat;
    private BaseButton _button;

    public static SceneObject Template(Cheat cheat) => Ui.View<CheatRow>(row =>
    {
        row._cheat = cheat;
        row._button = Ui.Button(Ui.Label("Do", 38)).Size(150, 92);
        var options = Ui.Row(12, Align.Stretch, [.. cheat.Options.Select(Option)]);
        return Ui.Column(8, Align.Stretch,
                Ui.TextRow(16, Ui.Words(cheat.Name, 36).Grow(), row._button),
                cheat.Options.Count == 0 ? null : options.Height(84))
            .On("ui/panel", new(30, 14, 22, 24), cornerScale: 0.8f);
    });

    protected override void OnCreated()
    {
        _button.IsGrey = _cheat.Group.Needs != null;
        _button.Clicked += () => Run().Forget();
    }

    private async Task Run()
    {
        if (await _cheat.Run() is { } answer)
            Toast.Show(answer);
    }

    private static SceneObject Option(CheatOption option) => option.Choices == null ? Typed(option) : Chosen(option);

    private static SceneObject Typed(CheatOption option)
    {
        var input = new TextInput();
        var field = Ui.Field(input, option.Name).Grow();
        input.Text = $"{option.Value}";
        input.Changed += () => input.Line.Alpha = option.TrySet(input.Text) ? 1 : 0.4f;
        return field;
    }

    private static SceneObject Chosen(CheatOption option)
    {
        var value = Ui.Words($"{option.Value}", 32);
        var field = Ui.Tile("ui/panel-inset", value.At(left: 20, right: 56), Ui.Image("icons/arrow-down").Size(40).At(right: 14)).Grow();
        field.Clicked += () => field.Scene.Popup<ChoicePopup>().Show(option.Name, option.Choices, choice =>
        {
            option.TrySet(choice);
            value.Text = $"{choice}";
        });
        return field;
    }
}
