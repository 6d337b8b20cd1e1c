using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Sproutmere.Engine;

namespace Pelico.Sdk.Analytics;

/// <summary>
/// Every event that the game or the publisher's services report, a JSON line each, in "events.jsonl" beside the saved game.
/// Nothing that happens here reaches the game.
/// </summary>
public sealed class EventLog : IDisposable
{
    private static readonly JsonSerializerSettings Format = new() { Converters = [new StringEnumConverter()] };

    private readonly Clock _clock = GameLoop.Current.Clock;
    private readonly LogFile _file = new(Path.Combine(GameLoop.Current.Folders.Data, "events.jsonl"));
    private Task _writing = Task.CompletedTask;

    /// <summary>Tells of each event, with its line in the file.</summary>
    public event Action<LoggedEvent, string>? Written;

    public static EventLog Current => GameLoop.Current.Shared<EventLog>();

    /// <param name="target">The service that the event is meant for.</param>
    /// <param name="value">A single value, or all parameters by their names.</param>
    /// <param name="category">Null, like the id, for services that know none.</param>
    public void Write(string target, string name, object? value = null, string? category = null, string? id = null)
    {
        try
        {
            // Now, since lists go on changing; but frames don't wait for the disk.
            var news = new LoggedEvent(_clock.UtcNow, target, name, value, category, id);
            var line = JsonConvert.SerializeObject(news, Format);
            _writing = _writing.ContinueWith(_ => _file.Write(line), TaskScheduler.Default);
            Written?.Invoke(news, line);
        }
        catch (JsonException exception)
        {
            Log.Error($"The event {name} can't be written.", exception);
        }
    }

    public void Dispose()
    {
        _writing.Wait();
        _file.Dispose();
    }
}

/// <summary>The names are those of the file.</summary>
public readonly record struct LoggedEvent(
    DateTime at, string target, string name, object? value,
    [property: JsonProperty(NullValueHandling = NullValueHandling.Ignore)] string? category = null,
    [property: JsonProperty(NullValueHandling = NullValueHandling.Ignore)] string? id = null);
