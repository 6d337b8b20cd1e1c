using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

partial class VaseSlot
{
    private readonly SceneObject _figure = new("Figure");
    private readonly RarityTag _rarityTag = Ui.RarityTag(214);
    private readonly Lock _lock = Lock.Template();
    private readonly SeedPrompt _prompt = SeedPrompt.Template();
    private readonly Particles _evolved = new("leaf-burst");
    private readonly Particles _completed = new("level-up");
    private readonly Particles _confetti = new("confetti");

    private readonly Group _signs = new() { Alpha = 0 };
    private readonly PriceButton _unlockButton = Ui.PriceButton(unlock);
    private readonly CareBubble _care = CareBubble.Template();
    private readonly RewardBubble _reward = RewardBubble.Template();
    private readonly Label _harvestText = Ui.Label("", 30);
    private bool _isInBack; // there, a button takes the place of the words below the pot: the plants in front reach up to it
    private SceneObject _levelPill;
    private SceneObject _unlockPlace;
    private SceneObject _collectPlace;

    /// <summary>How high the plant reaches above the foot of the vase.</summary>
    private float PlantTop => Pot.Top * _figure.Transform.LocalScale.Y;

    /// <param name="scale">Of all but its signs: vases in the back are smaller, words are not.</param>
    public static VaseSlot Template(VaseData vase, Vector2 foot, float scale)
    {
        var slot = new VaseSlot { VaseIndex = vase.vaseIndex, Rarity = vase.rarity, Pot = VasePot.Template(vase.rarity) };
        slot._figure.Transform.LocalScale = new(scale);
        slot._figure.Active = false;
        slot._figure.With(
            slot.Pot, slot._prompt.CentreAt(0, -214), slot._lock.CentreAt(0, -104),
            slot._evolved.Put(0, 170), slot._completed.Put(0, 170), slot._confetti.Put(0, 60));

        slot._rarityTag.Rarity = vase.rarity;
        slot._rarityTag.Style = slot._rarityTag.Style with { SmallestSize = 18 };
        slot._unlockButton.SetPrice(CurrencyType.Gem, vase.requiredGemAmount);
        slot._unlockButton.ClickSound = slot.CollectButton.ClickSound = AudioType.TouchFieldGarden;
        slot._isInBack = scale < 1;
        var (unlockLine, collectLine, buttonScale) = slot._isInBack ? (102, 102, 0.62f) : (136, 172, 0.7f);
        var signs = Ui.Area(
            slot._levelPill = Ui.Pill(Ui.Label(level_with_number).SetValue(vase.requiredLevel), 46).CentreAt(0, 98).Hidden(),
            slot._unlockPlace = Ui.Scaled(buttonScale, slot._unlockButton.Size(316, 144)).CentreAt(0, unlockLine).Hidden(),
            slot.Timer.CentreAt(0, 98).Hidden(),
            slot._harvestText.Width(340).CentreAt(0, 92).Hidden(),
            slot._collectPlace = Ui.Scaled(buttonScale, slot.CollectButton.Size(400, 144)).CentreAt(0, collectLine).Hidden(),
            slot._care, slot._reward).Size(0).CentreAt(0, 0)
            .Also(slot._signs).Also(new Canvas { Lifted = true, Order = GardenOrder.Signs });

        var thing = new SceneObject($"{vase.vaseIndex}").With(
            slot.Frame, slot._figure, slot._rarityTag.CentreAt(0, 41).Hidden(), Ui.Area().Also(slot.TouchArea).Size(320, 385).CentreAt(0, -150), signs);
        thing.Transform.LocalPoint = foot;
        return thing.Add(slot);
    }
}
