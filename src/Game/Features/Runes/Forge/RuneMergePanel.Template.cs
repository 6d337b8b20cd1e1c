using static TobHelper.LocalizationKey;

namespace Sproutmere;

partial class RuneMergePanel
{
    private const float IngredientScale = 0.87f;

    private readonly RuneMergeSlot _resultSlot = RuneMergeSlot.Template(1);
    private readonly RuneMergeSlot _mainSlot = RuneMergeSlot.Template(1);
    private readonly RuneMergeSlot[] _ingredientSlots = [RuneMergeSlot.Template(IngredientScale), RuneMergeSlot.Template(IngredientScale)];

    private Animator _smith;
    private Label _speechText;
    private SceneObject _resultPlace;
    private Image _resultRays;
    private SceneObject _stationRow;
    private SceneObject _plusIcon;
    private RuneMergeInfo _mergeInfo;
    private RuneItemGrid _grid;
    private RuneFilterDropdown _filter;
    private Group _power;
    private RunePowerBarView _powerBar;
    private BaseButton _backButton;
    private BaseButton _mergeButton;
    private BaseButton _quickMergeButton;

    public static SceneObject Template() => Ui.Overlay<RuneMergePanel>(panel =>
    [
        Ui.Patch(Color.Parse("#8A4A2C")).Fill().Solid(),
        Ui.Image("ui/forge").At(top: 0),
        Ui.Area(
            (panel._resultRays = Ui.Rays(560)).CentreAt(540, 436),
            panel._resultPlace = Ui.Image("ui/rune-place").Size(236).CentreAt(540, 436),
            panel._resultSlot.CentreAt(540, 436),
            Ui.Image("ui/anvil").CentreAt(540, 644),
            Ui.Figure("smith", 300).Also(panel._smith = new Animator { IsUnscaled = true }).CentreAt(168, 668),
            Ui.Row(0, (panel._speechText = Ui.Sentence("", 36)).Width(790)).On("icons/ui/bubble", new(40, 24, 40, 36)).Size(870, 112)
                .With(Ui.Image("icons/ui/bubble-tail").At(left: 56, bottom: -41).Free()).At(top: 34, right: 42),
            panel._stationRow = Ui.Area(
                panel._mainSlot.CentreAt(283, 812),
                panel._plusIcon = Ui.Image("icons/plus").Size(62).CentreAt(428, 812),
                panel._ingredientSlots[0].CentreAt(579, 812),
                panel._ingredientSlots[1].CentreAt(792, 812)),
            (panel._mergeInfo = RuneMergeInfo.Template()).CentreAt(882, 470)),
        Ui.Image("ui/panel").At(14, 942, 14, -40),
        (panel._grid = RuneItemGrid.Template()).At(32, 1052, 32, 0),
        (panel._power = Ui.Group((panel._powerBar = Ui.RunePowerBar(400)).Fill())).Size(400, 92).At(left: 44, top: 958),
        panel._buttons = Ui.Area(
            Ui.Image("ui/panel-fade").Height(90).At(left: 0, top: 0, right: 0),
            Ui.Patch(Color.Parse("#FFF1D4")).At(0, 88, 0, 0),
            (panel._mergeButton = Ui.CostlyButton(merge, ButtonColor.Green, "icons/hammer")).At(14, 90, 14, 30),
            (panel._quickMergeButton = Ui.CostlyButton(quick_merge, ButtonColor.Blue, "icons/speed-fast")).At(14, 90, 14, 30))
            .Height(254).At(left: 32, right: 32, bottom: 0),
        (panel._filter = RuneFilterDropdown.Template()).At(top: 966, right: 62),
        (panel._backButton = Ui.IconButton("icons/back")).At(left: 28, top: 32),
    ]);
}
