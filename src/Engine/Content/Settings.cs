using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>The numbers of the game: records with defaults in code, and files in "content/data" that state only what differs.</summary>
public static class Settings
{
    /// <summary>Reads "data/{name}.json". What the file leaves out, or gets wrong in a published game, keeps its default.</summary>
    public static T Read<T>(string name) where T : new()
    {
        var file = $"data/{name}.json";
        var text = ContentCheck.ReadFile(file);
        return text is null ? new T() : Parse<T>(text, file);
    }

    /// <summary>Reads a file that lies beside the pictures, such as "ui/slices.json", or one section of it.</summary>
    public static T ReadArt<T>(string name, string section = "") where T : new()
    {
        var file = $"art/{name}";
        return Parse<T>(ContentCheck.ReadFile(file, section) ?? "", file, section: section);
    }

    /// <summary><paramref name="complete"/> may change what was written before it becomes a record.</summary>
    internal static T Parse<T>(string text, string file, Action<JObject, RecordReader>? complete = null, string section = "") where T : new()
    {
        var reader = new RecordReader(file);
        var settings = new T();
        try
        {
            // Dates stay texts until a record wants a date.
            using var json = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            var fields = JObject.Load(json, new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
            json.Read(); // complains about text behind a brace that closes too early
            complete?.Invoke(fields, reader);
            if ((section == "" ? fields : fields[section]) is JObject part)
                settings = reader.Read<T>(part);
            else
                reader.Report(section, "It is missing.");
        }
        catch (JsonReaderException exception)
        {
            reader.Report(exception.Path!, exception.Message);
        }

        ContentCheck.Report(reader.Faults);
        return settings;
    }
}
