namespace Sproutmere.Pinball;

/// <summary>A target that fills a little with every hit. When it is full it pays, and starts again.</summary>
/// <param name="kind">As the map of the board calls it.</param>
public sealed class TokenFillController(string kind) : Component
{
    private readonly HitLight _light = HitLight.InWorld();
    private readonly Image _fill = Ui.Image($"pinball/target-{kind}-full", FillFrom.Bottom);
    private PinballManager _pinball;
    private PinballSettings _settings;
    private PinballAudioManager _audio;
    private SignalBus _signalBus;
    private IStorage _storage;
    private SceneObject _picture;

    private CurrencyType TokenType => kind == "tool" ? CurrencyType.Tool : CurrencyType.SeedToken;
    private string SaveKey => $"Token_{TokenType}";

    private int Hits
    {
        get => _pinball.PinballData.tokenFills.GetValueOrDefault(SaveKey);
        set => _pinball.PinballData.tokenFills[SaveKey] = value;
    }

    public void Construct(PinballManager pinball, PinballSettings settings, PinballAudioManager audio, SignalBus signalBus, IStorage storage) =>
        (_pinball, _settings, _audio, _signalBus, _storage) = (pinball, settings, audio, signalBus, storage);

    protected override void OnCreated()
    {
        _picture = new SceneObject("Picture").Also(new Canvas { InWorld = true, Order = PinballBoard.Things })
            .With(new Sprite { Picture = Art.Get($"pinball/target-{kind}-empty") }.Put(), _fill.Put(0, -3));
        _picture.Transform.LocalScale = new(1 / PinballMap.Unit);
        this.With(_light, _picture);
        Object.Get<CircleCollider>().Entered += other =>
        {
            if (other.Object.Get<Ball>() is { } ball)
                OnHit(ball);
        };
        Show();
    }

    private void OnHit(Ball ball)
    {
        var token = _settings.GetTokenSettings(TokenType);
        Hits++;
        _storage.Save(true);
        _audio.PlayHit(MathF.Max(ball.Impact, 8), volume: 1, pitch: 1 + 0.5f * Hits / token.hitsToFill);
        _picture.Transform.KillTweens();
        _picture.Transform.LocalScale = new(1 / PinballMap.Unit);
        _picture.Transform.PunchScale(0.2f / PinballMap.Unit, 0.25f);
        if (Hits >= token.hitsToFill)
        {
            Hits = 0;
            _light.Play();
            _signalBus.Fire(new TokenFilledSignal(Object.ScreenPoint, TokenType, token.reward.MultiplyRewardAmount(ball.Multiplier)));
        }

        Show();
    }

    private void Show() => _fill.Amount = (float)Hits / _settings.GetTokenSettings(TokenType).hitsToFill;
}
