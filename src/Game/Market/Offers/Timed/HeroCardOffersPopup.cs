using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>First the player chooses a hero, then how large a stack of his cards.</summary>
public sealed class HeroCardOffersPopup : LimitedOfferPopup, IOnDemand
{
    public const int MostHeroes = 3;

    private const float TurnSeconds = 0.12f;
    private const float StackWidth = 220;
    private const float StackHeight = 290;
    private const float CardScale = 0.86f;

    private readonly Row _heroes = Ui.Row(28);
    private readonly Row _tiers = Ui.Row(17);
    private readonly Dictionary<SoldierType, HeroCardOfferHeroButton> _choices = [];
    private readonly List<SceneObject> _stacks = []; // a larger one for each tier
    private HeroCardOffersManager _manager;
    private SoldierRepository _soldiers;

    protected override LimitedOffer Offer => _manager;
    protected override string ScreenName => "popup_hero_card_offers";

    public static SceneObject Template() => Ui.Popup<HeroCardOffersPopup>(popup =>
    [
        Ui.Title(hero_card_offer_title),
        Ui.OfferTime(popup.RemainingTime),
        popup._heroes.Unstretched(),
        popup._tiers.Unstretched(),
    ]);

    public void Construct(HeroCardOffersManager manager, SoldierRepository soldiers) => (_manager, _soldiers) = (manager, soldiers);

    protected override void OnInit()
    {
        foreach (var hero in _manager.Heroes)
        {
            var choice = _choices[hero] = Ui.HeroChoice(_soldiers.GetInfo(hero));
            choice.Clicked += () => Choose(hero);
            _heroes.With(choice);
        }

        foreach (var tier in _manager.Tiers)
            _tiers.With(CreateTier(tier, isBest: tier == _manager.Tiers[^1]));
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        ShowChoice();
        foreach (var stack in _stacks)
            Fill(stack);
    }

    private SceneObject CreateTier(HeroCardOfferTierData tier, bool isBest)
    {
        var (stack, value) = (Ui.Area().Size(StackWidth, StackHeight), Ui.ValueBadge(112));
        var button = Ui.Button(Ui.Label(_manager.GetPriceText(tier.product), 46), isBest ? ButtonColor.Gold : ButtonColor.Green);
        button.Clicked += () => _manager.Buy(tier, () => Leave(Task.CompletedTask));
        value.Value = tier.offerValue;
        _stacks.Add(stack);
        return Ui.Column(20, Align.Stretch,
                stack.Unstretched(),
                Ui.Label(cards_with_parameter, 42).SetValue(tier.cardAmount),
                Ui.Gain($"<sprite={CurrencySettings.Of(CurrencyType.SeedToken).atlasIndex}> +{tier.seedTokenBonus}", 38),
                button.Height(96))
            .On("icons/rarity/square-epic", new(16, 26, 16, 26)).Width(258)
            .With(value.At(left: -26, top: -30).Free()).Object;
    }

    private void Choose(SoldierType hero)
    {
        _manager.SelectedHero = hero;
        ShowChoice();
        foreach (var stack in _stacks)
        {
            stack.Transform.ScaleTo(new Vector2(0, 1), TurnSeconds).Unscaled().Then(() =>
            {
                Fill(stack);
                stack.Transform.ScaleTo(Vector2.One, TurnSeconds).Unscaled();
            });
        }
    }

    private void ShowChoice()
    {
        foreach (var (hero, choice) in _choices)
            choice.IsSelected = hero == _manager.SelectedHero;
    }

    private void Fill(SceneObject stack)
    {
        var hero = _soldiers.GetInfo(_manager.SelectedHero);
        stack.DestroyChildren();
        for (var i = _stacks.IndexOf(stack); i >= 0; i--)
        {
            var card = Ui.HeroCard();
            stack.With(Ui.Scaled(CardScale, card).CentreAt(StackWidth / 2 + i * 7, StackHeight / 2 - i * 6).Turn(i * -4));
            (card.Rarity, card.Name) = (hero.rarity, LocalizationService.Get(hero.title));
            card.ClassBadge = LocalizedClass.GetBadge(hero.@class);
            card.SetHero(hero.type.Figure());
            card.ShowOnlyHero();
        }
    }
}
