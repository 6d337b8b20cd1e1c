namespace Sproutmere;

/// <summary>From now on the player never has to watch an ad for a gift.</summary>
public readonly record struct InfiniteSkipItsActivatedSignal;
