using System.Diagnostics;
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>
/// Plays a level with the pointer, as a person does: looks at what stands on the screen, drags it and presses buttons. Everybody
/// merges what can be merged, plants where water comes, and spends all coins on new cards, unless his <see cref="PlayStyle"/> says otherwise.
/// </summary>
public sealed partial class ScriptedPlayer
{
    private const float FrameSeconds = 1 / 30f;
    private const float SecondsPerItem = 1.6f; // to look, choose and drag
    private const float DragSeconds = 0.4f;
    private const float SecondsPerClick = 0.5f;
    private const float SecondsPerPerk = 6; // to read three cards
    private const int MostMoves = 3; // in a row
    private const float LongestGame = 3600; // seconds; no level takes so long

    private readonly SilentGame _game;
    private readonly Randomness _random;
    private readonly FieldSense _sense;
    private readonly PerkSense _perkSense;
    private readonly PlayStyle _style;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private WaveState _wave;
    private bool _isBattlePaused;
    private int _purchases; // rerolls and rocks
    private bool _isChoosingPerk;
    private double _start; // of the first preparation, in seconds of the player
    private float _watchedSeconds;

    public ScriptedPlayer(SilentGame game, PlayStyle style = PlayStyle.Sensible)
    {
        (_game, _style, _random) = (game, style, new Randomness(game.Loop.Random.Seed));
        (_sense, _perkSense) = (new(game, opensRocks: style != PlayStyle.LeavesRocks), new(game));
        Report = new PlayReport { level = game.Service<ChapterManager>().EndlessLevelIndex, seed = _random.Seed, style = style, deck = game.DescribeDeck() };
        _start = Loop.Time.UnscaledSeconds;
        Listen();
        _ = new FightLog(game, Report.fights);
    }

    private GameLoop Loop => _game.Loop;
    private bool IsCareless => _style == PlayStyle.Careless;
    private bool TakesAnyPlace => _style is PlayStyle.Careless or PlayStyle.AnyPlace;
    private bool TakesAnyPerk => _style is PlayStyle.Careless or PlayStyle.AnyPerk;
    private bool Merges => _style is not (PlayStyle.NeverMerges or PlayStyle.Idle);
    private Battle Stage => _game.Service<StageManager>().ActiveStage;
    private PlaceableSelectionPopup Offer => Loop.Scene.Find<PlaceableSelectionPopup>();

    /// <summary>Whether a wave can be prepared now.</summary>
    public bool CanPrepare => _wave == WaveState.Constructing && Offer is { Shown: true };

    // Whoever continues a lost battle only sees its end.
    private bool IsRevivable => Loop.Scene.Find<RevivePopup>() is { Shown: true };

    private bool CanBuild => _wave == WaveState.Constructing && !IsRevivable || _wave == WaveState.Playing && _game.Service<BattleRules>().BuildsDuringFight;

    public PlayReport Report { get; }

    /// <summary>Whether battles begin before their pictures are painted, for simulations that nobody watches.</summary>
    public bool SkipsLoading { get; init; }

    /// <summary>Called in each frame of a fight.</summary>
    public event Action Fighting;

    public bool IsOver { get; private set; }

    /// <summary>Goes from the menu into the battle, up to the first offer. A battle that was left is continued.</summary>
    public void Start()
    {
        Loop.Open(SceneList.Template(Scenes.MainMenu));
        WaitForOffer();
    }

    /// <summary>The same for a stage of a side mode, which the player has chosen from its list.</summary>
    public void Start(GameMode mode, int stage)
    {
        (Report.mode, Report.level) = (mode, stage);
        Loop.Open(SceneList.Template(Scenes.MainMenu));
        _game.Do(() => _game.Service<GameModeManager>().Get<IStagedGameMode>(mode).StartStage(stage - 1));
        WaitForOffer();
    }

    private void WaitForOffer()
    {
        while (_wave != WaveState.Constructing)
        {
            // The very first level begins by itself. Later there may be news in the way.
            Wait(0.2f);
            if (SkipsLoading)
                _game.SkipLoading();
            else
                _game.FinishLoading();
            if ((_game.FindWords(continue_) ?? _game.FindWords(play)) is { } button)
                Click(button);
        }

        _start = Loop.Time.UnscaledSeconds;
    }

    /// <summary>From the menu to the end of the battle.</summary>
    public PlayReport Play()
    {
        Start();
        return PlayOn();
    }

    /// <summary>To the end of the battle.</summary>
    public PlayReport PlayOn()
    {
        while (!IsOver)
            TakeTurn();
        Report.gameSeconds = (float)Math.Round(Loop.Time.Seconds, 1);
        Report.watched = (int)Math.Round(100 * _watchedSeconds / (Loop.Time.UnscaledSeconds - _start));
        Report.wallMs = _clock.ElapsedMilliseconds;
        return Report;
    }

    /// <summary>From wherever the player is until a wave can be prepared. False if the battle is over before.</summary>
    public bool PlayTo(int wave)
    {
        if (Stage == null)
            Start();
        while (!IsOver && !(Stage.WaveIndex == wave && CanPrepare))
            TakeTurn();
        return !IsOver;
    }

    /// <summary>Until something has happened, or the battle is over.</summary>
    public void PlayWhile(Func<bool> goesOn)
    {
        while (!IsOver && Ask())
            TakeTurn();

        bool Ask()
        {
            using var _ = Loop.Enter();
            return goesOn();
        }
    }

    private void TakeTurn()
    {
        if (CanPrepare)
            PrepareWave();
        else if (Stage is EndlessMatchController endless)
            TakeTurn(endless);
        else if (Stage is PvPMatchController match)
            TakeTurn(match);
        else
            Wait(0.5f);
    }

    private void Listen()
    {
        var signals = _game.Signals;
        signals.Subscribe<WaveStateSignal>(signal => (_wave, Report.waves) = (signal.state, signal.total));
        signals.Subscribe<WaveEndedSignal>(_ => Report.wavesCleared++);
        signals.Subscribe<PlayerSoldierSpawnedSignal>(_ => Report.heroesSpawned++);
        signals.Subscribe<PlantMergeSignal>(_ => Report.merges++);
        signals.Subscribe<RerollSignal>(_ => _purchases++);
        signals.Subscribe<BlockerUnlockedSignal>(_ => _purchases++);
        signals.Subscribe<PerkActivatedSignal>(_ => Report.perks++);
        signals.Subscribe<BaseDestroyedSignal>(_ => Report.basesLost++);
        signals.Subscribe<GameplayPauseSignal>(signal => _isBattlePaused = signal.IsPaused);
        signals.Subscribe<StageEndedSignal>(signal => (Report.won, IsOver) = (signal.win, true));
    }

    /// <summary>Uses the offer, and begins the fight.</summary>
    public void PrepareWave()
    {
        if (_style != PlayStyle.Idle && !IsRevivable)
        {
            PlaceOffer();
            MergePlants();
            SpendCoins();
        }

        // The first press may only bring a piece of advice.
        while (_wave == WaveState.Constructing && !IsOver) // whoever continues a lost battle may only see its end
            Click(_game.FindWords(continue_anyways) ?? _game.FindWords(fight));
    }

    public void PlaceOffer()
    {
        if (!TakesAnyPlace)
            MovePlants();

        // A longer pipe first: it decides where plants drink.
        var cards = Offer.Object.FindAll<PlaceableItemView>().Where(IsFree).OrderBy(card => card.Settings.type == PlaceableType.Plant);
        foreach (var card in cards.ToArray())
        {
            if (ChooseSlot(card.Settings) is { } slot)
                Drag(card, slot);
        }
    }

    // The best soil is for the most grown.
    private void MovePlants()
    {
        for (var tries = 0; tries < MostMoves && !IsOver && CanBuild && _sense.ChooseMove() is var (from, to); tries++)
            Drag(() => PointAt(from), () => to.ScreenPoint);
    }

    // One card of the offer may cost an ad.
    private static bool IsFree(PlaceableItemView card) => !card.IsHidden && card.Object.FindAbove<StoreSelectionRVController>() == null;

    private Slot ChooseSlot(PlaceableSettings settings)
    {
        if (!TakesAnyPlace && settings.type == PlaceableType.Plant)
            return _sense.ChooseSlot(settings, Merges);

        var fitting = Stage.SlotsManagers.SelectMany(board => board.Slots)
            .Where(slot => slot.Type == settings.type && slot.TakesDrops && slot.CanPlaceSettings(settings)).ToArray();

        // Even the careless see that a plant without water sends nobody.
        var watered = fitting.Where(slot => slot is not PlantSlot plot || plot.SlotsManager.HasWater(plot.Ring)).ToArray();
        return watered.Length > 0 ? _random.Pick(watered) : fitting.Length > 0 ? _random.Pick(fitting) : null;
    }

    /// <summary>Merges whatever can be merged. A sensible player begins with the best pair.</summary>
    public void MergePlants()
    {
        var failed = new HashSet<(PlantSlot, PlantSlot)>();
        while (Merges && !IsOver && CanBuild && _sense.FindMerges().Except(failed).ToArray() is { Length: > 0 } pairs)
        {
            var (from, to) = TakesAnyPlace ? _random.Pick(pairs) : pairs[0];
            var merges = Report.merges;
            Drag(() => PointAt(from), () => to.ScreenPoint);
            if (Report.merges == merges)
                failed.Add((from, to));
        }
    }

    /// <summary>A rock out of the way if that is worth its coins, else other cards.</summary>
    private void SpendCoins()
    {
        while (TrySpend() && !IsOver)
        {
            PlaceOffer();
            MergePlants();
        }
    }

    private bool TrySpend()
    {
        var before = _purchases;
        if (_sense.ChooseBlocker(_game.Service<CurrencyManager>().Get(CurrencyType.Coin)) is { } blocker)
        {
            Wait(SecondsPerItem); // right after a wave the field still moves, perhaps below a tool
            if (blocker.CanBePaid) // a perk may have opened it
                Click(blocker);
        }

        if (_purchases == before && _game.Service<RerollController>().Has())
            Click(Offer.Object.Find<PriceButton>());
        return _purchases > before;
    }

    // Others may stand in front.
    private Vector2 PointAt(PlantSlot slot)
    {
        var plant = (PlaceablePlant)slot.SlottedPlaceable;
        var places =
            from y in new[] { 0, 40, 80, 120 }
            from x in new[] { 0, -70, 70 }
            let place = Vector2.Transform(new(x, y), plant.Transform.ToWorld)
            where slot.SlotsManager.FindPlant(place) == plant
            select place;
        return Loop.Display.ToScreen(places.FirstOrDefault(plant.Transform.Point));
    }

    public void Drag(IPart from, IPart to) => Drag(() => from.ScreenPoint, () => to.ScreenPoint);

    /// <param name="from">Where it is once the player has thought about it.</param>
    public void Drag(Func<Vector2> from, Func<Vector2> to)
    {
        Wait(SecondsPerItem - DragSeconds);
        var (start, end) = (from(), to());
        Loop.Input.MovePointer(start);
        Loop.Input.Press();
        var steps = (int)(DragSeconds / FrameSeconds);
        for (var step = 0; step <= steps; step++)
        {
            Loop.Input.MovePointer(Vector2.Lerp(start, end, (float)step / steps));
            _game.Step(FrameSeconds);
        }

        Loop.Input.Release();
        _game.Step(FrameSeconds);
    }

    private void Click(IPart button) => Click(button.ScreenPoint);

    public void Click(Vector2 point)
    {
        Loop.Input.MovePointer(point);
        Loop.Input.Press();
        _game.Step(FrameSeconds);
        Loop.Input.Release();
        Wait(SecondsPerClick);
    }

    /// <summary>Presses the first of these words that stands on the screen.</summary>
    public bool TryClick(params ReadOnlySpan<LocalizationKey> words)
    {
        foreach (var word in words)
        {
            if (_game.FindWords(word) is { } label)
            {
                Click(label);
                return true;
            }
        }

        return false;
    }

    /// <summary>Lets the game run, until the battle is over. Whatever was to be done waits for a perk that can be chosen.</summary>
    public void Wait(float seconds)
    {
        for (var end = Loop.Time.UnscaledSeconds + seconds; Loop.Time.UnscaledSeconds < end && !IsOver;)
        {
            var isFighting = _wave == WaveState.Playing && !_isBattlePaused;
            var frame = isFighting ? FrameSeconds : (float)GameTime.LongestFrame; // while nobody fights, nothing is so fast that it needs more
            _game.Step(frame);
            if (_wave == WaveState.Playing && !_isChoosingPerk)
                _watchedSeconds += frame;
            if (isFighting)
                Fighting?.Invoke();
            if (_isBattlePaused && !_isChoosingPerk && Loop.Scene.Find<PerkSelectionPopup>() is { Shown: true } popup)
                ChoosePerk(popup);
        }

        if (Loop.Time.UnscaledSeconds > LongestGame)
        {
            var enemies = Stage?.EnemySoldiers.Select(enemy => $"{enemy.Settings.type} at {enemy.Transform.Point}") ?? [];
            throw new TimeoutException($"After {LongestGame} seconds of play the battle is still open, with {string.Join(", ", enemies)}.");
        }
    }

    private void ChoosePerk(PerkSelectionPopup popup)
    {
        _isChoosingPerk = true;
        Wait(SecondsPerPerk);
        while (popup.Exists() && popup.Shown && !IsOver)
        {
            var cards = popup.Object.FindAll<PerkSelectionElement>().Where(card => card.IsActive && card.IsInteractable).ToArray();
            if (cards.Length == 0)
                Wait(SecondsPerClick); // it has been chosen
            else if (IsInFront(popup))
                Click(PickPerk(cards));
            else
                _game.Do(() => Loop.Back.GoBack());
        }

        _isChoosingPerk = false;
    }

    private PerkSelectionElement PickPerk(PerkSelectionElement[] cards)
    {
        if (TakesAnyPerk)
            return _random.Pick(cards);
        if (Stage is EndlessMatchController)
            return cards.MinBy(card => card.AssignedPerkData.Weight); // the rarest is the strongest

        var ofHeroes = _style == PlayStyle.HeroPerks ? Array.FindAll(cards, card => card.AssignedPerkData is CharacterPerkData) : [];
        return (ofHeroes.Length > 0 ? ofHeroes : cards).MaxBy(card => _perkSense.Judge(card.AssignedPerkData));
    }

    private bool IsInFront(IPopup popup)
    {
        using var _ = Loop.Enter();
        return PopupManager.Instance.Front == popup;
    }
}

/// <summary>What became of a level. The names are those of the printed line.</summary>
public sealed class PlayReport
{
    [JsonConverter(typeof(StringEnumConverter))] public GameMode mode = GameMode.Default;

    /// <summary>The player's level, or the number of the stage in a side mode.</summary>
    public int level;
    public int seed;
    [JsonConverter(typeof(StringEnumConverter))] public PlayStyle style;
    public string deck;
    public bool won;
    public int waves;
    public int wavesCleared;
    public float gameSeconds;

    /// <summary>How much of the battle went on without anything to decide or to do, in percent.</summary>
    public int watched;

    public int heroesSpawned;
    public int merges;
    public int perks;
    public int basesLost;
    public long wallMs;
    public List<WaveReport> fights = [];

    /// <summary>Null if nobody watched.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public ViewReport view;

    /// <summary>The wave in which the game was closed, or null.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public int? quitWave;

    /// <summary>What was not as before when the battle was continued.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public IReadOnlyList<string> differences;
}
