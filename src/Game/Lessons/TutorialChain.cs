namespace TobTutorial;

/// <summary>
/// A lesson: a series of steps that is taught once. If it was interrupted, it goes on: what the player has read doesn't come again,
/// and he only does again what is needed for the rest.
/// </summary>
public abstract class TutorialChain(string id, params TutorialStep[] steps) : Component
{
    private IStorage _storage;
    private TutorialPanel _panel;
    private bool _isRunning;

    /// <summary>Where the middle of the bubbles is, as a share of the screen from below.</summary>
    public float BubbleHeight { get; init; } = 0.84f;

    protected string Id { get; } = id;

    /// <summary>The key of the record in the player's save.</summary>
    protected string SaveId { get; set; } = id;

    protected SignalBus SignalBus { get; private set; }

    /// <summary>Whether nothing else needs the player's attention now.</summary>
    protected abstract bool CanBegin { get; }

    /// <summary>Whether it is about the scene itself and goes on only there, not in a window that happens to be open.</summary>
    protected virtual bool StaysInScene => false;

    /// <summary>Whether it is too late for the lesson, so that it must not hold the player up.</summary>
    protected virtual bool IsOver => false;

    /// <summary>
    /// Whether the rest can be learnt by itself: what the player has done doesn't come again, and what <see cref="IsOver"/> cuts off comes at
    /// his next visit.
    /// </summary>
    protected virtual bool GoesOnLater => false;

    private TutorialStorage Saved => _storage.Data.tutorial;

    public void Construct(IStorage storage, TutorialPanel panel, SignalBus signalBus, Services services)
    {
        (_storage, _panel, SignalBus) = (storage, panel, signalBus);
        foreach (var step in steps)
        {
            services.Inject(step);
            foreach (var behaviour in step.CustomBehaviours)
                services.Inject(behaviour);
        }
    }

    /// <summary>The player must not leave before it begins.</summary>
    protected virtual void KeepPlayer(TutorialPanel panel) => panel.IsHeld = true;

    /// <summary>The first step is about to begin.</summary>
    protected virtual void OnTutorialChainStarted() { }

    protected virtual void OnTutorialChainEnded() { }

    /// <summary>The player doesn't need it any more.</summary>
    protected void Skip() => Saved.Get(SaveId, steps.Length).Complete();

    protected void StartTutorialChain()
    {
        if (!_isRunning && !Saved.areLessonsOff && !Saved.Get(SaveId, steps.Length).IsComplete)
            Run().Forget();
    }

    private async Task Run()
    {
        _isRunning = true;
        while (!IsOver && (_panel.IsTaken || !CanBegin))
        {
            if (!_panel.IsTaken)
                KeepPlayer(_panel);
            await this.NextFrame();
        }

        if (_panel.IsTaken) // by another lesson: this one comes too late
        {
            _isRunning = false;
            return;
        }

        (_panel.IsTaken, _panel.IsHeld, _panel.StaysInScene) = (true, false, StaysInScene); // its first step may have to wait for the player
        OnTutorialChainStarted();
        if (await Teach())
        {
            if (!GoesOnLater || !IsOver)
                Saved.Get(SaveId, steps.Length).Complete();
            _storage.SaveSoon();
        }

        _panel.IsTaken = _panel.IsHeld = _isRunning = false;
        OnTutorialChainEnded();
    }

    /// <returns>Whether the player has learnt anything.</returns>
    private async Task<bool> Teach()
    {
        var save = Saved.Get(SaveId, steps.Length);
        var rest = steps.Index().Where(step => !save.stepMap[step.Index] || !step.Item.OnlyTells && !GoesOnLater).ToArray();
        var hasBegun = rest.Length < steps.Length;
        var hasTaught = hasBegun && GoesOnLater; // otherwise the rest waits until it is possible
        if (hasBegun)
            await _panel.Hold(steps[0].Delay); // the rest begins as calmly as the lesson did
        for (var i = 0; i < rest.Length && !IsOver;)
        {
            var end = await rest[i].Item.Play(_panel, BubbleHeight, () => IsOver, OnStepStarted);
            if (end == TutorialStepEnd.Lost && i == 0)
                return false;

            if (end == TutorialStepEnd.Done)
            {
                hasTaught = true;
                OnStepCompleted(rest[i].Index);
            }

            i += end == TutorialStepEnd.Lost ? -1 : 1;
        }

        return hasTaught;
    }

    private void OnStepStarted() => SignalBus.Fire(new TutorialStepStartedSignal(Saved.totalTutorialStep));

    private void OnStepCompleted(int step)
    {
        Saved.Get(SaveId, steps.Length).stepMap[step] = true;
        SignalBus.Fire(new TutorialStepCompletedSignal(Saved.totalTutorialStep++));
    }
}
