using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>Explains the barn once more.</summary>
public sealed class PinballInfoPopup : IPopup, IOnDemand
{
    public static SceneObject Template() => Ui.Popup<PinballInfoPopup>(_ =>
    [
        Ui.Title(pinball_help),
        Card(pinball_welcome_tutorial, "#BCE9FF", Ui.Image("pinball/launch-ready").Size(230, 180)),
        Card(launch_info, "#D9F2A8", Ui.Image("pinball/ball-heap-2").Size(210)),
        Card(pinball_multiplier_tutorial, "#FFE9A0", Ui.Image("pinball/badge-multiplier").Size(190).With(Ui.Label("x5", 64).Turn(8))),
        Card(pinball_score_tutorial, "#FFD0DD", Ui.Image("pinball/hole-gift").Size(160, 200)),
    ]);

    private static SceneObject Card(LocalizationKey text, string sky, SceneObject picture) => Ui.Row(28,
            Ui.Area(Ui.Patch(Color.Parse(sky)).Fill(), picture).Size(270, 216).Also(new Clip { Corner = 28 }),
            Ui.Words(text, 38).Grow())
        .On("ui/panel", new(12, 12, 24, 20)).Height(250);
}

/// <summary>Leads there, once the player has had the lesson.</summary>
public sealed class PinballInfoButton : Component
{
    public const string TutorialChainId = "Pinball_FTUE";

    private readonly BaseButton _infoButton = Ui.IconButton("icons/info");
    private IStorage _storage;

    public static PinballInfoButton Template() => Ui.View<PinballInfoButton>(view => Ui.Area(view._infoButton.Hidden()).Size(99, 106));

    public void Construct(IStorage storage) => _storage = storage;

    protected override void OnCreated() => _infoButton.Clicked += () => Scene.Popup<PinballInfoPopup>().Show();

    protected override void OnUpdate() =>
        _infoButton.Object.Active = _storage.Data.tutorial.tutorialSaves.Exists(save => save.chainID == TutorialChainId && save.IsComplete);
}
