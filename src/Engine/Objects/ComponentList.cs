namespace Sproutmere.Engine;

/// <summary>The components that want one kind of call each frame, in the order in which they were enabled.</summary>
internal sealed class ComponentList(Callbacks callback)
{
    private readonly List<Component?> _components = [];
    private readonly Dictionary<Component, int> _places = [];
    private int _removed;

    public void Add(Component component)
    {
        if (!component.Listens(callback))
            return;

        _places[component] = _components.Count;
        _components.Add(component);
    }

    // A removed component leaves a gap, so that a running walk neither skips nor repeats anyone.
    public void Remove(Component component)
    {
        if (!_places.Remove(component, out var place))
            return;

        _components[place] = null;
        _removed++;
    }

    /// <summary>Calls everyone who was there at the beginning and has been started.</summary>
    public void Run(Action<Component> call, GameLoop loop)
    {
        if (_removed > _components.Count / 2)
            Close();

        var count = _components.Count;
        for (var i = 0; i < count; i++)
        {
            if (_components[i] is not { IsStarted: true, IsDestroyed: false } component)
                continue;

            try
            {
                call(component);
            }
            catch (Exception fault)
            {
                loop.Report(fault);
            }
        }
    }

    private void Close()
    {
        _components.RemoveAll(component => component == null);
        for (var i = 0; i < _components.Count; i++)
            _places[_components[i]!] = i;
        _removed = 0;
    }
}
