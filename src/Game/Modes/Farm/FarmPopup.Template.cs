using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

partial class FarmPopup
{
    private readonly BaseButton _backButton = Ui.IconButton("icons/home");
    private readonly BaseButton _infoButton = Ui.IconButton("icons/info");
    private readonly BaseButton _fertilizeButton = Ui.Button(FertilizeFace());
    private readonly BaseButton _storageButton = Ui.SideButton("icons/farm/crate", Ui.Label(crates, 32));
    private readonly Badge _storageNotification = Ui.Badge();
    private readonly FarmHarvestDrops _harvestDrops = FarmHarvestDrops.Template();
    private FarmFieldGridView _fieldGrid;
    private FarmFertilizeView _fertilizeOverlay;
    private FarmHarvestView _harvestOverlay;
    private Group _hud;
    private SceneObject _tray;

    /// <summary>What stands on the buttons that lead to fertilizing and do it.</summary>
    internal static Row FertilizeFace() => Ui.Row(16, Ui.Image("icons/fertilizer").Size(108), Ui.Label(fertilize, 66));

    public static SceneObject Template() => Ui.Overlay<FarmPopup>(popup =>
    {
        var map = FarmMap.Read();
        var (flight, boostFx) = (FarmFertilizeFlight.Template(), FarmBoostFx.Template());
        popup._fieldGrid = FarmFieldGridView.Template(map);
        popup._fertilizeOverlay = FarmFertilizeView.Template(popup._fieldGrid, flight);
        popup._harvestOverlay = FarmHarvestView.Template(popup._fieldGrid, popup._harvestDrops);
        return
        [
            Ui.Area([Ui.Image("board/farm-yard").Fill(), .. map.DrawProps(), popup._fieldGrid, boostFx]).Solid(),
            popup._tray = Ui.Image("ui/tray").At(top: 1700),
            popup._hud = Ui.Group(
                popup._backButton.CentreAt(74, 78),
                FarmCycleTimerView.Template().CentreAt(384, 70),
                Ui.CurrencyLabel(CurrencyType.Fertilizer, hasShop: false).Width(206).CentreAt(786, 70),
                popup._infoButton.CentreAt(1006, 78),
                FarmAfkView.Template().At(top: 155, right: 28),
                FarmBoostView.Template(popup._fieldGrid, boostFx),
                FarmSeasonPassButton.Template().CentreAt(98, 1790),
                popup._fertilizeButton.Size(656, 144).CentreAt(540, 1806),
                popup._storageButton.With(popup._storageNotification.At(top: -16, right: -16)).CentreAt(984, 1790)),
            popup._fertilizeOverlay,
            popup._harvestDrops,
            popup._harvestOverlay,
            flight,
        ];
    });
}
