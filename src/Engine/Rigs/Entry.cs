/*
 * Wraps a JSON element together with its path, so that rig readers can follow fields and items
 * without checking first. A lookup that finds nothing still gives an entry, with an undefined
 * element, and reports nothing yet. The fault goes to the callback when a typed property reads
 * that entry, which then returns a harmless default such as 0 or an empty list.
 */
using System.Text.Json;

namespace Sproutmere.Engine;

/// <summary>A value that knows where in a rig file it stands. A wrong one is reported, and reading goes on without it.</summary>
internal sealed class Entry(string file, string path, string name, JsonElement value, Action<ContentFault> report)
{
    public string File => file;
    /// <summary>
    /// Items keep the name of their list; only the path tells them apart, as in "steps[2]".
    /// </summary>
    public string Name => name;

    public string Text => Is("a text", JsonValueKind.String) ? value.GetString()! : "";

    public bool Switch => Is("true or false", JsonValueKind.True, JsonValueKind.False) && value.GetBoolean();

    public float Number => Is("a number", JsonValueKind.Number) ? value.GetSingle() : 0;

    /// <summary>A number above 0.</summary>
    public float Size
    {
        get
        {
            if (Number is > 0 and var size)
                return size;
            // Number has already reported a missing value or a wrong kind, so only real numbers
            // are blamed here: -2 gets one report and becomes 1.
            if (value.ValueKind == JsonValueKind.Number)
                Blame($"{value} is not above 0.");
            return 1;
        }
    }

    public IEnumerable<Entry> Fields
    {
        // Runs lazily: the kind is checked when the caller enumerates, and again at each new
        // enumeration.
        get
        {
            if (!Is("an object", JsonValueKind.Object))
                yield break;
            foreach (var member in value.EnumerateObject())
                yield return this[member.Name];
        }
    }

    public IEnumerable<Entry> Items
    {
        get
        {
            if (!Is("a list", JsonValueKind.Array))
                yield break;
            for (var i = 0; i < value.GetArrayLength(); i++)
                yield return this[i];
        }
    }

    /// <summary>A field that must be there.</summary>
    public Entry this[string field] => new(
        file,
        path == "" ? field : $"{path}.{field}",
        field,
        value.ValueKind == JsonValueKind.Object && value.TryGetProperty(field, out var found) ? found : default,
        report);

    /// <summary>An item that must be there.</summary>
    public Entry this[int index] => new(
        file,
        $"{path}[{index}]",
        name,
        value.ValueKind == JsonValueKind.Array && index < value.GetArrayLength() ? value[index] : default,
        report);

    /// <summary>All texts in this value, however deep.</summary>
    public IEnumerable<Entry> Texts => value.ValueKind switch
    {
        JsonValueKind.Object => Fields.SelectMany(entry => entry.Texts),
        JsonValueKind.Array => Items.SelectMany(entry => entry.Texts),
        JsonValueKind.String => [this],
        _ => [],
    };

    /// <summary>
    /// Asks without reporting, for a value that may have several forms.
    /// </summary>
    public bool IsObject => value.ValueKind == JsonValueKind.Object;

    public void Blame(string reason) => report(new(file, path, reason));

    private bool Is(string needed, params ReadOnlySpan<JsonValueKind> kinds)
    {
        if (kinds.Contains(value.ValueKind))
            return true;

        // An undefined element must be caught first, because GetRawText throws on it. A JSON null
        // does have raw text and is reported as "null is not a text."
        Blame(value.ValueKind == JsonValueKind.Undefined ? "It is missing." : $"{value.GetRawText()} is not {needed}.");
        return false;
    }
}
