namespace Sproutmere.Engine;

public sealed class NoDisplayException(string reason) : Exception($"There is no display to open a window on: {reason}");
