using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Opens over a growing plant: sends it the can or the spray, and tells what it will give. A tap beside it closes it.</summary>
public sealed class PotPopup : PassingPopup, IOnDemand
{
    private readonly CareButton _water = CareButton.Template(PlantNeedType.Water);
    private readonly CareButton _spray = CareButton.Template(PlantNeedType.Spray);
    private readonly BaseButton _infoButton = Ui.IconButton("icons/info");
    private Bubble _bubble;
    private VaseSlot _slot;

    public static SceneObject Template() => Ui.Overlay<PotPopup>(popup =>
    [
        Ui.Area().Solid(), // the tap that closes it reaches no other vase
        popup._bubble = Ui.Bubble(552, Ui.Row(24,
            popup._water, popup._spray,
            Ui.Column(4, popup._infoButton.Size(144, 128), Ui.Label(info, 34)))),
    ]);

    public void Show(VaseSlot slot)
    {
        _slot = slot;
        ShowSigns(false);
        _water.VaseIndex = _spray.VaseIndex = slot.VaseIndex;
        _bubble.PointAt(slot.TopPoint, isAbove: true);
        Show();
    }

    protected override void OnInit()
    {
        Window = _bubble.Rect;
        _infoButton.ClickSound = AudioType.TouchFieldGarden;
        _water.Clicked += () => Send(PlantNeedType.Water);
        _spray.Clicked += () => Send(PlantNeedType.Spray);
        _infoButton.Clicked += ShowInfo;
    }

    protected override void OnHide() => ShowSigns(true);

    protected override void OnUpdate()
    {
        if (!Loop.Input.IsPressed || !Loop.Pointer.IsAnswered) // a double click on the plant opens it and doesn't close it again
            base.OnUpdate();
        if (Shown && !_slot.IsGrowing)
            Hide(); // it has just become ripe
    }

    // The bubble covers those of other vases too.
    private void ShowSigns(bool areShown)
    {
        foreach (var slot in Scene.Find<GardenView>().Slots)
            slot.AreSignsShown = areShown;
    }

    private void Send(PlantNeedType needType)
    {
        if (Scene.Find<GardenView>().ToolFor(needType).TrySendTo(_slot))
            Hide();
    }

    private void ShowInfo()
    {
        Hide();
        Scene.Popup<VaseInfoPopUp>().Show(_slot.Rarity);
    }
}
