namespace TobHelper;

/// <summary>There are no more ads between levels, so all offers for that disappear.</summary>
public readonly record struct ActivateNoAdsSignal;
