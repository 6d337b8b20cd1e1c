using System.Collections.Concurrent;
using System.Reflection;

namespace Sproutmere.Engine;

[Flags]
internal enum Callbacks
{
    None = 0,
    Update = 1,
    LateUpdate = 2,
    PhysicsStep = 4,
    ChildrenChanged = 8,
    ParentChanged = 16,
}

/// <summary>Knows which callbacks a class overrides, so that thousands of silent components cost nothing in a frame.</summary>
internal static class Callback
{
    private static readonly ConcurrentDictionary<Type, Callbacks> Known = new();

    public static Callbacks Of(Type type) => Known.GetOrAdd(type, Read);

    private static Callbacks Read(Type type)
    {
        var found = Callbacks.None;
        foreach (var callback in Enum.GetValues<Callbacks>())
        {
            var method = type.GetMethod("On" + callback, BindingFlags.Instance | BindingFlags.NonPublic, []);
            if (method != null && method.DeclaringType != typeof(Component))
                found |= callback;
        }

        return found;
    }
}
