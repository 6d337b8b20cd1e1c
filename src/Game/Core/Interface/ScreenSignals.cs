namespace Sproutmere;

/// <summary>A popup has appeared, or a page or scene that is counted as a screen. For reports only.</summary>
public readonly record struct ScreenOpenedSignal(string Name);

/// <summary>It is gone.</summary>
public readonly record struct ScreenClosedSignal(string Name);
