namespace Sproutmere;

/// <summary>Tweens, effects and sounds.</summary>
internal sealed class MotionPage : TabContentUI
{
    private const float FigureHeight = 140;
    private const float RunnerWay = 240;

    private static readonly Ease[] Eases = [Ease.Linear, Ease.InOutSine, Ease.OutQuart, Ease.OutBack, Ease.OutElastic, Ease.OutBounce];

    private static readonly (string Icon, AudioType Type)[] Sounds =
    [
        ("icons/cards", AudioType.CardReveal),
        ("icons/star", AudioType.LevelUpOpen),
        ("icons/shovel", AudioType.DynamiteExplosion),
    ];

    private static readonly (string Name, Action<Rig> Begin)[] Looks =
    [
        ("Tint", it => it.Look = new() { Tint = Color.Parse("#8CC6FF") }),
        ("Grey", it => it.Look = new() { Grey = 1 }),
        ("FlashTo", it => it.FlashTo(Color.White, 0.4f).Loops(-1, LoopType.Yoyo)),
        ("Glint", it => it.Glint(1.4f).Loops(-1)),
        ("DissolveTo", it => it.DissolveTo(1, 2).Loops(-1, LoopType.Yoyo)),
        ("FadeTo", it => it.FadeTo(0.2f, 1).Loops(-1, LoopType.Yoyo)),
    ];

    private readonly List<(UiRect Runner, Ease Ease)> _runners = [];
    private readonly List<(Rig Model, Action<Rig> Begin)> _models = [];
    private readonly Attractor _jar = new();
    private CoinJar _coinJar;
    private SignalBus _signalBus;
    private Label _coinText;
    private Engine.Effect _coins;
    private BaseButton _coinsButton;
    private BaseButton _musicButton;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static MotionPage Template() => Ui.View<MotionPage>(page => Exhibit.Page("ui/back-epic", "Motion",
        Exhibit.Card("Tweens", "MoveTo, ScaleTo, PunchScale and many more, each with an Ease",
            Ui.Grid(2, 12, [.. Eases.Select(page.Track)])),
        Exhibit.Card("Looks", "Every picture and figure has a Look, which tweens can change.",
            Ui.Row(6, [.. Looks.Select(page.Show)])),
        Exhibit.Card("Effects", "Artists describe particles in content/effects.",
            Ui.Row(6, [.. new[] { "burning", "healing", "frosty", "sparkle", "poisoned", "stunned" }.Select(Playing)])),
        Ui.Row(18, Align.Stretch,
            Exhibit.Card("Flights", "Effect.WhenArrived",
                Ui.Row(20,
                    (page._coinsButton = Ui.Button(Ui.Label("Harvest", 40), ButtonColor.Gold)).Size(230, 116).With(page._coins = Ui.Effect("coins")),
                    Ui.Counter(CurrencyType.Coin, Ui.Image("icons/coin").Also(page._jar), page._coinText = Ui.Label("0", 40)))).Grow(),
            Exhibit.Card("Sounds", "AudioManager",
                Ui.Row(10, [.. Sounds.Select(SoundButton), page._musicButton = Ui.IconButton("icons/music")]).Height(116)).Grow()),
        Exhibit.Card("Entrances", "UIAnimation, step by step, and a UIMoveSpriteAnimation", Parade())));

    public void Construct(CoinJar coinJar, SignalBus signalBus) => (_coinJar, _signalBus) = (coinJar, signalBus);

    protected override void OnCreated()
    {
        _coins.Attractor = _jar;
        _coinsButton.Clicked += Harvest;
        _musicButton.Clicked += SwitchMusic;
        foreach (var (model, begin) in _models)
            begin(model);
        foreach (var (runner, ease) in _runners)
        {
            this.Sequence()
                .Append(runner.MoveAnchoredXTo(RunnerWay, 1.2f).Ease(ease)).Wait(0.5f)
                .Append(runner.MoveAnchoredXTo(0, 1.2f).Ease(ease)).Wait(0.5f)
                .Loops(-1);
        }
    }

    // Show the present state first, then listen.
    protected override void OnEnabled()
    {
        _coinText.Number = _coinJar.Coins;
        _signalBus.Subscribe<CoinsAddedSignal>(OnCoinsAdded);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CoinsAddedSignal>(OnCoinsAdded);
        AudioManager.Instance.StopMusic(AudioType.MenuMusic);
    }

    private void Harvest()
    {
        var coins = _coinJar.CoinsPerHarvest;
        _coins.Emit(coins);
        _coins.WhenArrived(() => _coinJar.Add(coins));
    }

    private void OnCoinsAdded(CoinsAddedSignal signal)
    {
        _coinText.CountTo(signal.Coins, seconds: 0.5f);
        AudioManager.Instance.PlaySound(AudioType.CoinCollect);
    }

    private void SwitchMusic()
    {
        if (AudioManager.Instance.IsMusicPlaying(AudioType.MenuMusic))
            AudioManager.Instance.StopMusic(AudioType.MenuMusic);
        else
            AudioManager.Instance.PlayMusic(AudioType.MenuMusic);
    }

    private static SceneObject Parade()
    {
        var basket = Ui.Image("icons/offer/harvest").Size(100);
        var star = Ui.Image("icons/star").Size(90);
        var burst = new UIMoveSpriteAnimation(() => Ui.Image("icons/coin").Size(44), basket);
        var turn = new UIRotationAnimation(-72, 0) { Duration = 0.5f };
        var grow = new UIScaleAnimation(0.6f, 1) { Duration = 0.4f, Next = turn };
        var come = new UIMoveAnimation(new(60, -55), new(330, -55)) { Duration = 0.6f, StartsAtFrom = true, Next = grow };
        var again = Ui.Button(Ui.Label("Enter", 40));
        again.Clicked += () =>
        {
            come.ResetToFrom();
            come.Animate(burst.PlayAnimation);
        };
        return Ui.Row(40, again.Size(200, 110), Ui.Area(star.Also(come).Also(grow).Also(turn).Also(burst).CentreAt(330, 55)).Size(420, 110), basket);
    }

    private SceneObject Track(Ease ease)
    {
        var runner = Ui.Image("icons/avatar/carrot").Size(60).At(left: 0);
        _runners.Add((runner.Rect, ease));
        var track = Ui.Image("ui/progress-track").Size(RunnerWay + 60, 36).With(runner);
        return Ui.Row(0, Ui.Words($"{ease}", 28).Width(160), track).Size(470, 62);
    }

    private SceneObject Show((string Name, Action<Rig> Begin) look)
    {
        var figure = Ui.Figure("tomato", FigureHeight);
        _models.Add((figure, look.Begin));
        return Standing(look.Name, figure);
    }

    private static SceneObject Playing(string effect) =>
        Standing(effect, Ui.Figure("carrot", FigureHeight), Small(Ui.Effect(effect, playsWhenShown: true)));

    // Effects are drawn to go with characters in their full size.
    private static Engine.Effect Small(Engine.Effect effect)
    {
        effect.Transform.LocalScale = new(FigureHeight / Cast.Get("carrot").Height);
        return effect;
    }

    private static SceneObject Standing(string name, params ReadOnlySpan<SceneObject> things)
    {
        var place = Ui.Area().Size(155, 170);
        foreach (var thing in things)
            place.With(thing.CentreAt(77, 160));
        return Exhibit.Named(name, place);
    }

    private static SceneObject SoundButton((string Icon, AudioType Type) sound)
    {
        var button = Ui.IconButton(sound.Icon);
        button.ClickSound = sound.Type;
        return button;
    }
}
