namespace Sproutmere.Garden;

/// <summary>Shows what a plant gives: the hero cards of a ripe one, the seed tokens of a happy one.</summary>
public sealed class RewardBubble : Component
{
    private readonly ChestCardView _card = Ui.RewardCard();
    private readonly Image _icon = Ui.Image("icons/gem").Size(84);
    private readonly Label _amount = Ui.Label("", 50);
    private SceneObject _cardPlace;
    private VaseBubble _bubble;

    public static RewardBubble Template()
    {
        var reward = new RewardBubble();
        reward._cardPlace = Ui.Scaled(0.36f, reward._card);
        reward._bubble = VaseBubble.Template(reward._cardPlace, reward._icon, reward._amount);
        return reward._bubble.Object.Add(reward);
    }

    /// <param name="top">How high the plant reaches.</param>
    public void ShowCards(RewardData reward, float top)
    {
        _bubble.Show(top);
        (_cardPlace.Active, _icon.Object.Active) = (true, false);
        _card.SetReward(reward);
        _card.Card.ShowOnlyHero();
        _amount.Text = RewardManager.GetAmountText(reward);
    }

    public void ShowTokens(int amount, float top)
    {
        _bubble.Show(top);
        (_cardPlace.Active, _icon.Object.Active) = (false, true);
        _icon.Picture = Ui.IconOf(CurrencyType.SeedToken);
        _amount.Text = $"x{amount}";
    }

    public void Hide() => _bubble.Hide();
}
