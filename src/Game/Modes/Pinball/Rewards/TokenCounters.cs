namespace Sproutmere.Pinball;

/// <summary>Appear when a target pays, so that the player sees what he has now.</summary>
public sealed class TokenCounters : Component
{
    private const float SecondsToSee = 2.5f;

    private readonly Dictionary<CurrencyType, CurrencyLabel> _counters = new[] { CurrencyType.SeedToken, CurrencyType.Tool }
        .ToDictionary(type => type, type => Ui.CurrencyLabel(type, hasShop: false));
    private SignalBus _signalBus;

    public static TokenCounters Template() => Ui.View<TokenCounters>(tokens =>
        Ui.Row(60, [.. tokens._counters.Values.Select(counter => counter.Also(new Group { Alpha = 0, BlocksPointer = false, FadesAsOne = false }).Object)]));

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    public Attractor AttractorOf(CurrencyType type) => _counters[type].Attractor;

    protected override void OnCreated() => _signalBus.Subscribe<TokenFilledSignal>(signal =>
    {
        var group = _counters[signal.TokenType].Object.Get<Group>();
        group.KillTweens();
        group.FadeTo(1, 0.2f);
        group.FadeTo(0, 0.4f).Delay(SecondsToSee);
    });
}
