namespace Sproutmere;

/// <summary>A side mode as the rest of the game sees it. Every bound service of this type is found.</summary>
public interface IGameModeModule
{
    GameMode Mode { get; }

    /// <summary>Opens the mode.</summary>
    GameFeature Feature { get; }

    /// <summary>A battle gives up the one of the campaign that could be continued, and has a card in the menu.</summary>
    bool IsBattle { get; }

    /// <summary>The menu of its own that some modes have.</summary>
    Scenes? MenuScene => null;

    /// <summary>Where it is played.</summary>
    Scenes Scene { get; }
    ResourceFrom ResourceSource { get; }
    SideModeSettings Settings { get; }

    /// <summary>The level of enemies in the current battle. Null for the same level as in the campaign.</summary>
    int? EnemyLevel => null;

    /// <summary>The world of the current battle, whose pictures are prepared on the way there. Null for the same as in the campaign.</summary>
    string World => null;

    bool IsUnlocked { get; }

    /// <summary>Unlocked, but the player has not looked at it yet.</summary>
    bool IsRecentlyUnlocked { get; }

    /// <summary>Something waits there.</summary>
    bool HasNotification { get; }

    /// <summary>
    /// Books the battle in which the game was closed, if there was one: what was paid for it is spent, and it ends there as a defeat.
    /// </summary>
    /// <returns>What the player hears of it; null without such a battle.</returns>
    string LoseCutOffMatch() => null;
}

/// <summary>
/// A side mode with a series of stages. Each is won once; the last one can be repeated without a battle, a few times a day.
/// </summary>
public interface IStagedGameMode
{
    int StageCount { get; }

    /// <summary>Counts from 1.</summary>
    int DisplayedStageNumber { get; }

    /// <summary>-1 before the first win.</summary>
    int LastCompletedIndex { get; }

    ModeBlitzTracker Blitz { get; }

    GameModeStage GetStage(int index);

    /// <summary>The caller has paid the energy.</summary>
    void StartStage(int index);

    /// <summary>Gives the rewards of a stage that is won already, if the day allows it.</summary>
    bool TryBlitz(int index);
}

public readonly record struct GameModeStage(
    int Index, string Title, bool IsCompleted, bool IsLocked, bool CanBlitz, IReadOnlyList<RewardData> PreviewRewards);
