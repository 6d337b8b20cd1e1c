namespace Sproutmere.Engine;

/// <summary>How a scene is made: its services and its objects.</summary>
public sealed record SceneTemplate(string Name, Func<IEnumerable<SceneObject>> Build, params IInstaller[] Installers)
{
    /// <summary>Opens in its place when a published game fails to open it.</summary>
    public SceneTemplate? Fallback { get; init; }
}

/// <summary>A running scene: its objects and the container that serves them.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _objects = [];

    private readonly bool _hasFallback;

    private Scene(SceneTemplate template, GameLoop loop)
    {
        Name = template.Name;
        Loop = loop;
        _hasFallback = template.Fallback != null;
    }

    public string Name { get; }
    public GameLoop Loop { get; }
    public Services Services { get; private set; } = null!; // made as soon as the objects are there
    public IReadOnlyList<SceneObject> Objects => _objects;

    /// <summary>False while the scene is still being put together, and after it was closed.</summary>
    internal bool IsAwake { get; private set; }

    public SceneObject Add(SceneObject thing)
    {
        thing.EnterAsTop(this);
        return thing;
    }

    public T? Find<T>() where T : class => _objects.Select(thing => thing.Find<T>()).FirstOrDefault(found => found != null);

    /// <summary>Puts a scene together: its container, the services in binding order, the injection of all objects.</summary>
    internal static Scene Build(SceneTemplate template, GameLoop loop, Services? parent)
    {
        var scene = new Scene(template, loop);
        foreach (var thing in template.Build())
            scene.Add(thing);

        var bindings = new Bindings();
        if (parent?.Find<SignalBus>() is { } signalBus)
            bindings.Single(() => new SignalBus(signalBus));
        bindings.Install(template.Installers);
        bindings.Instance(scene);
        foreach (var service in scene._objects.SelectMany(thing => thing.FindAll<ISceneService>()))
            bindings.Instance(service);

        scene.Services = new Services(bindings, parent);
        foreach (var thing in scene._objects.ToArray())
            thing.Inject();
        return scene;
    }

    /// <summary>
    /// Starts it, when it is the present one: created callbacks, enabled callbacks, <see cref="IInitializable.Initialize"/> in binding
    /// order. Started callbacks follow with the first frame.
    /// </summary>
    internal void Wake()
    {
        IsAwake = true;
        SceneObject.Wake(_objects.ToArray());
        Services.Initialize(_hasFallback ? null : Loop.Report); // better without a service than no scene at all
    }

    /// <summary>The same for a part of the scene: it alone stays shut.</summary>
    internal void GuardWaking(Action call)
    {
        if (_hasFallback)
            call();
        else
            Loop.Guard(call);
    }

    internal void Close()
    {
        foreach (var thing in _objects.ToArray())
            Loop.Guard(thing.DestroyNow);
        IsAwake = false;
        Loop.Guard(Services.Dispose);
    }

    internal void Remember(SceneObject thing) => _objects.Add(thing);

    internal void Forget(SceneObject thing) => _objects.Remove(thing);
}
