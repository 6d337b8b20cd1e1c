namespace TobHelper;

public static class TimeSpanExtensions
{
    /// <summary>"Resets in", to the second.</summary>
    public static string ToRemainingTimeString(this TimeSpan span) => span.Days < 1
        ? LocalizationService.Get(LocalizationKey.resets_in_with_number_h, span.Hours, span.Minutes, span.Seconds)
        : LocalizationService.Get(LocalizationKey.resets_in_with_number_d, [span.Days, span.Hours, span.Minutes, span.Seconds]);
}
