namespace Sproutmere;

/// <summary>Something is being explained, and the player should look nowhere else.</summary>
public readonly record struct TutorialBubbleSignal(bool shown);

/// <param name="step">How many steps of all chains were completed before.</param>
public readonly record struct TutorialStepStartedSignal(int step);

/// <param name="step">How many steps of all chains were completed before.</param>
public readonly record struct TutorialStepCompletedSignal(int step);
