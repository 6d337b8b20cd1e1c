namespace TobTutorial;

/// <summary>
/// One thought of a lesson: it says something, points at something, and waits until the player has done it. On its own it only
/// says something.
/// </summary>
public class TutorialStep
{
    private bool _isCompleted;

    /// <summary>What the guide says, if anything.</summary>
    public LocalizationKey? Text { get; init; }

    /// <summary>Seconds before it begins; until then nothing can be pressed that is about to be forbidden.</summary>
    public float Delay { get; init; }

    /// <summary>Any touch leads on.</summary>
    public bool TapToContinue { get; init; }

    /// <summary>Where the middle of the bubble is, if not where the other ones of the lesson are.</summary>
    public float? BubbleHeight { get; init; }

    /// <summary>What else happens from its beginning to its end.</summary>
    public IReadOnlyList<TutorialCustomBehaviour> CustomBehaviours { get; init; } = [];

    protected TutorialPanel Panel { get; private set; }

    protected TutorialHand Hand => Panel.Hand;

    /// <summary>Whether there is anything to do. A step whose plant or card is gone holds nobody up.</summary>
    protected virtual bool IsPossible => true;

    /// <summary>Whether the player has done it.</summary>
    protected virtual bool IsDone => false;

    /// <summary>Whether the player went elsewhere, so that only the step before leads back here.</summary>
    protected virtual bool IsLost => false;

    /// <summary>For steps that hear of their end instead of seeing it.</summary>
    public void CompleteStep() => _isCompleted = true;

    /// <param name="isOver">Whether the lesson has lost its sense.</param>
    /// <param name="onStarted">Runs when the step is seen.</param>
    internal async Task<TutorialStepEnd> Play(TutorialPanel panel, float bubbleHeight, Func<bool> isOver, Action onStarted)
    {
        (Panel, _isCompleted) = (panel, false);
        await panel.Hold(Delay, () => _isCompleted |= TapToContinue && panel.IsTapped);
        if (_isCompleted)
            return TutorialStepEnd.Done;
        if (!IsPossible)
            return TutorialStepEnd.Skipped;

        if (Text is { } text)
            panel.ShowBubble(text, BubbleHeight ?? bubbleHeight, TapToContinue);
        onStarted();
        foreach (var behaviour in CustomBehaviours)
            behaviour.StartCustomBehaviour(this);
        OnStartStep();
        panel.DropOldMask();

        while (!(_isCompleted |= IsDone) && !IsLost && !isOver())
        {
            await panel.NextFrame();
            _isCompleted |= TapToContinue && panel.IsTapped;
        }

        OnEndStep();
        foreach (var behaviour in CustomBehaviours)
            behaviour.EndCustomBehaviour(this);
        panel.Clear();
        return _isCompleted || isOver() ? TutorialStepEnd.Done : TutorialStepEnd.Lost;
    }

    protected virtual void OnStartStep() { }

    /// <summary>Gives back all that the step has taken away.</summary>
    protected virtual void OnEndStep() { }
}

internal enum TutorialStepEnd
{
    Done,
    Skipped, // there was nothing to do
    Lost,
}

/// <summary>Something that belongs to a step and that other steps could need as well.</summary>
public abstract class TutorialCustomBehaviour
{
    /// <summary>The step is seen, and is about to point at something.</summary>
    public abstract void StartCustomBehaviour(TutorialStep step);

    public abstract void EndCustomBehaviour(TutorialStep step);
}
