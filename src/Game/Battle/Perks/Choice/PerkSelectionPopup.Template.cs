using static TobHelper.LocalizationKey;

namespace Sproutmere;

partial class PerkSelectionPopup
{
    private const int CardCount = 3;
    private const int MaxSlotsPerRow = 6;
    private const float SlotGap = 28;

    // How far the rest moves down for a second row of owned perks. Further rows get no more room, and shrink.
    private const float CardShift = 100;
    private const float RerollShift = 60;

    private readonly PerkSelectionElement[] _cards = [.. Enumerable.Range(0, CardCount).Select(_ => Ui.PerkCard())];
    private readonly List<PerkSlot> _slots = [];
    private Group _content;
    private Particles _stars;
    private Grid _slotGrid;
    private SceneObject _cardArea;
    private SceneObject _rerolls;
    private TimeToSee _timeToSeeOthers;
    private LocalizedRichText _rerollText;
    private PayButton _rerollButton;
    private RewardedAdButton _rerollAdButton;
    private RewardedAdButton _claimAllButton;
    private Button _hideButton;

    public static SceneObject Template() => Ui.Overlay<PerkSelectionPopup>(popup =>
    [
        popup._content = Ui.Group(
            Ui.LevelUpBackdrop(rayAlpha: 0.45f),
            popup._stars = Ui.Effect("rising-stars").CentreAt(540, 960),
            Ui.Ribbon(Ui.Label(perk_choice_title, 66), "blue", 800).At(top: 244),
            popup._slotGrid = TopDown(Ui.Grid(MaxSlotsPerRow, SlotGap)).At(top: 412),
            popup._cardArea = Ui.Area(Ui.Row(24, [.. popup._cards]).CentreAt(540, 954)).Also(new TimeToSee()),
            popup._rerolls = Ui.Area(Ui.Area(
                popup._rerollText = Ui.Label(
                    guarenteed_with_parameters, new TextStyle { Size = 42, Fill = Color.Parse("#E8CBFF") }).At(top: 0),
                Ui.Row(36,
                    popup._rerollAdButton = Ui.AdRerollButton(RewardedAdUnits.PERK_REROLL).Size(344, 124),
                    popup._rerollButton = Ui.RerollButton(new PayButton()).Size(344, 124)).At(top: 74)).Size(760, 200).CentreAt(540, 1396))
                .Also(popup._timeToSeeOthers = new TimeToSee()),
            popup._claimAllButton = Ui.AdLineButton(claim_all, RewardedAdUnits.PERK_CLAIM_ALL).Size(700, 128).CentreAt(540, 1808)
                .Also(new TimeToSee())),
        popup._hideButton = Ui.Button("ui/square-cream", Ui.Image("icons/eye").Size(84).At(bottom: 28)).Size(106, 114).CentreAt(90, 1808),
    ]);

    // What is hung up at its upper edge also shrinks towards it.
    private static Grid TopDown(Grid grid)
    {
        grid.Rect.Pivot = new(0.5f, 1);
        return grid;
    }
}
