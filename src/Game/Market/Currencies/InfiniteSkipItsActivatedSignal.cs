namespace Sproutmere;

/// <summary>Skip-its are now unlimited: the player never has to watch an ad for a reward again.</summary>
public readonly record struct InfiniteSkipItsActivatedSignal;
