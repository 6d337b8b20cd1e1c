using System.Runtime.ExceptionServices;

namespace Sproutmere.Engine;

/// <summary>
/// The running game: steps time, waits, physics, services, components and motion in a fixed order.
/// A window drives it at the speed of the screen; tests and the workbench step it by hand.
/// </summary>
public sealed class GameLoop : IDisposable
{
    [ThreadStatic] private static GameLoop? _current;

    private readonly FrameContext _context = new();
    private readonly ComponentList _updates = new(Callbacks.Update);
    private readonly ComponentList _lateUpdates = new(Callbacks.LateUpdate);
    private readonly ComponentList _physicsSteps = new(Callbacks.PhysicsStep);
    private readonly Queue<Component> _toStart = new();
    private readonly List<SceneObject> _toDestroy = [];
    private readonly Dictionary<Type, object> _shared = [];
    private readonly Action<Exception> _report;
    private readonly Action _runPosts;
    private readonly Action _stepInterface;
    private readonly Action _moveBodies;
    private SceneTemplate? _next;
    private double _physicsSeconds;

    public GameLoop(int? seed = null)
    {
        Random = new Randomness(seed ?? Environment.TickCount);
        Tweens = new Tweens(this);
        Physics = new Physics(this);
        Input = new Input(Clock);
        Pointer = new PointerSystem(Display, Time);
        _report = Report;
        _runPosts = _context.Run;
        _stepInterface = StepInterface;
        _moveBodies = () => Physics.Step(Time.PhysicsDelta);
    }

    /// <summary>The game that is being stepped on this thread.</summary>
    public static GameLoop Current => Find() ?? throw new InvalidOperationException("No game is running on this thread.");

    /// <summary>The same, for what also works without a game.</summary>
    public static GameLoop? Find() => _current;

    public GameTime Time { get; } = new();
    public Clock Clock { get; } = new();
    public Randomness Random { get; }
    public Waits Waits { get; } = new();
    public Tweens Tweens { get; }
    public Physics Physics { get; }
    public Display Display { get; } = new();
    public Input Input { get; }
    public PointerSystem Pointer { get; }
    public BackStack Back { get; } = new();

    /// <summary>Silent until a window opens it.</summary>
    public Speaker Speaker { get; } = new();

    /// <summary>Where this game keeps its files. Scenes that keep none also run without.</summary>
    public AppFolders Folders { get; init; } = null!;

    /// <summary>Holds what outlives a change of scenes; its container is the parent of every scene's.</summary>
    public Scene? Persistent { get; private set; }

    public Scene? Scene { get; private set; }

    /// <summary>Whether the player uses another window.</summary>
    public bool IsInBackground { get; private set; }

    /// <summary>Set when what was loaded at the start no longer holds: whoever runs this game ends it, and begins another in its place.</summary>
    public bool HasToBeginAnew { get; set; }

    /// <summary>What happens to a fault in a callback. A shipped game logs it and plays on; without a handler it is thrown.</summary>
    public Action<Exception>? FaultHandler { get; set; }

    public event Action<Scene>? SceneOpened;

    /// <summary>Reports changes of the window to the game.</summary>
    public event Action<WindowNews>? WindowChanged;

    /// <summary>An object of which each game has one, made when it is first needed and disposed with the game.</summary>
    public T Shared<T>() where T : class, new()
    {
        if (!_shared.TryGetValue(typeof(T), out var shared))
            _shared[typeof(T)] = shared = new T();
        return (T)shared;
    }

    /// <summary>Forgets a shared object. The next request creates a new one.</summary>
    public void DropShared<T>() where T : class => _shared.Remove(typeof(T));

    /// <summary>Starts the services and objects that live as long as the program.</summary>
    public void OpenPersistent(SceneTemplate template)
    {
        using var _ = Enter();
        Persistent = Scene.Build(template, this, null);
        Persistent.Wake();
    }

    /// <summary>Replaces the present scene at the beginning of the next step.</summary>
    public void Open(SceneTemplate template) => _next = template;

    /// <summary>One frame of the game, after the given time has passed.</summary>
    public void Step(double seconds)
    {
        using var _ = Enter();
        Input.NextFrame();
        Time.Advance(seconds);
        Clock.Advance(Time.UnscaledDelta);
        if (_next != null)
            ChangeScene();

        Guard(_runPosts);
        Waits.Step(Time.Delta, Time.UnscaledDelta);
        StartNew();
        Guard(_stepInterface);
        StepPhysics();
        Persistent?.Services.Tick(_report);
        Scene?.Services.Tick(_report);
        _updates.Run(component => component.Update(), this);
        Tweens.Step(Time.Delta, Time.UnscaledDelta);
        _lateUpdates.Run(component => component.LateUpdate(), this);
        Display.Arrange();
        Speaker.Step(Time.UnscaledDelta);
        Waits.EndFrame();
        DestroyMarked();
    }

    /// <summary>Lets the physics run ahead within this frame, so that something can go on where it was in another game.</summary>
    public void RunPhysics(int steps)
    {
        for (; steps > 0; steps--)
        {
            StartNew(); // what was made in the last step
            _physicsSteps.Run(component => component.PhysicsStep(), this);
            Guard(_moveBodies);
            Waits.StepPhysics();
        }
    }

    public void Hear(WindowNews news)
    {
        using var _ = Enter();
        IsInBackground = news == WindowNews.FocusLost || IsInBackground && news != WindowNews.FocusGained;
        Speaker.Hear(news);
        Pointer.Hear(news);
        Guard(() => WindowChanged?.Invoke(news)); // or a fault could keep the window from closing
    }

    public void Dispose()
    {
        using var _ = Enter();
        Waits.CancelAll();
        Tweens.KillAll();
        Scene?.Close();
        Persistent?.Close();
        foreach (var shared in _shared.Values.ToArray())
            (shared as IDisposable)?.Dispose();
        _shared.Clear();
        Speaker.Dispose();
    }

    /// <summary>Makes this the current game of the thread, for code that touches it between two steps.</summary>
    public Entry Enter()
    {
        var entry = new Entry(_current, SynchronizationContext.Current);
        _current = this;
        SynchronizationContext.SetSynchronizationContext(_context);
        return entry;
    }

    /// <summary>Gives back the thread as it was.</summary>
    public readonly ref struct Entry(GameLoop? before, SynchronizationContext? context)
    {
        public void Dispose()
        {
            _current = before;
            SynchronizationContext.SetSynchronizationContext(context);
        }
    }

    internal void Join(Component component)
    {
        _updates.Add(component);
        _lateUpdates.Add(component);
        _physicsSteps.Add(component);
        if (!component.IsStarted)
            _toStart.Enqueue(component);
        if (component is Visual visual)
            Display.Add(visual);
    }

    internal void Leave(Component component)
    {
        _updates.Remove(component);
        _lateUpdates.Remove(component);
        _physicsSteps.Remove(component);
        if (component is Visual visual)
            Display.Remove(visual);
    }

    internal void DestroyAtEndOfFrame(SceneObject thing) => _toDestroy.Add(thing);

    internal void Report(Exception fault)
    {
        if (FaultHandler == null)
            ExceptionDispatchInfo.Throw(fault);
        FaultHandler(fault);
    }

    private void ChangeScene()
    {
        var template = _next!;
        _next = null;
        Scene?.Close();
        try
        {
            Scene = Scene.Build(template, this, Persistent?.Services);
            Scene.Wake(); // an object that wakes up may already add others to the scene
            SceneOpened?.Invoke(Scene);
        }
        catch (Exception fault) when (template.Fallback != null)
        {
            Report(fault);
            _next = template.Fallback;
            ChangeScene();
        }
    }

    private void StepInterface()
    {
        Pointer.Step(Input);
        if (Input.IsKeyPressed(Key.Escape))
            Back.GoBack();
    }

    private void StartNew()
    {
        while (_toStart.TryDequeue(out var component))
            Guard(component.Start);
    }

    /// <summary>Hands over a fault, so that what comes after the call still happens.</summary>
    internal void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception fault)
        {
            Report(fault);
        }
    }

    // The number of steps follows the player's time and their length the game's, so a faster game stays as exact.
    private void StepPhysics()
    {
        if (Time.Scale == 0)
            return;

        Physics.Show(1); // what moves stands where it is, and not where the screen saw it last
        for (_physicsSeconds += Time.UnscaledDelta; _physicsSeconds >= GameTime.PhysicsStep; _physicsSeconds -= GameTime.PhysicsStep)
            RunPhysics(steps: 1);

        Physics.Show((float)(_physicsSeconds / GameTime.PhysicsStep));
    }

    private void DestroyMarked()
    {
        for (var i = 0; i < _toDestroy.Count; i++)
            Guard(_toDestroy[i].Remove);
        _toDestroy.Clear();
    }
}
