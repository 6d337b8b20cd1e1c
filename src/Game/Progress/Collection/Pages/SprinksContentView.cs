namespace Sproutmere;

/// <summary>The page of the sprinklers.</summary>
public sealed class SprinksContentView : CollectionContentView<SprinksSprinklerView, SprinksSprinklerMenuView>
{
    private SprinklerManager _sprinklerManager;

    public override TabContentType TabContentType => TabContentType.Sprinklers;

    protected override string ScreenName => "deck_sprinks";
    protected override IEnumerable<int> AllTypes => _sprinklerManager.Repository.Infos.Select(info => (int)info.type);
    protected override float CardScale => 1.25f;

    public static SceneObject Template() => Template<SprinksContentView>(DeckType.Sprinkler, CurrencyType.Tool, 3, _ => null);

    public void Construct(SprinklerManager sprinklerManager, SignalBus signalBus)
    {
        _sprinklerManager = sprinklerManager;
        signalBus.Subscribe<SprinklerChosenSignal>(signal => Choose(signal.Type));
        signalBus.Subscribe<SprinklerUnlockedSignal>(signal => Welcome(signal.type));
    }
}

public sealed class SprinksSprinklerMenuView : CollectionMenuView<SprinksSprinklerView>;
