using System.Reflection;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>A screen as the player may find it. A screen is a component with a static method <c>Template()</c>.</summary>
/// <param name="Name">Null for the usual state.</param>
/// <param name="Enter">Leads to the scene that the screen is a part of. Without it, the screen stands alone.</param>
public sealed record ScreenState(
    Type Screen, string Name = null, Action<SilentGame> Prepare = null, Action<SilentGame> Enter = null)
{
    /// <summary>All screens of the game in all states that the features show.</summary>
    public static IReadOnlyList<ScreenState> All { get; } = FindAll();

    public static SceneObject Build(Type screen) =>
        (SceneObject)TemplateOf(screen).Invoke(null, BindingFlags.DoNotWrapExceptions, null, [], null);

    public override string ToString() => Name == null ? Screen.Name : $"{Screen.Name}-{Name}";

    private static IReadOnlyList<ScreenState> FindAll()
    {
        var states = Showcase.All.SelectMany(showcase => showcase.States).ToArray();
        var others =
            from type in typeof(GameManager).Assembly.GetTypes()
            where typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && TemplateOf(type)?.ReturnType == typeof(SceneObject)
            where !BelongsToScene(type)
            where !states.Any(state => state.Screen == type && state.Name == null)
            select new ScreenState(type);
        return [.. states.Concat(others).OrderBy(state => $"{state}", StringComparer.Ordinal)];
    }

    // What serves a scene or leans on its services can't be opened alone; its feature shows it.
    private static bool BelongsToScene(Type type) =>
        typeof(ISceneService).IsAssignableFrom(type)
        || type.GetMethods().Where(method => method.Name.StartsWith("Construct", StringComparison.Ordinal))
            .SelectMany(method => method.GetParameters()).Any(parameter => typeof(ISceneService).IsAssignableFrom(parameter.ParameterType));

    private static MethodInfo TemplateOf(Type screen) =>
        screen.GetMethod("Template", BindingFlags.Public | BindingFlags.Static, []);
}
