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

    /// <summary>Why a name leads to no screen.</summary>
    public static string Explain(string name)
    {
        var classes = typeof(GameManager).Assembly.GetTypes();
        if (Array.Find(classes, type => type.Name == name) is not { } known)
        {
            var screens = All.Select(state => state.Screen.Name).Distinct().Order().ToArray();
            var similar = Array.FindAll(screens, screen => screen.Contains(name, StringComparison.OrdinalIgnoreCase));
            return $"There is no class '{name}'.{Written.Suggest(name, screens)} Screens: {string.Join(", ", similar is [] ? screens : similar)}";
        }

        var heirs = classes.Where(type => type.IsSubclassOf(known)).Select(type => type.Name);
        return !typeof(Component).IsAssignableFrom(known) ? $"{name} is no component, so there is nothing to see of it."
            : known.IsAbstract ? $"{name} is abstract; ask for one of {string.Join(", ", heirs)}"
            : TemplateOf(known)?.ReturnType != typeof(SceneObject)
                ? $"{name} can't be built alone, because it has no method 'public static SceneObject Template()'. A {nameof(Showcase)} can lead to it."
            : $"{name} is a part of its scene and no screen. A {nameof(Showcase)} can lead to it.";
    }

    public static SceneObject Build(Type screen) =>
        (SceneObject)TemplateOf(screen).Invoke(null, BindingFlags.DoNotWrapExceptions, null, [], null);

    public override string ToString() => Name == null ? Screen.Name : $"{Screen.Name}-{Name}";

    private static IReadOnlyList<ScreenState> FindAll()
    {
        var states = Showcase.All.SelectMany(showcase => showcase.States).ToArray();
        var others =
            from type in typeof(GameManager).Assembly.GetTypes()
            where typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && TemplateOf(type)?.ReturnType == typeof(SceneObject)
            where !states.Any(state => state.Screen == type && state.Name == null)
            let services = SceneServicesOf(type)
            where services.Length == 0 || IsScreen(type)
            select new ScreenState(type, Enter: services.Length == 0 ? null : game => EnterSceneWith(services, game));
        return [.. states.Concat(others).OrderBy(state => $"{state}", StringComparer.Ordinal)];
    }

    private static bool IsScreen(Type type) =>
        typeof(IPopup).IsAssignableFrom(type) || typeof(IPanel).IsAssignableFrom(type) || typeof(TabContentUI).IsAssignableFrom(type);

    /// <summary>The parts of a scene without which the screen can't be, itself included if it serves others.</summary>
    private static Type[] SceneServicesOf(Type screen) =>
    [
        .. from method in screen.GetMethods()
           where method.Name.StartsWith("Construct", StringComparison.Ordinal)
           from parameter in method.GetParameters()
           where !parameter.HasDefaultValue && typeof(ISceneService).IsAssignableFrom(parameter.ParameterType)
           select parameter.ParameterType,
        .. typeof(ISceneService).IsAssignableFrom(screen) ? [screen] : Type.EmptyTypes,
    ];

    private static void EnterSceneWith(Type[] services, SilentGame game)
    {
        game.OpenMenu();
        var parts = game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<ISceneService>()).ToArray();
        if (!services.All(service => parts.Any(service.IsInstanceOfType)))
            StageShowcase.Enter(game);
    }

    private static MethodInfo TemplateOf(Type screen) =>
        screen.GetMethod("Template", BindingFlags.Public | BindingFlags.Static, []);
}
