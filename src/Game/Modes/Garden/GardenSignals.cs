namespace Sproutmere.Garden;

/// <summary>The player has taken the cards of a ripe plant.</summary>
public readonly record struct HarvestCollectedSignal;

/// <summary>The player has taken the seed tokens of a happy plant.</summary>
public readonly record struct HappyBonusCollectedSignal;
