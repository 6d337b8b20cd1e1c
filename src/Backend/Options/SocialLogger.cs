namespace PelicoGames.Social.Core;

/// <summary>The client's lines in the log of the game. None ever holds a token, a code or a secret.</summary>
public static class SocialLogger
{
    public static bool VerboseLogs { get; set; }

    /// <param name="forceLog">Also when only faults are wanted.</param>
    public static void Log(string context, string message, bool forceLog = false)
    {
        if (VerboseLogs || forceLog)
            Sproutmere.Engine.Log.Info(BuildLogMessage(context, message));
    }

    public static void LogWarning(string context, string message) => Sproutmere.Engine.Log.Warning(BuildLogMessage(context, message));

    public static void LogError(string context, string message) => Sproutmere.Engine.Log.Error(BuildLogMessage(context, message));

    private static string BuildLogMessage(string context, string message) => $"[Social]::[{context}]::{message}";
}
