namespace TobHelper;

/// <summary>
/// Keeps copies of a template for things that come and go all the time. A copy is free while it is switched off: switch it on
/// to use it and off to give it back.
/// </summary>
public sealed class Pool<T> where T : Component
{
    private readonly Func<SceneObject> _template;
    private readonly SceneObject _parent;
    private readonly Action<T> _onInstantiated;
    private readonly List<T> _copies = [];

    /// <param name="amount">Copies to begin with; more are made when they are needed.</param>
    /// <param name="onInstantiated">Prepares each new copy, which has its services by then.</param>
    public Pool(Func<SceneObject> template, SceneObject parent, int amount = 10, Action<T> onInstantiated = null)
    {
        _template = template;
        _parent = parent;
        _onInstantiated = onInstantiated;
        for (var i = 0; i < amount; i++)
            AddCopy();
    }

    /// <summary>Shows what all copies are like.</summary>
    public T First => _copies[0];

    /// <summary>A free copy, still switched off.</summary>
    public T Pop() => _copies.Find(copy => copy is { IsDestroyed: false, Object.Active: false }) ?? AddCopy();

    public void Clear()
    {
        foreach (var copy in _copies)
            copy.Object.Destroy();
        _copies.Clear();
    }

    private T AddCopy()
    {
        var thing = _template();
        thing.Active = false;
        _parent.Add(thing);
        var copy = thing.Get<T>();
        _copies.Add(copy);
        _onInstantiated?.Invoke(copy);
        return copy;
    }
}
