using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Explains the garden.</summary>
public sealed class GardenInfoPopup : IPopup, IOnDemand
{
    private ScrollView _scroll;

    public static SceneObject Template() => Ui.Popup<GardenInfoPopup>(popup =>
    [
        Ui.Title(garden_info_title),
        Ui.Sentence(garden_description, 36),
        (popup._scroll = Ui.Scroll(Ui.Column(28, Align.Stretch,
            Card(garden_water, garden_water_info, "#BCE9FF",
                VasePot.Picture(Rarity.Uncommon, SeedlingMood.Sad, 20, -116, 0.6f),
                Tool("garden-pour", 14, 92, 0.5f), Tool("garden-can", -20, 28, 0.6f, -38)),
            Card(garden_spray, garden_spray_info, "#FFD0DD",
                VasePot.Picture(Rarity.Rare, SeedlingMood.Happy, 60, -116, 0.6f),
                Tool("garden-bugs", 60, 80, 0.6f), Tool("garden-spray", -104, -110, 0.6f), Tool("garden-mist", -48, -18, 0.4f)),
            Card(garden_sun, garden_sun_info, "#FFE9A0",
                Tool("garden-sun", 72, 66, 0.42f), VasePot.Picture(Rarity.Common, SeedlingMood.Happy, -50, -116, 0.6f))))).Height(1010),
    ]);

    protected override void OnBeforeShow() => _scroll.NormalizedPosition = new(0, 1);

    private static SceneObject Card(LocalizationKey title, LocalizationKey text, string sky, params ReadOnlySpan<SceneObject> picture) =>
        Ui.Row(28,
            Ui.Area(
                Ui.Patch(Color.Parse(sky)).Fill(), Ui.Patch(Color.Parse("#BFE46F")).At(left: 0, right: 0, bottom: 0).Height(66))
                .With(picture).Size(320, 286).Also(new Clip { Corner = 28 }),
            Ui.Column(4, Align.Stretch, Ui.Words(title, 52), Ui.Words(text, 36)).Grow())
        .On("ui/panel", new(12, 12, 24, 20)).Height(320);

    private static SceneObject Tool(string picture, float x, float y, float scale, float turn = 0) =>
        new Sprite { Picture = Art.Get($"board/{picture}") }.Put(x, y, scale).Turn(turn);
}
