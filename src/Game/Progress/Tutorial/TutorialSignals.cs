namespace Sproutmere;

/// <summary>Somebody explains something: the player shall look there and nowhere else.</summary>
public readonly record struct TutorialBubbleSignal(bool shown);

/// <param name="step">How many steps of all chains were done before.</param>
public readonly record struct TutorialStepStartedSignal(int step);

/// <param name="step">How many steps of all chains were done before.</param>
public readonly record struct TutorialStepCompletedSignal(int step);
