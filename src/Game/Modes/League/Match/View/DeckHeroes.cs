namespace Sproutmere;

/// <summary>The heroes of a deck side by side. Free places are dark.</summary>
public sealed class DeckHeroes : Component
{
    private const int Places = 5;
    private const float PopSeconds = 0.25f;
    private const float SecondsBetween = 0.06f;

    private readonly HeroCard[] _cards = [.. Enumerable.Range(0, Places).Select(_ => Ui.SlotCard())];
    private SoldierManager _soldierManager;

    public static DeckHeroes Template() => Ui.View<DeckHeroes>(row => Ui.Row(20,
        [.. row._cards.Select(card => Ui.Patch(TextStyle.InkColor.WithAlpha(0.35f), corner: 26).Size(176, 182).With(card).Object)]));

    public void Construct(SoldierManager soldierManager) => _soldierManager = soldierManager;

    /// <param name="heroes">From left to right. Below 0 for a free place.</param>
    /// <param name="variantIndex">The look of all of them. Null for what the player has chosen.</param>
    public void Show(IEnumerable<SoldierType> heroes, int? variantIndex = null)
    {
        foreach (var card in _cards)
            card.Object.Active = false;
        foreach (var (card, type) in _cards.Zip(heroes).Where(place => place.Second >= 0))
        {
            var info = _soldierManager.GetInfo(type);
            card.ShowOnlyHero(withLevel: true);
            card.ClassSign.Object.Active = card.Object.Active = true;
            (card.Rarity, card.Level, card.ClassBadge) = (info.rarity, _soldierManager.GetLevel(type), LocalizedClass.GetBadge(info.@class));
            card.SetHero(_soldierManager.GetVariantInfo(type, variantIndex));
            card.Transform.LocalScale = Vector2.Zero;
        }
    }

    public void PopIn()
    {
        foreach (var (index, card) in _cards.Index())
            card.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Delay(index * SecondsBetween);
    }
}
