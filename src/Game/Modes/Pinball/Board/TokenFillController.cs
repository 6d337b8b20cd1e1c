namespace Sproutmere.Pinball;

/// <summary>A target that fills a little with every hit. When it is full it pays, and starts again.</summary>
/// <param name="kind">As the map of the board calls it.</param>
public sealed class TokenFillController(string kind) : Component
{
    private readonly HitLight _light = HitLight.InWorld();
    private readonly Image _fill = Ui.Image($"pinball/target-{kind}-full", FillFrom.Bottom);
    private PinballSettings _settings;
    private PinballAudioManager _audio;
    private PinballRewardManager _rewards;
    private PinballBoard _board;
    private SceneObject _picture;

    private CurrencyType TokenType => kind == "tool" ? CurrencyType.Tool : CurrencyType.SeedToken;
    private float Fill => (float)_rewards.GetHits(TokenType) / _settings.GetTokenSettings(TokenType).hitsToFill;

    public void Construct(PinballSettings settings, PinballAudioManager audio, PinballRewardManager rewards, PinballBoard board) =>
        (_settings, _audio, _rewards, _board) = (settings, audio, rewards, board);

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
        _fill.Amount = Fill;
    }

    private void OnHit(Ball ball)
    {
        if (_board.IsCatchingUp)
            return;

        var isFull = _rewards.HitTarget(TokenType, ball.Multiplier, Object.ScreenPoint);
        _audio.PlayHit(MathF.Max(ball.Impact, 8), volume: 1, pitch: 1 + 0.5f * (isFull ? 1 : Fill));
        _picture.Transform.KillTweens();
        _picture.Transform.LocalScale = new(1 / PinballMap.Unit);
        _picture.Transform.PunchScale(0.2f / PinballMap.Unit, 0.25f);
        _fill.Amount = Fill;
        if (isFull)
            _light.Play();
    }
}
