using Sproutmere.LuckyDefense;

namespace Sproutmere;

/// <summary>The menu's page of side modes: a card for each that there is, in the order in which they open.</summary>
public sealed class GameModeContentView : TabContentUI
{
    private ScrollView _content;
    private Column _cards;
    private GameModeManager _manager;
    private SignalBus _signalBus;

    public override TabContentType TabContentType => TabContentType.GameModes;

    protected override string ScreenName => "main_tab_game_modes";

    public static SceneObject Template() => Ui.View<GameModeContentView>(page => Ui.Area(
        Ui.Image("board/chapter-meadow-back").Fill(),
        Ui.Rays(2600, Color.White.WithAlpha(0.2f)).CentreAt(540, 500),
        Ui.Image("board/chapter-meadow-front").Fill(),
        (page._content = Ui.Scroll(page._cards = Ui.Column(26))).At(0, 134, 0, 190),
        Ui.EnergyLabel(EnergyType.GameMode).Object.At(left: 48, top: 38),
        Ui.CurrencyLabel(CurrencyType.Gem).At(left: 360, top: 38)));

    public void Construct(GameModeManager manager, SignalBus signalBus) => (_manager, _signalBus) = (manager, signalBus);

    /// <summary>Leads to a mode, as its card does.</summary>
    public void Open(GameMode mode) => _cards.Object.FindAll<GameModeCardView>().Find(card => card.Data.GameMode == mode).Open();

    protected override void OnInit()
    {
        _cards.Padding = new(0, 16, 0, 60);
        foreach (var data in _manager.GetGameModes())
        {
            if (_manager.Get(data.GameMode) is { } module)
                _cards.With(CreateCard(data, module));
        }

        Object.Add(new NewDay(UpdateCards)); // the chances come back
    }

    protected override void OnShow()
    {
        _content.NormalizedPosition = Vector2.One;
        UpdateCards();
    }

    protected override void OnEnabled() => _signalBus.Subscribe<GameModesEnergyChangedSignal>(OnEnergyChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<GameModesEnergyChangedSignal>(OnEnergyChanged);

    // What one mode takes can be missing in another.
    private void OnEnergyChanged(GameModesEnergyChangedSignal _) => UpdateCards();

    private void UpdateCards()
    {
        foreach (var card in _cards.Object.FindAll<GameModeCardView>())
            card.UpdateView();
    }

    // A mode that shows more of itself has a line here.
    private static GameModeCardView CreateCard(GameModeData data, IGameModeModule module) => module switch
    {
        PvPManager => GameModeCardView.Template<PvPModeCardView>(data),
        LuckyDefenseManager => GameModeCardView.Template<LuckyDefenseCardView>(data),
        IStagedGameMode => GameModeCardView.Template<StagedModeCardView>(data),
        _ => GameModeCardView.Template<GameModeCardView>(data),
    };
}
