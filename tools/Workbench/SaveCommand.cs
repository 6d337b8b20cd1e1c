using System.CommandLine;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Adds what features save now to the saved game by which the tests know what players have. Nothing that stands there already
/// changes or goes: whoever renames a saved field hears of it.
/// </summary>
internal static class SaveCommand
{
    private static readonly string Target = Path.Combine(AppFolders.Content, "../tests/Game.Tests/SavedGames/next.json");

    public static Command Create()
    {
        var command = new Command("save", "Add new fields to the saved game of the tests.");
        command.SetAction(_ => Run());
        return command;
    }

    private static int Run()
    {
        var format = new TypedJson<Data>();
        var farm = GrownFarm.Parse(GrownFarm.Write());
        if (File.Exists(Target))
        {
            var known = GrownFarm.Parse(File.ReadAllText(Target));
            Add(known, farm);
            farm = GrownFarm.Parse(format.Write(format.Read($"{known}"))); // so that records in lists get their new fields too

            var lost = GrownFarm.ReadValues($"{known}").Except(GrownFarm.ReadValues($"{farm}")).ToArray();
            if (lost.Length > 0)
            {
                Console.WriteLine($"Players would lose this. If none has it yet, take it out of {Path.GetFullPath(Target)}.");
                Console.WriteLine(string.Join('\n', lost));
                return 1;
            }
        }

        File.WriteAllText(Target, $"{farm}\n");
        var missing = format.FindMissing([$"{farm}"]).ToArray();
        foreach (var member in missing)
            Console.WriteLine($"{member} is in no record yet: let the showcase of its feature fill it, or GrownFarm.");
        return missing.Length == 0 ? 0 : 1;
    }

    private static void Add(JObject known, JObject farm)
    {
        foreach (var member in farm.Properties())
        {
            if (known[member.Name] is not { } part || IsEmpty(part))
                known[member.Name] = member.Value;
            else if (part is JObject record && member.Value is JObject other && !IsCollection(record))
                Add(record, other);
        }
    }

    private static bool IsEmpty(JToken part) => part is JObject record && IsCollection(record) && !GrownFarm.ReadValues($"{record}").Any();

    private static bool IsCollection(JObject part) => $"{part["$type"]}".StartsWith("System.", StringComparison.Ordinal);
}
