using System.Reflection;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Finds the game's screens by their names. A screen is a component with a static method <c>Template()</c>.</summary>
public static class ScreenTypes
{
    public static IReadOnlyList<Type> All { get; } =
    [
        .. from type in typeof(GameManager).Assembly.GetTypes().Concat(typeof(ScreenTypes).Assembly.GetTypes())
           where typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && TemplateOf(type) != null
           orderby type.Name
           select type,
    ];

    public static SceneObject Build(Type screen) => (SceneObject)TemplateOf(screen).Invoke(null, BindingFlags.DoNotWrapExceptions, null, [], null);

    private static MethodInfo TemplateOf(Type screen) => screen.GetMethod("Template", BindingFlags.Public | BindingFlags.Static, []);
}
