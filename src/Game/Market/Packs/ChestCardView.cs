namespace Sproutmere;

/// <summary>A reward on a large card: a hero, a sprinkler, or anything else with its name.</summary>
public sealed class ChestCardView : Component
{
    private const float RoomForPicture = 150;
    private const float AheadSeconds = 0.2f;
    private const float CountSeconds = 0.4f;

    internal HeroCard Card;

    private RewardManager _rewardManager;
    private CardManager _cardManager;
    private SoldierManager _soldiers;
    private SprinklerManager _sprinklers;
    private int _cardsNeeded;
    private bool _isLastLevel;

    public RewardData RewardData { get; private set; }

    public Rarity Rarity { get; private set; }

    public bool IsNew
    {
        get;
        set => Card.IsNew = field = value;
    }

    public void Construct(RewardManager rewardManager, CardManager cardManager, SoldierManager soldiers, SprinklerManager sprinklers) =>
        (_rewardManager, _cardManager, _soldiers, _sprinklers) = (rewardManager, cardManager, soldiers, sprinklers);

    /// <param name="isOwned">Whether the player already has these cards; otherwise they are added to the counter.</param>
    public void SetReward(RewardData reward, bool isOwned = true)
    {
        RewardData = reward;
        Card.Rarity = Rarity = _rewardManager.GetRewardRarity(reward);
        Card.Amount = RewardManager.GetAmountText(reward);
        if (reward.type == RewardType.Cards && reward.cards.cardType == PlaceableType.Sprinkler)
            ShowSprinkler(_sprinklers.GetInfo(reward.cards.sprinklerType));
        else if (reward.type == RewardType.Cards)
            ShowHero(_soldiers.GetInfo(reward.cards.soldierType));
        else
            ShowThing(reward);
        if (reward.type == RewardType.Cards)
            ShowCards(_cardManager.Get(reward.cards.card) + (isOwned ? 0 : reward.GetAmount()));
    }

    /// <summary>Shows how many cards there were without the new ones, until these are counted.</summary>
    public void HoldCardsBack()
    {
        if (RewardData.type == RewardType.Cards)
            ShowCards(_cardManager.Get(RewardData.cards.card) - RewardData.GetAmount());
    }

    /// <summary>Counts the new cards up one by one. White shows before how far they lead.</summary>
    public void CountCards()
    {
        if (RewardData.type != RewardType.Cards)
            return;

        var have = _cardManager.Get(RewardData.cards.card);
        var before = have - RewardData.GetAmount();
        this.Sequence()
            .Append(this.Animate(before, have, AheadSeconds, ShowAhead))
            .Append(this.Count(before, have, CountSeconds, Count))
            .Join(Card.Transform.ShakePosition(5, CountSeconds, vibrato: 25))
            .Unscaled();

        void Count(int cards)
        {
            ShowCards(cards);
            ShowAhead(have);
        }
    }

    private void ShowAhead(float cards) => Card.Counter.ShowAhead(cards / _cardsNeeded);

    private void ShowCards(int cards) => Card.SetCards(cards, _cardsNeeded, _isLastLevel);

    private void ShowHero(SoldierInfo hero)
    {
        Card.Name = LocalizationService.Get(hero.title);
        Card.ClassBadge = LocalizedClass.GetBadge(hero.@class);
        Card.SetHero(_soldiers.GetVariantInfo(hero.type));
        Card.Level = _soldiers.GetLevel(hero.type);
        _cardsNeeded = _soldiers.GetCurrentUpgradeCost(hero.type).cardCost;
        _isLastLevel = _soldiers.IsMaxed(hero.type);
    }

    private void ShowSprinkler(SprinklerInfo sprinkler)
    {
        Card.Name = LocalizationService.Get(sprinkler.title);
        Card.ClassBadge = null;
        Card.SetFigure(Ui.Image($"board/{sprinkler.type.Picture()}").Size(RoomForPicture));
        Card.Level = _sprinklers.GetLevel(sprinkler.type);
        _cardsNeeded = _sprinklers.GetCurrentUpgradeCost(sprinkler.type).cardCost;
        _isLastLevel = _sprinklers.IsMaxed(sprinkler.type);
    }

    private void ShowThing(RewardData reward)
    {
        Card.Name = _rewardManager.GetTitle(reward);
        Card.ClassBadge = null;
        Card.SetFigure(Ui.Image(_rewardManager.GetLargeIcon(reward)).Size(RoomForPicture));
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
