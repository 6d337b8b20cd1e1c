using System.Reflection;
using System.Text.RegularExpressions;

namespace Sproutmere;

/// <summary>
/// A group of things that developers can bring about at once. Each public method of the class is one: its name is what the panel says,
/// its parameters are what there is to choose, and a text that it returns is shown.
/// </summary>
public interface ICheats
{
    (string Icon, string Name) Title { get; }

    /// <summary>What has to be open for them; null when it is.</summary>
    string Needs => null;
}

public sealed class Cheat(ICheats group, MethodInfo method)
{
    public ICheats Group => group;

    /// <summary>"Add energy".</summary>
    public string Name { get; } = ToWords(method.Name);

    public IReadOnlyList<CheatOption> Options { get; } = [.. method.GetParameters().Select(parameter => new CheatOption(parameter))];

    public static IEnumerable<Cheat> AllOf(ICheats cheats)
    {
        var type = cheats.GetType();
        var duties = type.GetInterfaces().SelectMany(contract => type.GetInterfaceMap(contract).TargetMethods); // Initialize, Tick
        return
            from method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).Except(duties)
            where !method.IsSpecialName
            select new Cheat(cheats, method);
    }

    /// <summary>Every word is found in the name of the cheat or of its group.</summary>
    public bool Matches(string words) => words.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .All(word => $"{group.Title.Name} {Name}".Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <returns>What the developer should read, or null.</returns>
    public async Task<string> Run()
    {
        if (group.Needs is { } missing)
            return missing;

        var result = method.Invoke(group, BindingFlags.DoNotWrapExceptions, null, [.. Options.Select(option => option.Value)], null);
        return result is Task<string> answer ? await answer : result as string;
    }

    internal static string ToWords(string name) =>
        name[..1].ToUpperInvariant() + Regex.Replace(name[1..], "(?<=[a-z])(?=[A-Z0-9])", " ").ToLowerInvariant();
}

/// <summary>One choice of a cheat: a number, a text or one of an enumeration. It stays as it was last.</summary>
public sealed class CheatOption(ParameterInfo parameter)
{
    public string Name { get; } = Cheat.ToWords(parameter.Name);

    public object Value { get; private set; } = parameter.HasDefaultValue ? parameter.DefaultValue : ChoicesOf(parameter.ParameterType)[0];

    /// <summary>Null for a number or text, which is typed.</summary>
    public IReadOnlyList<object> Choices { get; } = ChoicesOf(parameter.ParameterType);

    /// <summary>Takes a choice, or what was typed.</summary>
    /// <returns>False if it is no number although it should be.</returns>
    public bool TrySet(object value)
    {
        if (parameter.ParameterType != typeof(int))
        {
            Value = value;
            return true;
        }

        var isNumber = int.TryParse($"{value}", out var number);
        Value = isNumber ? number : Value;
        return isNumber;
    }

    private static object[] ChoicesOf(Type type) =>
        type == typeof(bool) ? [false, true]
        : type.IsEnum ? [.. Enum.GetValues(type).Cast<object>().Where(value => Convert.ToInt32(value) > 0 || $"{value}" != "Undefined")]
        : null;
}
