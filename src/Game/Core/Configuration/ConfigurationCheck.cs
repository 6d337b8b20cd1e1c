using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pelico.Configuration;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.LiveOps;

namespace TobHelper;

/// <summary>
/// Finds mistakes that the game would not notice: where a price is left out, things are sold for nothing, and below 0 the
/// player is paid for them.
/// </summary>
public static class ConfigurationCheck
{
    public static IEnumerable<ContentFault> FindFaults() =>
        FindFaults(Read(Config.CatalogFile)).Concat(FindMissingBindings(Read(LiveOpsPatchSource.BindingsFile)));

    /// <summary>A value that is meant for live-ops, but that it can't reach.</summary>
    internal static IEnumerable<ContentFault> FindMissingBindings(string text)
    {
        var bindings = Json.Read<BindingsRegistry>(text).SimpleBindings;
        return
            from section in FindSections()
            from field in section.Value.GetFields()
            let value = field.GetCustomAttribute<LiveOpsValueAttribute>()
            where value != null && !bindings.Contains(new(section.Key, field.Name, value.Parameter))
            select new ContentFault(LiveOpsPatchSource.BindingsFile, value.Parameter, $"It doesn't lead to {section.Key}.{field.Name}.");
    }

    internal static IEnumerable<ContentFault> FindFaults(string text)
    {
        var faults = new List<ContentFault>();
        var sections = FindSections();
        var reader = JsonSerializer.Create(new() { MissingMemberHandling = MissingMemberHandling.Error, Error = Note });
        try
        {
            foreach (var (id, section) in JObject.Parse(text))
            {
                if (!sections.TryGetValue(id, out var type))
                    Report(id, "The game has no such section.");
                else if (section is not JObject members)
                    Report(id, "It is no section.");
                else
                {
                    members.ToObject(type, reader);
                    // The publisher's own sections have defaults in code.
                    var needed = type.Assembly == typeof(Config).Assembly ? [] : type.GetFields().Where(field => field.FieldType.IsValueType);
                    foreach (var name in needed.Select(field => field.Name).Where(name => !members.ContainsKey(name)))
                        Report($"{id}.{name}", "It is missing and would be 0 or false.");
                    var numbers = members.Descendants().Where(value => value.Type is JTokenType.Integer or JTokenType.Float);
                    foreach (var number in numbers.Where(number => (double)number < 0 && !IsLoss(number)))
                        Report(number.Path, "It is below 0.");
                }
            }
        }
        catch (JsonReaderException exception)
        {
            Report(exception.Path, exception.Message);
        }

        return faults;

        static bool IsLoss(JToken number) => number.Parent is JProperty { Name: nameof(PelicoPvPLeague.pointsAtLose) };

        void Report(string field, string reason) => faults.Add(new(Config.CatalogFile, field, reason));

        void Note(object sender, Newtonsoft.Json.Serialization.ErrorEventArgs args)
        {
            var (fault, fields) = (args.ErrorContext, args.CurrentObject?.GetType().GetFields() ?? []);
            var (name, message) = ($"{fault.Member}", fault.Error.Message);
            fault.Handled = true;
            Report(fault.Path,
                message.StartsWith("Could not find member") ? $"There is no field '{name}'.{Written.Suggest(name, fields.Select(field => field.Name))}"
                : Array.Find(fields, field => field.Name == name)?.FieldType is { IsEnum: true } kinds
                    ? $"It is no {kinds.Name}.{Written.Suggest("", Enum.GetNames(kinds))}"
                : message.Split(" Path '")[0]);
        }
    }

    private static Dictionary<string, Type> FindSections() =>
        typeof(ConfigurationCheck).Assembly.GetTypes().Concat(typeof(Config).Assembly.GetTypes())
            .Where(type => type.IsDefined(typeof(ConfigAttribute)))
            .ToDictionary(type => type.GetCustomAttribute<ConfigAttribute>()!.Id);

    private static string Read(string file) => File.ReadAllText(Path.Combine(AppFolders.Content, file));
}
