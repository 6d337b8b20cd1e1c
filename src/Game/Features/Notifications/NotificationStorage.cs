namespace TobHelper;

public sealed class NotificationStorage
{
    /// <summary>The day of the first start, from which reminders are counted. Local time.</summary>
    public DateTime firstDay;
}

partial class Data
{
    public NotificationStorage notification = new();
}
