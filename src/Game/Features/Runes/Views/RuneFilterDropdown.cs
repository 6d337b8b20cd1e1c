using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Lets the player see the runes of one category only.</summary>
public sealed class RuneFilterDropdown : Component
{
    private static readonly (RuneCategory Category, LocalizationKey Name)[] Options =
    [
        (RuneCategory.Undefined, all), (RuneCategory.Power, power), (RuneCategory.Ability, ability), (RuneCategory.Utility, utility),
    ];

    private BaseButton _toggleButton;
    private LocalizedRichText _selectedLabel;
    private Image _arrow;
    private SceneObject _panel;

    public event Action<RuneCategory> OnFilterChanged;

    /// <summary>Undefined stands for all.</summary>
    public RuneCategory Selected { get; private set; }

    public static RuneFilterDropdown Template() => Ui.View<RuneFilterDropdown>(filter =>
    {
        var options = Options.Select(option => filter.CreateOption(option.Category, option.Name)).ToArray();
        return Ui.Area(
            filter._panel = Ui.Column(0, Align.Stretch, options).On("ui/pill", new(8, 10, 8, 10)).Width(340).At(top: 84, right: 0).Solid().Hidden(),
            (filter._toggleButton = Ui.PillButton(
                (filter._selectedLabel = Ui.Label(all, 38)).At(24, 0, 74, 0),
                (filter._arrow = Ui.Image("icons/arrow-down")).Size(48).At(right: 22))).Fill()).Size(250, 80);
    });

    /// <summary>Chooses without telling anyone.</summary>
    public void SetSelectedSilently(RuneCategory category)
    {
        Selected = category;
        _selectedLabel.SetKey(Array.Find(Options, option => option.Category == category).Name).SetText();
        SetOpen(false);
    }

    protected override void OnCreated() => _toggleButton.Clicked += () => SetOpen(!_panel.Active);

    protected override void OnUpdate()
    {
        if (_panel.Active && Loop.Input.IsPressed && !Contains(_panel) && !Contains(_toggleButton.Object))
            SetOpen(false);
    }

    protected override void OnDisabled() => SetOpen(false);

    private SceneObject CreateOption(RuneCategory category, LocalizationKey name)
    {
        var icon = category == RuneCategory.Undefined ? "icons/rune" : $"icons/rune/category-{category}".ToLowerInvariant();
        var button = new BaseButton();
        button.Clicked += () =>
        {
            SetSelectedSilently(category);
            OnFilterChanged?.Invoke(category);
        };
        return Ui.Area(Ui.TextRow(14, Ui.Image(icon).Size(56), Ui.Label(name, 36)).At(left: 18)).Height(80).Also(button);
    }

    private void SetOpen(bool isOpen)
    {
        _panel.Active = isOpen;
        _arrow.Transform.RotateTo(isOpen ? 180 : 0, 0.15f).Unscaled();
    }

    private bool Contains(SceneObject part) => ((UiRect)part.Transform).Contains(Loop.Pointer.Position);
}
