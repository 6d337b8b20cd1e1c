using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>What a plant gives, and the button that takes it: the cards of a ripe one, the seed tokens of a happy one.</summary>
public sealed class PlantGifts : Component
{
    private readonly RewardBubble _bubble = RewardBubble.Template();
    private readonly Label _cardsText = Ui.Label("", 30);
    private VaseIndex _vase;
    private bool _hasRoomForText;
    private SceneObject _collectPlace;
    private PlantManager _plants;
    private SoldierManager _soldiers;

    public BaseButton CollectButton { get; } = Ui.Button(collect);

    public static PlantGifts Template(VaseIndex vase, bool hasRoomForText, float buttonLine, float buttonScale)
    {
        var gifts = new PlantGifts { _vase = vase, _hasRoomForText = hasRoomForText };
        gifts.CollectButton.ClickSound = AudioType.TouchFieldGarden;
        var button = Ui.Area(gifts.CollectButton.Fill()).Also(new UIBreathEffect { Amount = 0.05f });
        return Ui.Area(
            gifts._cardsText.Width(340).CentreAt(0, 92).Hidden(),
            gifts._collectPlace = Ui.Scaled(buttonScale, button.Size(400, 144)).CentreAt(0, buttonLine).Hidden(),
            gifts._bubble).Size(0).CentreAt(0, 0).Add(gifts);
    }

    public void Construct(PlantManager plants, SoldierManager soldiers) => (_plants, _soldiers) = (plants, soldiers);

    /// <param name="top">How high the plant reaches.</param>
    public void ShowCards(float top)
    {
        var reward = _plants.CreateCompletedPlantReward(_vase);
        var hero = LocalizationService.Get(_soldiers.GetInfo(reward.cards.soldierType).title);
        _cardsText.Text = $"{hero} x{reward.GetAmount()}";
        _cardsText.Object.Active = _hasRoomForText;
        _collectPlace.Active = true;
        _bubble.ShowCards(reward, top);
    }

    /// <inheritdoc cref="ShowCards"/>
    public void ShowTokens(float top)
    {
        _collectPlace.Active = true;
        _bubble.ShowTokens(_plants.GetHappyReward(_vase).GetAmount(), top);
    }

    public void Hide()
    {
        _cardsText.Object.Active = _collectPlace.Active = false;
        _bubble.Hide();
    }
}
