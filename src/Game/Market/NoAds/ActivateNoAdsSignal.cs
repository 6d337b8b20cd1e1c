namespace TobHelper;

/// <summary>The player has no more ads between levels. Whatever sells that, goes.</summary>
public readonly record struct ActivateNoAdsSignal;
