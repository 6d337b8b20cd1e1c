namespace TobHelper;

/// <summary>Runs a callback kept in a field and empties the field, so that it runs at most once.</summary>
public static class Invoker
{
    public static void InvokeOnce(ref Action action)
    {
        action?.Invoke();
        action = null;
    }

    public static void InvokeOnce<T>(ref Action<T> action, T arg)
    {
        action?.Invoke(arg);
        action = null;
    }

    public static void InvokeOnce<T1, T2>(ref Action<T1, T2> action, T1 arg1, T2 arg2)
    {
        action?.Invoke(arg1, arg2);
        action = null;
    }

    /// <summary>Empties the field first, so a callback that comes back here or stores a new one does no harm.</summary>
    public static void InvokeOnceSafe(ref Action action) => Interlocked.Exchange(ref action, null)?.Invoke();
}
