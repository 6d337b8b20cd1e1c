namespace Sproutmere;

public static class RichTextExtension
{
    /// <summary>A remaining time in its two largest units: 2d 5h, 5h 10m, 40s.</summary>
    /// <param name="time">Seconds.</param>
    public static string GetRemainingTimeString(float time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        return span switch
        {
            { Days: > 0 } => LocalizationService.Get(LocalizationKey.timer_dh, span.Days, span.Hours),
            { Hours: > 0 } => LocalizationService.Get(LocalizationKey.timer_hm, span.Hours, span.Minutes),
            { Minutes: > 0 } => LocalizationService.Get(LocalizationKey.timer_ms, span.Minutes, span.Seconds),
            _ => LocalizationService.Get(LocalizationKey.timer_s, span.Seconds),
        };
    }

    /// <summary>A remaining time in three units with two digits each: 1d 05h 07m, 05h 07m 09s.</summary>
    /// <param name="time">Seconds.</param>
    public static string GetLongRemainingTimeString(float time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        return span.Days > 0
            ? LocalizationService.Get(LocalizationKey.timer_dhm, span.Days, $"{span.Hours:00}", $"{span.Minutes:00}")
            : LocalizationService.Get(LocalizationKey.timer_hms, $"{span.Hours:00}", $"{span.Minutes:00}", $"{span.Seconds:00}");
    }

    /// <summary>Minutes and seconds, the same in all languages: 2m 5s. Hours are left out.</summary>
    /// <param name="time">Seconds.</param>
    public static void SetRemainingMinutes(this Label self, float time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        self.Text = $"{span.Minutes}m {span.Seconds}s";
    }

    /// <summary>A time as a clock shows it: 01:02:05. Days count as hours.</summary>
    /// <param name="time">Seconds.</param>
    public static string GetClockString(float time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        return $"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}";
    }
}
