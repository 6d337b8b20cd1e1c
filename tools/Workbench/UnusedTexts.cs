using System.Text.RegularExpressions;
using Core;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Finds texts that no screen shows any more: neither the code nor anything that designers edit names their keys.</summary>
public static class UnusedTexts
{
    public static IEnumerable<ContentFault> Find()
    {
        var named = WordsIn(Path.Combine(AppFolders.Content, "../src")).Concat(WordsIn(AppFolders.Content)).Concat(ComposedKeys()).ToHashSet();
        return
            from key in Enum.GetNames<LocalizationKey>()
            where !named.Contains(key)
            select new ContentFault(LocalizationService.TableFile, key, "No screen shows this text. Take its line out.");
    }

    private static IEnumerable<string> WordsIn(string folder) =>
        from path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        where Path.GetExtension(path) is ".cs" or ".json" or ".csv" && !path.EndsWith(LocalizationService.TableFile)
            && !path.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}") // there stands the list of all keys
        from Match word in Regex.Matches(File.ReadAllText(path), @"\w+")
        select word.Value;

    /// <summary>Heroes, runes and the like have keys that are made of their own names.</summary>
    private static IEnumerable<string> ComposedKeys()
    {
        object[] named =
        [
            .. new SoldierRepository().Infos, .. new SprinklerRepository().Infos, .. new ItemRepository().Items,
            .. ArtifactsRepository.OfTheGame.Artifacts, .. RuneChestsRepository.OfTheGame.Chests,
        ];
        return
        [
            .. from thing in named
            from property in thing.GetType().GetProperties()
            where property.PropertyType == typeof(LocalizationKey)
            select $"{property.GetValue(thing)}",
        ];
    }
}
