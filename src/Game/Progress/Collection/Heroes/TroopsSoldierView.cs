namespace Sproutmere;

/// <summary>The card of a hero as the player has it.</summary>
public sealed class TroopsSoldierView : CollectionCardView
{
    private BaseButton _addUniversalCardButton;
    private SoldierManager _manager;

    public SoldierType Type { get; private set; }

    /// <summary>For lessons that point at it. Null on cards that don't offer it.</summary>
    internal BaseButton AddUniversalCardButton => _addUniversalCardButton;

    public override bool IsUpgradable => _manager.IsUpgradable(Type);
    public override CurrencyCardCostPair UpgradeCost => _manager.GetCurrentUpgradeCost(Type);

    protected override bool IsBound => Type != SoldierType.Undefined;
    protected override ICardInfo Info => _manager.GetInfo(Type);
    protected override int Level => _manager.GetLevel(Type);
    protected override bool IsMaxed => _manager.IsMaxed(Type);
    protected override bool IsUnlockable => _manager.IsUnlockable(Type);
    protected override int? LevelToReach => _manager.GetLevelToReach(Type);

    public void Construct(SoldierManager manager) => _manager = manager;

    /// <summary>Adds a button for wild cards, which appears when they are of use.</summary>
    public void OfferUniversalCards()
    {
        _addUniversalCardButton = Ui.PlusButton().Size(64).CentreAt(214, 304);
        _addUniversalCardButton.Clicked += () => SignalBus.Fire(new OpenUniversalCardPopupSignal(_manager.GetInfo(Type)));
        Card.With(_addUniversalCardButton);
    }

    public override void ShowOffers()
    {
        base.ShowOffers();
        OfferUniversalCards();
    }

    public void SetType(SoldierType type)
    {
        Type = type;
        UpdateView(false);
    }

    public override void SetType(int type) => SetType((SoldierType)type);

    public override void OpenInfo() => SignalBus.Fire(new ShowCharacterInfoPopupSignal(_manager.GetInfo(Type)));

    protected override void ShowFigure()
    {
        Card.ClassBadge = LocalizedClass.GetBadge(_manager.GetInfo(Type).@class);
        Card.SetHero(_manager.GetVariantInfo(Type));
    }

    protected override void ShowCards()
    {
        base.ShowCards();
        ShowUniversalCardButton();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SignalBus.Subscribe<HeroSkinChangedSignal>(OnSkinChanged);
        SignalBus.Subscribe<UniversalCardChangedSignal>(OnUniversalCardsChanged);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        SignalBus.Unsubscribe<HeroSkinChangedSignal>(OnSkinChanged);
        SignalBus.Unsubscribe<UniversalCardChangedSignal>(OnUniversalCardsChanged);
    }

    private void OnSkinChanged(HeroSkinChangedSignal signal)
    {
        if (signal.type == Type)
            UpdateView(false);
    }

    private void OnUniversalCardsChanged(UniversalCardChangedSignal signal) => ShowUniversalCardButton();

    private void ShowUniversalCardButton() => _addUniversalCardButton?.Object.Active = IsBound && _manager.CanUseUniversalCards(Type);
}
