namespace TobHelper;

/// <summary>The version of the running game.</summary>
public sealed record AppVersion(string Text)
{
    public static AppVersion Running { get; } = new(typeof(AppVersion).Assembly.GetName().Version!.ToString(3));
}
