using Pelico.Sdk.Analytics;
using Sproutmere.Engine;
using Sproutmere.Farm;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Somebody who lives with the game: he opens it some times a day, follows his habits as long as he has time, and closes it again.
/// Now and then he closes it in the middle of something, and comes back at once.
/// </summary>
public sealed class LivingPlayer : IDisposable
{
    private const float FrameSeconds = (float)GameTime.LongestFrame; // in the menu nothing is so fast that it needs more
    private const float QuietSeconds = 2; // after which nothing more shows itself in the menu
    private const float SecondsPerDeed = 3; // to look, decide and press
    private const float SecondsPerLook = 2; // at whatever opens, before he leaves it
    private const float Patience = 120; // seconds in which any popup must have gone
    private const float MinutesBetweenQuits = 25; // in the middle of something, on average
    private const float MinutesPerRound = 2; // through garden and farm; battles of side modes wait for the evening

    private static readonly DateTime FirstDay = new(2026, 3, 2, 0, 0, 0, DateTimeKind.Utc);

    private readonly int _seed;
    private readonly Lifestyle _lifestyle;
    private readonly StreamWriter _events; // every report about him; null if nobody keeps them
    private readonly Randomness _random;
    private readonly Ledger _ledger = new();
    private readonly List<IHabit> _needs = [new CampaignHabit(), new CollectionHabit()];

    /// <summary>Nobody has to do these, and they cost nothing.</summary>
    private readonly IHabit[] _extras =
    [
        new SpeedHabit(), new GiftsHabit(), new MissionsHabit(), new PassHabit<BattlePassManager>("battle"), new RunesHabit(), new ArtifactsHabit(),
        new ShopHabit(), new TrailHabit<ShopChainOffersSectionManagerV1>(), new TrailHabit<ShopChainOffersSectionManagerV2>(),
    ];

    /// <summary>Those around the side modes, for which he takes some time of their own.</summary>
    private readonly IHabit[] _sideHabits =
    [
        new FarmHabit(), new PinballHabit(), new GardenHabit(), new LuckyRollHabit(), new LeagueHabit(),
        new StagedModeHabit(GameMode.SprinklerScramble), new StagedModeHabit(GameMode.Endless),
        new LuckyDefenseHabit(),
        new PassHabit<PvPPassManager>("league"), new PassHabit<FarmPassManager>("farm"), new TrailHabit<FarmTrailManager>(),
    ];

    private DateTime _now = FirstDay;
    private DateTime _bedtime; // when the minutes of this visit are used up
    private DateTime _nextQuit;

    /// <param name="events">The folder for a file with every report about him.</param>
    public LivingPlayer(int seed, Lifestyle lifestyle, string events = null)
    {
        (_seed, _random, _lifestyle) = (seed, new Randomness(seed), lifestyle);
        if (events != null)
            _events = File.CreateText(Path.Combine(Directory.CreateDirectory(events).FullName, $"player-{seed}.jsonl"));
        if (lifestyle.Spending != Spending.None)
            _needs.Add(new PurseHabit(daysBetween: lifestyle.Spending == Spending.All ? 0 : 4));
        PlanQuit();
    }

    /// <summary>Another one after each closing.</summary>
    public SilentGame Game { get; private set; }

    public DayReport Today { get; private set; }

    /// <summary>For what he does at present.</summary>
    public float MinutesLeft => (float)(_bedtime - Now).TotalMinutes;

    public bool HasTime => MinutesLeft > 0;

    private DateTime Now => Game.Loop.Clock.UtcNow;
    private bool IsBattleWaiting => Game.GetFront() is ContinuePopup || Service<GameManager>().State == GameState.Playing;

    private IEnumerable<IHabit> Habits => _lifestyle.Use == FreeUse.All || _lifestyle.Use == FreeUse.Half && Today.day % 2 == 0
        ? _needs.Concat(_extras)
        : _needs;

    public T Service<T>() => Game.Service<T>();

    /// <param name="day">From 1.</param>
    public DayReport LiveDay(int day)
    {
        _ledger.Today = Today = new() { seed = _seed, day = day };
        var visits = _random.Range(2, 4);
        for (var visit = 0; visit < visits; visit++)
        {
            _now = FirstDay.AddDays(day - 1).AddHours(8 + 13f * visit / visits + _random.Range(0f, 2f));
            Open();
            Pursue(Habits, _lifestyle.Minutes / visits);
            var rounds = MathF.Min(MinutesPerRound, _lifestyle.SideMinutes / visits);
            Pursue(_sideHabits, visit < visits - 1 ? rounds : _lifestyle.SideMinutes - visit * rounds);
        }

        Today.LookBack(Game);
        return Today;
    }

    /// <summary>Does something in the menu, and sees off whatever opens.</summary>
    public void Do(Action deed)
    {
        Game.Do(deed);
        Think(deeds: 1);
        Settle(isExpected: true);
    }

    /// <summary>Takes the time that so many deeds need.</summary>
    public void Think(int deeds) => Game.Loop.Clock.Offset += TimeSpan.FromSeconds(deeds * SecondsPerDeed);

    /// <summary>The same with a popup of the menu open.</summary>
    public void Do<T>(Action deed) where T : IPopup, IOnDemand => Do(() =>
    {
        Game.Loop.Scene.Popup<T>().Show();
        deed();
    });

    /// <summary>Watches an ad in the menu, or uses a skip-it.</summary>
    /// <param name="unit">One of <see cref="RewardedAdUnits"/>.</param>
    /// <returns>False if there is none at the moment.</returns>
    public bool TryWatchAd(string unit, Action take)
    {
        var ads = Service<Advertisement>();
        if (!ads.CanResolveRewarded())
            return false;

        Do(() => ads.ShowRewarded(unit, "Live", (isSeen, _) =>
        {
            if (isSeen)
                take();
        }));
        return true;
    }

    /// <summary>Plays a battle and returns to the menu.</summary>
    /// <param name="start">Leads into it.</param>
    /// <returns>Null if the player has closed the game before the end. He can only continue battles of the campaign.</returns>
    public PlayReport Fight(Action<ScriptedPlayer> start)
    {
        var battle = new ScriptedPlayer(Game) { SkipsLoading = true };
        start(battle);
        battle.PlayWhile(() => HasTime && Now < _nextQuit);
        if (!battle.IsOver)
        {
            Reopen();
            return null;
        }

        while (IsBattleWaiting)
            Step(); // the last blow is still being seen
        Settle();
        return battle.Report;
    }

    public void Dispose()
    {
        Game?.Dispose();
        _events?.Dispose();
    }

    private void Pursue(IEnumerable<IHabit> habits, float minutes)
    {
        _bedtime = Now.AddMinutes(minutes);
        using var _ = Game.Loop.Enter(); // whatever opens the game anew, the thread is given back
        Settle();
        while (HasTime && habits.Count(Follow) > 0)
        {
        }
    }

    private bool Follow(IHabit habit)
    {
        if (!HasTime)
            return false;

        var (start, tokens) = (Now, Today.GetEarned(CurrencyType.SeedToken));
        using var _ = Game.Loop.Enter(); // habits also ask services between frames
        var isDone = habit.Follow(this);
        Today.minutes[habit.Activity] = Today.minutes.GetValueOrDefault(habit.Activity) + (float)(Now - start).TotalMinutes;
        Today.tokens[habit.Activity] = Today.tokens.GetValueOrDefault(habit.Activity) + Today.GetEarned(CurrencyType.SeedToken) - tokens;
        return isDone;
    }

    private void Open()
    {
        var (savedGame, preferences) = (Game?.Close(), Game?.SavedPreferences);
        Game?.Dispose();
        Game = null;
        Game = new SilentGame(Prepare, savedGame, _random.Range(0, int.MaxValue), preferences);
        Game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        Step();

        void Prepare(Data data)
        {
            var loop = GameLoop.Current;
            loop.Clock.Zone = TimeZoneInfo.Utc;
            loop.Clock.SetUtc(_now);
            _ledger.Follow(loop, data, savedGame);
            if (_events != null)
                EventLog.Current.Written += (_, line) => _events.WriteLine(line);
        }
    }

    private void Reopen()
    {
        _now = Now;
        Open();
        Game.Loop.Enter(); // for the rest of the evening, which gives the thread back
        PlanQuit();
        Settle();
    }

    private void PlanQuit() => _nextQuit = _now.AddMinutes(_random.Range(0, 2 * MinutesBetweenQuits));

    /// <summary>Leaves whatever shows itself, and the battle if it is over, until the menu is quiet.</summary>
    /// <param name="isExpected">The player has asked for it.</param>
    private void Settle(bool isExpected = false)
    {
        var (quietSince, newsSince) = (Now, Now);
        IPopup last = null;
        while (Now - quietSince < TimeSpan.FromSeconds(QuietSeconds))
        {
            Step();
            if (IsBattleWaiting)
                return;

            if (Now > _nextQuit)
            {
                Reopen();
                return;
            }

            Game.SkipLoading();
            var front = Game.GetFront();
            if (front == null && Service<GameManager>().State == GameState.StandBy)
                continue;

            quietSince = Now;
            if (front != last)
            {
                (last, newsSince) = (front, Now);
                if (front != null && !isExpected)
                    Today.popups[front.GetType().Name] = Today.popups.GetValueOrDefault(front.GetType().Name) + 1;
            }

            if (Now - newsSince > TimeSpan.FromSeconds(Patience))
                throw new TimeoutException($"There is no way out of {last?.GetType().Name ?? Game.Loop.Scene.Name}.");
            if (Now - newsSince >= TimeSpan.FromSeconds(SecondsPerLook))
                Game.Leave();
        }

        _ledger.Check(Service<RewardManager>());
    }

    // What he does isn't done by hand: without a key that means nothing, the game would believe that nobody is here.
    private void Step()
    {
        Game.Loop.Input.Press(Key.A);
        Game.Loop.Input.Release(Key.A);
        Game.Step(FrameSeconds);
    }
}
