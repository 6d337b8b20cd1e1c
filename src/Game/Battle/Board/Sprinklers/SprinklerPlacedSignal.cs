namespace Sproutmere;

/// <param name="length">The longest pipe placed on this board so far, in rings.</param>
/// <param name="type">The sprinkler placed just now.</param>
public readonly record struct SprinklerPlacedSignal(int length, SprinklerType type);
