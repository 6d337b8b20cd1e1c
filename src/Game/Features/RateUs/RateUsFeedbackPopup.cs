using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Thanks the player for his rating, whatever it was.</summary>
public sealed class RateUsFeedbackPopup : IPopup, IOnDemand
{
    private const float NoTitle = 78; // units that the picture reaches into the room for one

    private static readonly Color Sky = Color.Parse("#BFE6FF");

    public static SceneObject Template() => Ui.Popup<RateUsFeedbackPopup>(_ =>
    [
        Ui.Area(Ui.Area(
            Ui.Area(Ui.Patch(Sky).Fill(), Ui.Rays(1200, Color.White.WithAlpha(0.5f))).Also(new Clip { Corner = 28 }),
            Carrot(400).CentreAt(176, 424),
            Carrot(400).CentreAt(632, 424),
            Carrot(470).CentreAt(404, 438),
            Heart(64, 16).CentreAt(60, 80),
            Heart(50, 14).CentreAt(288, 52),
            Heart(64, -16).CentreAt(736, 116)).At(0, -NoTitle, 0, 0)).Height(456 - NoTitle),
        Ui.Sentence(rate_us_thanks, 42).Width(600).Unstretched(),
    ]);

    private static SceneObject Carrot(float height)
    {
        var carrot = Ui.Figure("carrot", height);
        carrot.Show("weapon", false);
        carrot.Swap("eyes", "face/eyes-happy");
        carrot.Swap("blush", "face/blush-deep");
        return carrot.Also(new Animator { IsUnscaled = true });
    }

    private static Image Heart(float size, float turn) =>
        Ui.Image("icons/heart").Size(size).Turn(turn).Also(new UIBreathEffect());
}
