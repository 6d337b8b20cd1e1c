namespace Sproutmere;

public static class DateTimeUtilities
{
    /// <summary>Seconds until the next midnight, local time.</summary>
    public static float GetRemainingTimeToEndOfDay()
    {
        var now = GameLoop.Current.Clock.Now;
        return (float)(now.Date.AddDays(1) - now).TotalSeconds;
    }
}
