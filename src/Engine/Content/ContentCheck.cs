using System.Collections.Concurrent;
using System.Collections.Immutable;

namespace Sproutmere.Engine;

/// <summary>Goes through everything designers edit and lists all its faults in one run.</summary>
public static class ContentCheck
{
    private static readonly AsyncLocal<Findings?> Running = new();
    private static readonly AsyncLocal<ImmutableDictionary<string, string>?> Drafts = new();

    /// <summary>Runs all parts of a check. Settings and tables that a part reads report their faults here too.</summary>
    public static IReadOnlyCollection<ContentFault> Run(params IEnumerable<Func<IEnumerable<ContentFault>>> parts)
    {
        var findings = new Findings([], []);
        var faults = new List<ContentFault>();
        Running.Value = findings;
        foreach (var part in parts)
        {
            try
            {
                faults.AddRange(part());
            }
            catch (Exception exception) when (exception.GetBaseException() is ContentException found)
            {
                faults.AddRange(found.Faults);
            }
            catch (Exception exception) when (exception.GetBaseException() is FormatException fault)
            {
                faults.Add(new("", "", fault.Message)); // somebody wrote it, whichever check stumbles over it
            }
            catch (Exception exception)
            {
                faults.Add(new("", $"{part.Method.DeclaringType?.Name}.{part.Method.Name}", $"The check itself failed: {exception.GetBaseException()}"));
            }
        }

        Running.Value = null;
        // What can't be read makes more look wrong than it is: it is told alone, and once, however many parts have read it.
        return [.. (findings.Faults.IsEmpty ? faults : [.. findings.Faults]).Distinct()];
    }

    /// <summary>The last part of a check: what no other part has read probably has a wrong name.</summary>
    public static IEnumerable<ContentFault> FindUnreadData() =>
    [
        .. from path in Directory.EnumerateFiles(Path.Combine(AppFolders.Content, "data"), "*", SearchOption.AllDirectories)
           let file = Path.GetRelativePath(AppFolders.Content, path).Replace('\\', '/')
           where Path.GetExtension(file) is ".json" or ".csv" && !Running.Value!.Read.Contains((file, ""))
           select new ContentFault(file, "", "Nothing reads this file."),
        .. from section in ArtCheck.FindSections()
           where !Running.Value!.Read.Contains(section)
           select new ContentFault(section.File, section.Section, "Nothing reads this section."),
    ];

    /// <summary>Tells of faults found while reading: they stop a development build; a published game logs them and plays on.</summary>
    public static void Report(IReadOnlyCollection<ContentFault> faults)
    {
        if (faults.Count > 0 && Running.Value is null && AppFolders.IsDevelopment)
            throw new ContentException(faults);

        foreach (var fault in faults)
        {
            if (Running.Value is { } findings)
                findings.Faults.Enqueue(fault);
            else
                Log.Warning($"{fault}");
        }
    }

    /// <summary>Lets whoever runs in this context read another text than the file holds: to try what designers could write.</summary>
    public static void Draft(string file, string text) =>
        Drafts.Value = (Drafts.Value ?? ImmutableDictionary<string, string>.Empty).SetItem(file, text);

    /// <summary>The text of a file such as "data/shop.json", if there is one.</summary>
    /// <param name="section">What of it is needed, if not all.</param>
    internal static string? ReadFile(string file, string section = "")
    {
        Running.Value?.Read.Enqueue((file, section));
        if (Drafts.Value?.GetValueOrDefault(file) is { } draft)
            return draft;

        var path = Path.Combine(AppFolders.Content, file);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    // Parts may read on several threads.
    private sealed record Findings(ConcurrentQueue<ContentFault> Faults, ConcurrentQueue<(string File, string Section)> Read);
}
