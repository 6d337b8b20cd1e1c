using Newtonsoft.Json;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>What the publisher's reports remember of earlier runs. It belongs to this device, not to the saved game.</summary>
internal sealed class AnalyticsHistory
{
    private const string Key = "AnalyticsHistory";

    public double GameplaySeconds { get; set; }
    public int CurrentLevelId { get; set; }
    public int CurrentStepId { get; set; }
    public Dictionary<int, LevelHistory> Levels { get; init; } = [];
    public Dictionary<int, StepHistory> Steps { get; init; } = [];

    [JsonIgnore]
    public LevelHistory CurrentLevel => Get(Levels, CurrentLevelId);

    [JsonIgnore]
    public StepHistory CurrentStep => Get(Steps, CurrentStepId);

    public static AnalyticsHistory Read(Preferences preferences)
    {
        try
        {
            return Json.Read<AnalyticsHistory>(preferences.GetText(Key)) ?? new();
        }
        catch (JsonException exception)
        {
            Log.Error("The publisher's reports begin anew.", exception);
            return new();
        }
    }

    public void Write(Preferences preferences)
    {
        preferences.Set(Key, Json.Write(this));
        Task.Run(preferences.Save); // frames don't wait for the disk
    }

    private static T Get<T>(Dictionary<int, T> records, int id) where T : new()
    {
        if (!records.TryGetValue(id, out var record))
            records[id] = record = new();
        return record;
    }
}

internal sealed class LevelHistory
{
    /// <summary>Since the last win.</summary>
    public int Attempts { get; set; }

    /// <summary>Wins after the first.</summary>
    public int PreviousWins { get; set; }
    public bool LastTryWins { get; set; }

    // Seconds of play.
    public double StartedAt { get; set; }
    public double? CompletedAt { get; set; }
}

internal sealed class StepHistory
{
    // Seconds of play.
    public double? StartedAt { get; set; }
    public double? CompletedAt { get; set; }
}
