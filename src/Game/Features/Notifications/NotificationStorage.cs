namespace TobHelper;

public sealed class NotificationStorage
{
    /// <summary>The day of the first start, from which reminders are counted.</summary>
    public DateOnly firstDay;
}

partial class Data
{
    public NotificationStorage notification = new();
}
