using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Logging;

/// <summary>What one of the publisher's services has to tell, under its name in the game's log. Any thread may use it.</summary>
public sealed class Logger(string category)
{
    /// <summary>Lines below this level are left out.</summary>
    internal static LogLevel Level { get; set; } = LogLevel.Info;

    public void LogTrace(string message)
    {
        if (Level <= LogLevel.Trace)
            Log.Info(Name(message));
    }

    public void LogWarning(string message)
    {
        if (Level <= LogLevel.Warning)
            Log.Warning(Name(message));
    }

    public void LogError(string message, Exception? exception = null) => Log.Error(Name(message), exception);

    /// <summary>Does something whose fault ends here. Tells whether all went well.</summary>
    public bool Guard(string complaint, Action act)
    {
        try
        {
            act();
            return true;
        }
        catch (Exception fault)
        {
            LogError(complaint, fault);
            return false;
        }
    }

    private string Name(string message) => $"[{category}] {message}";
}

public enum LogLevel
{
    Trace = 0,
    Info = 1,
    Warning = 2,
    Error = 3,
}

[Config("sdk-logger")]
public sealed class LoggerConfig
{
    /// <summary>What the publisher's services write into the log.</summary>
    public LogLevel Level = LogLevel.Info;
}
