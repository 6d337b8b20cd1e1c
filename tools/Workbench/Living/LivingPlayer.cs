using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>
/// Somebody who lives with the game: he opens it some times a day, follows his habits as long as he has time, and closes it again.
/// Now and then he closes it in the middle of something, and comes back at once.
/// </summary>
public sealed class LivingPlayer : IDisposable
{
    private const float FrameSeconds = (float)GameTime.LongestFrame; // in the menu nothing is so fast that it needs more frames
    private const float QuietSeconds = 2; // after which nothing more shows itself in the menu
    private const float SecondsPerDeed = 3; // to look, decide and press
    private const float Patience = 120; // seconds in which any popup must have gone
    private const float MinutesBetweenQuits = 25; // in the middle of something, on average

    private static readonly DateTime FirstDay = new(2026, 3, 2, 0, 0, 0, DateTimeKind.Utc);

    private readonly IReadOnlyList<IHabit> _habits;
    private readonly Randomness _random;
    private DateTime _now = FirstDay;
    private DateTime _bedtime; // when the minutes of this visit are used up
    private DateTime _nextQuit;

    public LivingPlayer(int seed, IReadOnlyList<IHabit> habits)
    {
        (_random, _habits) = (new Randomness(seed), habits);
        PlanQuit(FirstDay);
    }

    /// <summary>Another one after each closing.</summary>
    public SilentGame Game { get; private set; }

    public DayReport Today { get; private set; }

    /// <summary>Of the present visit.</summary>
    public float MinutesLeft => (float)(_bedtime - Now).TotalMinutes;

    public bool HasTime => MinutesLeft > 0;

    private DateTime Now => Game.Loop.Clock.UtcNow;
    private bool IsInMenu => Game.Loop.Scene.Name == "MainMenu";

    private bool IsBattleWaiting => Front is ContinuePopup || Service<GameManager>().State == GameState.Playing;

    private IPopup Front
    {
        get
        {
            using var _ = Game.Loop.Enter();
            return PopupManager.Instance.Front;
        }
    }

    public T Service<T>() => Game.Service<T>();

    /// <param name="day">From 1.</param>
    public DayReport LiveDay(int day, float minutes)
    {
        Today = new() { day = day };
        var visits = _random.Range(2, 4);
        for (var visit = 0; visit < visits; visit++)
        {
            _now = FirstDay.AddDays(day - 1).AddHours(8 + 13f * visit / visits + _random.Range(0f, 2f));
            Visit(minutes / visits);
        }

        Today.level = Service<ChapterManager>().EndlessLevelIndex;
        return Today;
    }

    /// <summary>Does something in the menu, and sees off whatever opens.</summary>
    public void Do(Action deed)
    {
        Game.Do(deed);
        Game.Loop.Clock.Offset += TimeSpan.FromSeconds(SecondsPerDeed);
        Settle();
    }

    /// <summary>Plays a battle and returns to the menu.</summary>
    /// <param name="start">Leads into it.</param>
    /// <returns>Null if the player has closed the game before the end. He can only continue battles of the campaign.</returns>
    public PlayReport Fight(Action<ScriptedPlayer> start)
    {
        var battle = new ScriptedPlayer(Game);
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

    public void Dispose() => Game?.Dispose();

    private void Visit(float minutes)
    {
        Open(Close());
        _bedtime = _now.AddMinutes(minutes);
        Settle();
        while (HasTime && _habits.Count(Follow) > 0)
        {
        }

        _now = Now;
    }

    private bool Follow(IHabit habit)
    {
        if (!HasTime)
            return false;

        var start = Now;
        var isDone = habit.Follow(this);
        Today.minutes[habit.Activity] = Today.minutes.GetValueOrDefault(habit.Activity) + (float)(Now - start).TotalMinutes;
        return isDone;
    }

    private void Open(string savedGame)
    {
        Game = new SilentGame(_ => GameLoop.Current.Clock.SetUtc(_now), savedGame, _random.Range(0, int.MaxValue));
        Game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        Step();
    }

    private string Close()
    {
        if (Game == null)
            return null;

        var saved = Game.Close();
        Game.Dispose();
        return saved;
    }

    private void Reopen()
    {
        _now = Now;
        Open(Close());
        PlanQuit(_now);
        Settle();
    }

    private void PlanQuit(DateTime now) => _nextQuit = now.AddMinutes(_random.Range(0, 2 * MinutesBetweenQuits));

    /// <summary>Leaves whatever shows itself, and the battle if it is over, until the menu is quiet.</summary>
    private void Settle()
    {
        var (quietSince, newsSince) = (Now, Now);
        IPopup last = null;
        while (Now - quietSince < TimeSpan.FromSeconds(QuietSeconds) && !IsBattleWaiting)
        {
            Step();
            if (Now > _nextQuit)
            {
                Reopen();
                return;
            }

            if (Game.Loop.Scene.Name == SceneLoader.Loading)
                Game.Do(() => Game.Loop.Open(SceneList.Template(SceneLoader.SceneToLoad))); // its pictures would take real time
            if (IsInMenu && Front == null)
                continue;

            quietSince = Now;
            if (Front != last)
                (last, newsSince) = (Front, Now);
            if (Now - newsSince > TimeSpan.FromSeconds(Patience))
                throw new TimeoutException($"There is no way out of {last?.GetType().Name ?? Game.Loop.Scene.Name}.");

            if (Front != null)
                Game.Do(() => Game.Loop.Back.GoBack());
            else
                Game.TryClick(continue_); // on the panel at the end of a battle
        }
    }

    private void Step() => Game.Loop.Step(FrameSeconds);
}
