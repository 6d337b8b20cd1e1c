namespace Sproutmere;

/// <summary>Somebody explains something: the player shall look there and nowhere else.</summary>
public readonly record struct TutorialBubbleSignal(bool shown);
