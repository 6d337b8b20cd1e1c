namespace Sproutmere;

/// <summary>The card of a sprinkler as the player has it.</summary>
public sealed class SprinksSprinklerView : CollectionCardView
{
    private SprinklerManager _manager;

    public SprinklerType Type { get; private set; }

    public override bool IsUpgradable => _manager.IsUpgradable(Type);
    public override CurrencyCardCostPair UpgradeCost => _manager.GetCurrentUpgradeCost(Type);

    protected override bool IsBound => Type != SprinklerType.Undefined;
    protected override ICardInfo Info => _manager.GetInfo(Type);
    protected override int Level => _manager.GetLevel(Type);
    protected override bool IsMaxed => _manager.IsMaxed(Type);
    protected override bool IsUnlockable => _manager.IsUnlockable(Type);
    protected override int? LevelToReach => _manager.GetLevelToReach(Type);

    public void Construct(SprinklerManager manager) => _manager = manager;

    public void SetType(SprinklerType type)
    {
        Type = type;
        UpdateView(false);
    }

    public override void SetType(int type) => SetType((SprinklerType)type);

    public override void OpenInfo() => SignalBus.Fire(new ShowSprinklerInfoPopupSignal(_manager.GetInfo(Type)));

    protected override void ShowFigure()
    {
        Card.ClassBadge = null;
        Card.SetFigure(Ui.Image($"board/{Type.Picture()}").Size(Card.FigureRoom * 0.84f));
    }
}
