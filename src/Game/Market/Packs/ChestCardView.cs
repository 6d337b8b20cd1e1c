namespace Sproutmere;

/// <summary>A reward on a large card: a hero, a sprinkler, or anything else with its name.</summary>
public sealed class ChestCardView : Component
{
    private const float RoomForPicture = 150;

    internal HeroCard Card;

    private RewardManager _rewardManager;
    private SoldierRepository _soldiers;
    private SprinklerRepository _sprinklers;

    public RewardData RewardData { get; private set; }

    public bool IsNew
    {
        get;
        set => Card.IsNew = field = value;
    }

    public void Construct(RewardManager rewardManager, SoldierRepository soldiers, SprinklerRepository sprinklers) =>
        (_rewardManager, _soldiers, _sprinklers) = (rewardManager, soldiers, sprinklers);

    public void SetReward(RewardData reward)
    {
        RewardData = reward;
        Card.Rarity = _rewardManager.GetRewardRarity(reward);
        Card.Amount = RewardManager.GetAmountText(reward);
        if (reward.type == RewardType.Cards && reward.cards.cardType == PlaceableType.Sprinkler)
            ShowSprinkler(_sprinklers.GetInfo(reward.cards.sprinklerType));
        else if (reward.type == RewardType.Cards)
            ShowHero(_soldiers.GetInfo(reward.cards.soldierType));
        else
            ShowThing(reward);
    }

    private void ShowHero(SoldierInfo hero)
    {
        Card.Name = LocalizationService.Get(hero.title);
        Card.ClassBadge = Art.Get($"icons/class/{(hero.@class == SoldierClass.DPS ? "damage" : $"{hero.@class}".ToLowerInvariant())}-badge");
        Card.SetHero(hero.type.Figure());
        Card.Level = 1;
    }

    private void ShowSprinkler(SprinklerInfo sprinkler)
    {
        Card.Name = LocalizationService.Get(sprinkler.title);
        Card.ClassBadge = null;
        Card.SetFigure(Ui.Image(sprinkler.type == SprinklerType.Basic ? "board/sprinkler" : $"board/{sprinkler.type.Picture()}").Size(RoomForPicture));
        Card.Level = 1;
    }

    private void ShowThing(RewardData reward)
    {
        Card.Name = RewardManager.GetTitle(reward);
        Card.ClassBadge = null;
        Card.SetFigure(Ui.Image(_rewardManager.GetIcon(reward).Name).Size(RoomForPicture));
        Card.LevelSign.Object.Active = Card.Counter.Object.Active = false;
    }
}

partial class Ui
{
    public static ChestCardView RewardCard()
    {
        var card = HeroCard();
        return card.Object.Add(new ChestCardView { Card = card });
    }
}
