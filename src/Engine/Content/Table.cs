using System.Text;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Sproutmere.Engine;

/// <summary>
/// Tables that designers keep in a spreadsheet, a record a row. The first row names the fields; columns that begin with "#"
/// are notes. Empty cells keep the default. A list is written "a;b", a dictionary or another record "a=1;b=2", or each entry
/// has a column of its own: "Stats.Health".
/// </summary>
public static class Table
{
    /// <summary>Reads "data/{name}", for example "heroes.csv".</summary>
    public static IReadOnlyList<T> Read<T>(string name)
    {
        var file = $"data/{name}";
        if (ContentCheck.ReadFile(file) is { } text)
            return Parse<T>(text, file);

        ContentCheck.Report([new(file, "", "The file is missing.")]);
        return [];
    }

    internal static IReadOnlyList<T> Parse<T>(string text, string file)
    {
        var reader = new RecordReader(file);
        var members = ((JsonObjectContract)RecordReader.ShapeOf(typeof(T))).Properties;
        var rows = Split(text, reader);
        var columns = rows.FirstOrDefault([]);
        var names = columns.Where(column => !column.StartsWith('#')).CountBy(column => column).ToList();
        var wrong = names.ToDictionary(column => column.Key, column => FindFault(column.Key, members));
        foreach (var (column, count) in names)
        {
            if ((wrong[column] ?? (count > 1 ? "Several columns have this name." : null)) is { } fault)
                reader.Report(column == "" ? "row 1" : $"row 1, {column}", fault);
        }

        var records = new List<T>();
        var key = members.FirstOrDefault(member => member.AttributeProvider!.GetAttributes(typeof(RowKeyAttribute), inherit: true).Count > 0)?.PropertyName;
        var keys = new HashSet<string>();
        for (var i = 1; i < rows.Count; i++)
        {
            if (rows[i].Count != columns.Count)
                reader.Report($"row {i + 1}", $"It has {rows[i].Count} cells in place of {columns.Count}.");

            var fields = new JObject();
            foreach (var (column, cell) in columns.Zip(rows[i]))
            {
                var parts = column.Split('.', 2);
                if (cell == "" || wrong.GetValueOrDefault(column) != null || members.GetClosestMatchProperty(parts[0]) is not { } member)
                    continue;

                if (parts.Length == 1)
                    fields[column] = ToJson(cell, member.PropertyType!);
                else
                    (fields[parts[0]] ??= new JObject())[parts[1]] = cell;
            }

            var faults = reader.Faults.Count;
            var record = reader.Read<T>(fields, $"row {i + 1}, ");
            if (key == null || (fields.GetValue(key, StringComparison.OrdinalIgnoreCase) is { } name && keys.Add($"{name}".Trim())))
                records.Add(record);
            else if (reader.Faults.Count == faults) // or the key is misspelt, and no longer among the fields
                reader.Report($"row {i + 1}, {key}", "Each row needs one of its own.");
        }

        ContentCheck.Report(reader.Faults);
        return records;
    }

    private static string? FindFault(string column, JsonPropertyCollection members)
    {
        if (column == "")
            return "A column has no name.";

        var parts = column.Split('.', 2);
        if (members.GetClosestMatchProperty(parts[0]) is not { } member)
            return $"There is no field '{parts[0]}'.{Written.Suggest(parts[0], members.Select(member => member.PropertyName!))}";

        return parts.Length == 2 && RecordReader.ShapeOf(member.PropertyType!) is JsonDictionaryContract { DictionaryKeyType: { IsEnum: true } kinds }
            && !Enum.IsDefined(kinds, parts[1])
                ? $"'{parts[1]}' is no {kinds.Name}.{Written.Suggest(parts[1], Enum.GetNames(kinds))}"
                : null;
    }

    // By hand, because the framework's own parser needs 10 ms at its first use and 20 µs more a row.
    internal static List<List<string>> Split(string text, RecordReader reader)
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var (quoted, previous) = (false, ',');
        foreach (var letter in text.ReplaceLineEndings("\n").TrimEnd('\n') + '\n')
        {
            if (letter == '"')
            {
                // Two in a row stand for one that belongs to the text.
                if (!quoted && previous == '"')
                    cell.Append(letter);
                quoted = !quoted;
            }
            else if (quoted || letter is not (',' or '\n'))
                cell.Append(letter);
            else
            {
                row.Add(cell.ToString());
                cell.Clear();
                if (letter == '\n')
                {
                    rows.Add(row);
                    row = [];
                }
            }

            previous = letter;
        }

        if (quoted)
            reader.Report($"row {rows.Count + 1}", "A quotation mark is never closed.");
        return rows;
    }

    private static JToken ToJson(string cell, Type type)
    {
        switch (RecordReader.ShapeOf(type))
        {
            case JsonArrayContract list:
                return new JArray(cell.Split(';', StringSplitOptions.TrimEntries).Select(item => ToJson(item, list.CollectionItemType!)));

            case JsonDictionaryContract map:
                var entries = new JObject();
                foreach (var entry in cell.Split(';'))
                {
                    var parts = entry.Split('=', 2, StringSplitOptions.TrimEntries);
                    entries[parts[0]] = ToJson(parts.Length == 2 ? parts[1] : "", map.DictionaryValueType!);
                }

                return entries;

            case JsonObjectContract { Converter: null } record:
                var fields = new JObject();
                foreach (var entry in cell.Split(';'))
                {
                    var parts = entry.Split('=', 2, StringSplitOptions.TrimEntries);
                    fields[parts[0]] = ToJson(parts[^1], record.Properties.GetClosestMatchProperty(parts[0])?.PropertyType ?? typeof(string));
                }

                return fields;

            default:
                return type == typeof(bool) && cell is "0" or "1" ? cell == "1" : cell;
        }
    }
}
