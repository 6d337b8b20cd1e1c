namespace Sproutmere;

/// <summary>A run level was reached, one signal for each. The experience manager still tells the level before.</summary>
public readonly record struct LevelUpSignal(int CurrentLevel);

/// <param name="CurrentExp">Since the last run level.</param>
public readonly record struct ExpChangedSignal(int CurrentExp, int RequiredExpForLevelUp);

/// <summary>Lets experience fly to its bar.</summary>
/// <param name="OnComplete">Runs when it has arrived.</param>
public readonly record struct ShowExpGainVfxSignal(Vector2 ScreenPosition, int ExpTokenCount, Action OnComplete);

/// <summary>Celebrates a run level.</summary>
/// <param name="onComplete">What follows the banner.</param>
public readonly record struct ShowLevelUpSignal(Action onComplete);
