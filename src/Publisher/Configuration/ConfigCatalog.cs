using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Sproutmere.Engine;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Pelico.Sdk.Configuration;

/// <summary>All sections as one JSON tree: what the file says and what patches have changed since.</summary>
internal sealed class ConfigCatalog(string text)
{
    private static readonly JsonSerializer Strict = JsonSerializer.Create(CreateRules(new LimitedMembers(), [new KnownKinds(), .. ValueConverters.All]));
    private static readonly JsonSerializer Lenient = JsonSerializer.Create(CreateRules(null, ValueConverters.All, SkipFaultyMember));

    private readonly JObject _sections = Parse(text);
    private readonly Dictionary<string, List<MergePatchOperation>> _news = []; // for sections that nobody has read since

    /// <summary>A new object each time, or nothing when the catalog has no such section.</summary>
    public object? Get(string id, Type type)
    {
        Update(id, type);
        return (_sections[id] as JObject)?.ToObject(type, Lenient);
    }

    /// <summary>Takes what a source wants changed. It counts for a section from the moment somebody wants to know.</summary>
    public void Take(IPatchSource source)
    {
        foreach (var operation in ReadPatch(source))
        {
            if (!_news.TryGetValue(operation.TargetConfigId, out var operations))
                _news[operation.TargetConfigId] = operations = [];
            operations.Add(operation);
        }
    }

    /// <summary>Brings a section up to date. A value that makes no sense there is logged, and the last good one stays.</summary>
    /// <returns>Whether anything is different now.</returns>
    public bool Update(string id, Type type)
    {
        var isChanged = false;
        _news.Remove(id, out var operations);
        foreach (var operation in operations ?? [])
        {
            try
            {
                operation.Content.ToObject(type, Strict);
                isChanged |= operation.ApplyTo((JObject)(_sections[id] ??= new JObject())); // the file may lack the section
            }
            catch (Exception fault)
            {
                Log.Warning($"{id}, '{operation.PropertyPath}' stays as it was: {fault.Message}");
                operation.WhenRefused?.Invoke();
            }
        }

        return isChanged;
    }

    private static IReadOnlyList<MergePatchOperation> ReadPatch(IPatchSource source)
    {
        try
        {
            return [.. source.ReadPatch()];
        }
        catch (Exception fault)
        {
            Log.Error($"{source.GetType().Name} can't say what to change.", fault);
            return [];
        }
    }

    private static JsonSerializerSettings CreateRules(
        IContractResolver? members, JsonConverter[] converters, EventHandler<ErrorEventArgs>? onError = null) => new()
    {
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        ContractResolver = members,
        Converters = converters,
        Error = onError,
    };

    private static JObject Parse(string text)
    {
        if (text.Length == 0)
            return [];

        try
        {
            return JObject.Parse(text);
        }
        catch (JsonReaderException exception)
        {
            Log.Error($"{Config.CatalogFile} is damaged, so the defaults hold: {exception.Message}");
            return [];
        }
    }

    private static void SkipFaultyMember(object? sender, ErrorEventArgs args)
    {
        Log.Warning($"{Config.CatalogFile}, {args.ErrorContext.Path}: {args.ErrorContext.Error.Message}");
        args.ErrorContext.Handled = true;
    }
}
