namespace Sproutmere;

public sealed record NotificationRepository
{
    /// <summary>When the farm calls, local time.</summary>
    public TimeSpan DailyTime { get; init; } = TimeSpan.FromHours(19);

    /// <summary>One for each of the first days.</summary>
    public IReadOnlyList<LocalizationKey> FirstWeek { get; init; } = [];

    /// <summary>For the days from the second week on, in any order.</summary>
    public IReadOnlyList<LocalizationKey> Later { get; init; } = [];

    public static NotificationRepository Read() => Settings.Read<NotificationRepository>("notifications");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var repository = Read();
        if (repository.FirstWeek.Count >= NotificationManager.FirstLaterDay)
            yield return new("data/notifications.json", nameof(FirstWeek), "It reaches into the later days.");
        foreach (var text in repository.FirstWeek.Concat(repository.Later).CountBy(text => text).Where(text => text.Value > 1))
            yield return new("data/notifications.json", $"{text.Key}", "The farm would say it twice.");
    }
}
