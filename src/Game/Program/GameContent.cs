using System.Reflection;

namespace Sproutmere;

/// <summary>
/// The content check of the whole game. It finds its parts by their names: settings have a static <c>Read</c>, and whoever knows
/// more about them than their types and limits say has a static <c>FindFaults</c>.
/// </summary>
public static class GameContent
{
    public static IReadOnlyCollection<ContentFault> Check()
    {
        var types = typeof(GameContent).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters).ToList();
        return ContentCheck.Run(
        [
            ArtCheck.FindFaults,
            Cast.Check,
            EffectLibrary.Check,
            SoundLibrary.Check,
            .. from type in types
                where Find(type, "Read")?.ReturnType == type
                select (Func<IEnumerable<ContentFault>>)(() => ReadOnly(type)),
            .. from type in types
                let check = Find(type, "FindFaults")
                where check != null
                select check.CreateDelegate<Func<IEnumerable<ContentFault>>>(),
            ContentCheck.FindUnreadData,
        ]);
    }

    private static MethodInfo Find(Type type, string name) =>
        type.GetMethod(name, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, []);

    // Reading reports what is wrong.
    private static ContentFault[] ReadOnly(Type settings)
    {
        Find(settings, "Read").Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        return [];
    }
}
