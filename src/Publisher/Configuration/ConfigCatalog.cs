using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>All sections as one JSON tree: what the file says and what patches have changed since.</summary>
internal sealed class ConfigCatalog(string text)
{
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new()
    {
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        Converters = ValueConverters.All,
        Error = SkipFaultyMember,
    });

    private readonly JObject _sections = Parse(text);

    public T Get<T>(string id) => (T)Get(id, typeof(T));

    /// <summary>A new object each time, or nothing when the catalog has no such section.</summary>
    public object Get(string id, Type type) => (_sections[id] as JObject)?.ToObject(type, Serializer);

    /// <summary>Gives the ids of the changed sections. An operation that fails is logged, the others still count.</summary>
    public IEnumerable<string> Apply(IPatchSource source)
    {
        foreach (var operation in ReadPatch(source))
        {
            var isChanged = false;
            try
            {
                isChanged = operation.ApplyTo(Section(operation.TargetConfigId));
            }
            catch (Exception fault)
            {
                Log.Error($"{source.GetType().Name} can't change {operation.TargetConfigId}, '{operation.PropertyPath}'.", fault);
            }

            if (isChanged)
                yield return operation.TargetConfigId;
        }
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

    // A patch may add a section that the file lacks.
    private JObject Section(string id) => (JObject)(_sections[id] ??= new JObject());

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

    private static void SkipFaultyMember(object sender, Newtonsoft.Json.Serialization.ErrorEventArgs args)
    {
        Log.Warning($"{Config.CatalogFile}, {args.ErrorContext.Path}: {args.ErrorContext.Error.Message}");
        args.ErrorContext.Handled = true;
    }
}
