namespace Sproutmere;

/// <summary>The tray at the foot of the screen: the player's coins, and the cards that he buys with them.</summary>
public sealed class EndlessDeckController : Component, ISceneService
{
    private const float CardSize = 0.94f;
    private const float AlphaWithTool = 0.35f;
    private const float FadeSeconds = 0.25f;

    private readonly EndlessDeckItem[] _views = [.. Enumerable.Range(0, EndlessDeck.Size).Select(_ => EndlessDeckItem.Template())];
    private Group _cards;
    private HammerManager _hammer;
    private ShovelManager _shovel;

    public IReadOnlyList<EndlessDeckItem> Views => _views;

    public EndlessCoinBar CoinBar { get; private set; }

    /// <summary>Where the next card will lie.</summary>
    public EndlessDeckItem FreePlace => Array.Find(_views, view => view.Settings == null);

    public static EndlessDeckController Template() => Ui.View<EndlessDeckController>(tray => Ui.Area(
        Ui.Image("ui/tray").At(bottom: -146).Solid(),
        (tray.CoinBar = EndlessCoinBar.Template()).At(left: 0, bottom: 226),
        tray._cards = Ui.Group(
            Ui.Row(38, [.. tray._views.Select(view => Ui.Scaled(CardSize, view))]).CentreAt(540, Screen.Height - 122))));

    public void Construct(EndlessDeck deck, HammerManager hammer, ShovelManager shovel)
    {
        (_hammer, _shovel) = (hammer, shovel);
        deck.OnCardAdded += card => FreePlace.Setup(card);
        hammer.OnStateChanged += OnToolChanged;
        shovel.OnStateChanged += OnToolChanged;
    }

    protected override void OnCreated()
    {
        foreach (var view in _views)
            view.OnRefused += CoinBar.Coins.Highlight;
    }

    // The player has only one hand.
    private void OnToolChanged()
    {
        _cards.Interactable = !_hammer.IsActive && !_shovel.IsActive;
        _cards.FadeTo(_cards.Interactable ? 1 : AlphaWithTool, FadeSeconds);
    }
}
