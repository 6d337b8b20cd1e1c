namespace Sproutmere;

/// <summary>The player has torn open a seed pack.</summary>
public readonly record struct CardPackOpenedSignal;
