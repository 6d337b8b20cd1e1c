/*
 * Turns presses and drags on the field into changes of the level on the LevelDesk, and shows the
 * result. A brush computes a new level row, the desk stores it and raises Changed, and Show then
 * refreshes title, buttons and preview. The view keeps only the choice of tool, brush and merge
 * level and the state of a drag; the level itself stays on the desk. Template creates the
 * controls, OnCreated connects them, and OnEnabled chooses a tool and with it the first brush.
 */
using LevelEditor;

namespace Sproutmere;

/// <summary>
/// The layout editor: the field as battles build it, and a tray with what can be put there. A press puts the chosen thing on a slot,
/// a drag on all slots that it passes.
/// </summary>
public sealed class LayoutEditorView : Component
{
    private const float TrayTop = 1420;

    private readonly PointerArea _field = new() { Draggable = true };
    private readonly List<(SceneObject Mark, LevelTool Tool)> _toolMarks = [];
    /// <summary>
    /// Rebuilt with the brushes and in their order, so an index here is also the place of the brush
    /// in its tool.
    /// </summary>
    private readonly List<(SceneObject Mark, string Brush)> _brushMarks = [];
    private Label _title;
    private Row _brushes;
    private Label _levelText;
    private BaseButton _lessButton;
    private BaseButton _moreButton;
    private BaseButton _undoButton;
    private BaseButton _saveButton;
    private BaseButton _tryButton;

    private LevelDesk _desk;
    private FieldPreview _preview;
    private DeveloperTools _tools;
    private GameManager _gameManager;
    private LevelTool _tool = LevelTool.All[0];
    /// <summary>
    /// The brush for the next press on the field. One that works at once never gets here.
    /// </summary>
    private Brush _brush;
    private int _level = 1;
    /// <summary>
    /// The slot where the drag began or that it painted last. Null if the drag began beside the
    /// slots and has met none yet.
    /// </summary>
    private SlotPlace? _lastSlot;
    /// <summary>
    /// In screen coordinates, like the pointer.
    /// </summary>
    private Vector2 _dragStart;

    /// <summary>
    /// The actions read the desk and the other services only when pressed, as these are not set yet
    /// while the controls are built. The arrows may ask for a level before the first or behind the
    /// last, since LevelDesk.Open clamps the number.
    /// </summary>
    public static SceneObject Template() => Ui.View<LayoutEditorView>(view => Ui.Canvas(CanvasOrder.Panels,
        Ui.Area().Also(view._field),
        view.Button("icons/home", () => view._gameManager.LoadMainMenu()).At(left: 24, top: 19),
        view.Button("icons/arrow-left", () => view._desk.Open(view._desk.Draft.Level.Level - 1)).At(left: 176, top: 30),
        Ui.Ribbon(view._title = Ui.Label("", 48), "blue", width: 520, scale: 0.9f).CentreAt(540, 84),
        view.Button("icons/arrow-right", () => view._desk.Open(view._desk.Draft.Level.Level + 1)).At(right: 176, top: 30),
        view.Button("icons/plus", () => view._desk.BeginNew()).At(right: 24, top: 19),
        Ui.Row(44,
            view.Side("icons/language", "World", view.ChooseWorld),
            view.Side("icons/enemies", "Waves", () => view.Scene.Popup<WavesPopup>().Show()),
            view.Side("icons/heart", "Strength", () => view.Scene.Popup<StrengthPopup>().Show())).At(top: 176),
        Ui.Area(
            Ui.Image("ui/tray").At(bottom: -40).Height(540).Solid(),
            Ui.Row(10, [.. LevelTool.All.Select(view.ToolButton)]).At(left: 24, top: 20),
            Ui.Row(6,
                view._lessButton = Ui.PillButton(Ui.Label("-", 50)).Size(70, 70),
                (view._levelText = Ui.Label("1", 50)).Width(44),
                view._moreButton = Ui.PillButton(Ui.Label("+", 50)).Size(70, 70)).At(right: 24, top: 34),
            Ui.ScrollSideways(view._brushes = Ui.Row(12)).Height(196).At(left: 16, top: 132, right: 16),
            Ui.Row(16,
                view._undoButton = Ui.Button(Ui.Label("Undo", 44), ButtonColor.Blue, "icons/back").Size(270, 124),
                view._saveButton = Ui.Button(Ui.Label("Save", 44), ButtonColor.Blue).Size(230, 124),
                view._tryButton = Ui.Button(Ui.Label("Try it", 56), icon: "icons/play").Size(500, 124)).At(bottom: 22)).At(0, TrayTop, 0, 0)));

    internal void Construct(LevelDesk desk, FieldPreview preview, DeveloperTools tools, GameManager gameManager) =>
        (_desk, _preview, _tools, _gameManager) = (desk, preview, tools, gameManager);

    /// <summary>
    /// Needs Construct to have run, because the handlers for undo and trial bind to the desk and
    /// the tools right here.
    /// </summary>
    protected override void OnCreated()
    {
        _lessButton.Clicked += () => ChangeLevel(-1);
        _moreButton.Clicked += () => ChangeLevel(1);
        _undoButton.Clicked += _desk.Undo;
        // Save returns a text if writing failed or the campaign check found a fault, and that text
        // is shown in place of the confirmation. A fault can thus appear although the level was
        // written.
        _saveButton.Clicked += () => Toast.Show(_desk.Save() ?? (_desk.Draft.Level.Chapter == 0
            ? "Saved. It comes into the campaign with a chapter: see Strength."
            : "Saved. The campaign has it from the next start on."));
        _tryButton.Clicked += _tools.TryLevel;

        _field.Clicked += () => Paint(_preview.FindSlot(_field.PointerPoint));
        _field.DragStarted += () => (_dragStart, _lastSlot) = (_field.PointerPoint, _preview.FindSlot(_field.PointerPoint));
        _field.Dragged += PaintOnTheWay;
        _field.DragEnded += MoveFarm;
    }

    protected override void OnEnabled()
    {
        // The desk lives on after this scene, so OnDisabled has to take the handler off again, or
        // the desk would go on calling a view that is gone.
        _desk.Changed += Show;
        Loop.Back.Enter(this, _gameManager.LoadMainMenu);
        // Fills the tray and sets the brush, without which a press on the field would have nothing
        // to paint with.
        ChooseTool(_tool);
    }

    protected override void OnStarted() => Show();

    protected override void OnDisabled() => _desk.Changed -= Show;

    private void Show()
    {
        _title.Text = $"Level {_desk.Draft.Level.Level}{(_desk.IsSaved ? "" : " *")}";
        _undoButton.IsGrey = !_desk.CanUndo;
        _saveButton.IsGrey = _desk.IsSaved;
        // Builds the whole field anew after each change.
        _preview.Show(_desk.Layout);
    }

    // Brushes

    private void ChooseTool(LevelTool tool)
    {
        _tool = tool;
        foreach (var (mark, other) in _toolMarks)
            mark.Active = other == tool;
        // Every brush qualifies, so the first one is chosen.
        ShowBrushes(_ => true);
    }

    private void ChangeLevel(int steps)
    {
        _level = Math.Clamp(_level + steps, 0, LevelTool.MostLevel);
        _levelText.Text = $"{_level}";
        // Names contain the level, "Rock 1" becoming "Rock 2", so the chosen brush is found again
        // by its place. That has to be looked up before ShowBrushes clears the marks.
        var place = _brushMarks.FindIndex(mark => mark.Brush == _brush.Name);
        ShowBrushes(index => index == place);
    }

    private void ShowBrushes(Func<int, bool> isChosen)
    {
        _brushes.Object.DestroyChildren();
        _brushMarks.Clear();
        var brushes = _tool.GetBrushes(_level).ToArray();
        _brushes.With([.. brushes.Select(BrushCard)]);
        // The condition must hold for at least one brush, since First throws otherwise.
        Choose(brushes.Where((_, index) => isChosen(index)).First());
    }

    private SceneObject BrushCard(Brush brush)
    {
        var mark = Ui.Image("ui/inset-gold").At(8, 8, 8, 14).Hidden();
        var card = Ui.Tile("ui/panel",
            mark,
            Ui.Area(brush.Picture).Size(110, 96).At(top: 20),
            Ui.Sentence(brush.Name, 24).At(left: 6, right: 6, bottom: 22)).Size(166, 184);
        card.Clicked += () => Choose(brush);
        _brushMarks.Add((mark, brush.Name));
        return card;
    }

    private void Choose(Brush brush)
    {
        // Changes the level and leaves the chosen brush as it was. The default slot is only a
        // filler, which such a brush ignores.
        if (brush.IsAtOnce)
        {
            _desk.Change(brush.Paint(_desk.Draft.Level, default));
            return;
        }

        _brush = brush;
        // Marks are compared by name, so names must differ within a tool.
        foreach (var (mark, name) in _brushMarks)
            mark.Active = name == brush.Name;
    }

    // The field

    private void Paint(SlotPlace? slot)
    {
        // A press beside the slots changes nothing and leaves no step to undo.
        if (slot is { } place)
            _desk.Change(_brush.Paint(_desk.Draft.Level, place));
    }

    private void PaintOnTheWay()
    {
        // With the farm tool a drag moves a farm when it ends. Otherwise the pointer reports many
        // points within one slot, and without the last check each would paint it again and add a
        // step to undo.
        if (_tool == LevelTool.Farms || _preview.FindSlot(_field.PointerPoint) is not { } slot || slot == _lastSlot)
            return;

        // The drag began on the way from a slot that is meant as well.
        if (_lastSlot is { } first && _preview.FindSlot(_dragStart) == first)
            Paint(first);
        // A drag from A over B to C paints A and B on reaching B, then only C. Each painted slot
        // is a step of its own for undo.
        Paint(slot);
        _lastSlot = slot;
    }

    private void MoveFarm()
    {
        // Runs at the end of every drag, hence the check of the tool. The farm is the one under
        // the start of the drag, and it moves by the difference of both points in the world.
        if (_tool == LevelTool.Farms && _preview.FindSlot(_dragStart) is { } slot)
            _desk.Change(_desk.Draft.Level.MoveFarm(slot.Farm, Loop.Display.ToWorld(_field.PointerPoint) - Loop.Display.ToWorld(_dragStart)));
    }

    private void ChooseWorld() => Scene.Popup<ChoicePopup>().Show(
        "World", [.. WorldView.Names], world => _desk.Change(_desk.Draft.Level with { World = $"{world}" }));

    // Parts

    private BaseButton Button(string icon, Action action)
    {
        var button = Ui.IconButton(icon);
        button.Clicked += action;
        return button;
    }

    private BaseButton Side(string icon, string word, Action action)
    {
        var button = Ui.SideButton(icon, Ui.Label(word, 30));
        button.Clicked += action;
        return button;
    }

    /// <summary>
    /// Also records the mark, through which ChooseTool highlights the button.
    /// </summary>
    private SceneObject ToolButton(LevelTool tool)
    {
        var mark = Ui.Image("ui/inset-gold").Fill(8).Hidden();
        var button = Ui.Tile("ui/square-cream", mark, Ui.Area(LevelTool.Fitting(tool.Icon, 72)).At(0, 0, 0, 12)).Size(99, 106);
        button.Clicked += () => ChooseTool(tool);
        _toolMarks.Add((mark, tool));
        return button;
    }
}
