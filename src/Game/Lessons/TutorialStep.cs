namespace TobTutorial;

/// <summary>
/// One step of a lesson: it says something, points at something, and waits until the player has done it. This class alone only
/// says something.
/// </summary>
public class TutorialStep
{
    private bool _isCompleted;

    /// <summary>What the guide says. Null for nothing.</summary>
    public virtual LocalizationKey? Text { get; init; }

    /// <summary>Seconds before it begins. Until then nothing can be pressed.</summary>
    public float Delay { get; init; }

    /// <summary>Any touch completes the step.</summary>
    public bool TapToContinue { get; init; }

    /// <summary>Whether the player has nothing to do in it, so that he needn't see it twice.</summary>
    internal virtual bool OnlyTells => TapToContinue;

    /// <summary>Where the middle of the bubble is, if it differs from the rest of the lesson.</summary>
    public float? BubbleHeight { get; init; }

    /// <summary>What else is active during the step.</summary>
    public IReadOnlyList<TutorialCustomBehaviour> CustomBehaviours { get; init; } = [];

    /// <summary>What {0} in the text is.</summary>
    protected virtual object TextValue => null;

    protected TutorialPanel Panel { get; private set; }

    protected TutorialHand Hand => Panel.Hand;

    /// <summary>Whether its moment has come. Until then the player is free.</summary>
    protected virtual bool IsReady => true;

    /// <summary>Whether there is anything to do. A step is skipped if its plant or card is gone.</summary>
    protected virtual bool IsPossible => true;

    /// <summary>How long the screen is blocked before it.</summary>
    protected virtual float SecondsToHold => Delay;

    /// <summary>How long it can't be tapped away, for a step that surprises players whose hands are busy.</summary>
    protected virtual float SecondsToRead => 0;

    /// <summary>Whether the player has done it.</summary>
    protected virtual bool IsDone => false;

    /// <summary>Whether the player went elsewhere, so that the previous step has to lead back here.</summary>
    protected virtual bool IsLost => false;

    /// <summary>For steps that end with an event.</summary>
    public void CompleteStep() => _isCompleted = true;

    /// <param name="isOver">Whether it is too late for the lesson.</param>
    /// <param name="onStarted">Runs as soon as the step is visible.</param>
    internal async Task<TutorialStepEnd> Play(TutorialPanel panel, float bubbleHeight, Func<bool> isOver, Action onStarted)
    {
        (Panel, _isCompleted) = (panel, false);
        while ((!IsReady || panel.IsInterrupted) && !isOver())
        {
            panel.DropOldMask();
            await panel.NextFrame();
        }

        OnHoldStep();
        await panel.Hold(SecondsToHold, () => _isCompleted |= TapToContinue && panel.IsTapped);
        if (_isCompleted || isOver() || !IsPossible)
        {
            OnSkipStep();
            return _isCompleted ? TutorialStepEnd.Done : TutorialStepEnd.Skipped;
        }

        if (Text is { } text)
            panel.ShowBubble(text, BubbleHeight ?? bubbleHeight, TapToContinue && SecondsToRead == 0, TextValue);
        onStarted();
        foreach (var behaviour in CustomBehaviours)
            behaviour.StartCustomBehaviour(this);
        OnStartStep();
        panel.DropOldMask();
        if (SecondsToRead > 0)
        {
            await panel.Hold(SecondsToRead);
            panel.ShowTapHint();
        }

        while (!isOver() && !(_isCompleted |= IsDone) && !IsLost)
        {
            await panel.NextFrame();
            _isCompleted |= TapToContinue && panel.IsTapped;
        }

        if (panel.IsHeld)
            await panel.NextFrame(); // or the tap would press what lies below
        OnEndStep();
        foreach (var behaviour in CustomBehaviours)
            behaviour.EndCustomBehaviour(this);
        panel.Clear();
        return _isCompleted || isOver() ? TutorialStepEnd.Done : TutorialStepEnd.Lost;
    }

    /// <summary>The delay begins.</summary>
    protected virtual void OnHoldStep() { }

    /// <summary>After the delay there is nothing left to do.</summary>
    protected virtual void OnSkipStep() { }

    protected virtual void OnStartStep() { }

    /// <summary>Allows everything again that the step has forbidden.</summary>
    protected virtual void OnEndStep() { }
}

internal enum TutorialStepEnd
{
    Done,
    Skipped, // there was nothing to do
    Lost,
}

/// <summary>An effect that lasts as long as a step, and that any step can use.</summary>
public abstract class TutorialCustomBehaviour
{
    /// <summary>The step is visible and is about to point at something.</summary>
    public abstract void StartCustomBehaviour(TutorialStep step);

    public abstract void EndCustomBehaviour(TutorialStep step);
}
