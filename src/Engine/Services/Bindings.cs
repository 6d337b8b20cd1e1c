using System.Reflection;
using Autofac;

namespace Sproutmere.Engine;

/// <summary>Says which services a part of the game has. Installers are listed in the order in which they start.</summary>
public interface IInstaller
{
    void Install(Bindings bindings);
}

/// <summary>Starts once, after all objects of the scene were created and enabled, in the order of the bindings.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Runs each frame before the components, in the order of the bindings.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>A component that others receive like a service: as itself and by its interfaces.</summary>
public interface ISceneService;

/// <summary>The list of services from which a container is built.</summary>
public sealed class Bindings
{
    private readonly List<Action<ContainerBuilder>> _registrations = [];
    private string _installer = "the scene";

    internal List<Binding> All { get; } = [];

    public Bindings Install(params ReadOnlySpan<IInstaller> installers)
    {
        foreach (var installer in installers)
        {
            var before = _installer;
            _installer = installer.GetType().Name;
            installer.Install(this);
            _installer = before;
        }

        return this;
    }

    /// <summary>One for the whole container, made when it is built; known as itself and by all its interfaces.</summary>
    public void Single<T>() where T : class => Single(Make<T>);

    /// <summary>The same for a service that needs a hand to be made.</summary>
    public void Single<T>(Func<T> make) where T : class => Single(_ => make());

    /// <summary>Something that exists already: settings, a component, a service of the program.</summary>
    public void Instance<T>(T instance) where T : class
    {
        All.Add(new(instance.GetType(), _installer, Instance: instance));
        _registrations.Add(builder =>
            builder.RegisterInstance(instance).As(instance.GetType()).As<T>().AsImplementedInterfaces().ExternallyOwned());
    }

    internal void Fill(ContainerBuilder builder)
    {
        foreach (var registration in _registrations)
            registration(builder);
    }

    // The container would write and compile code for each constructor, which takes longer than calling it once.
    private static T Make<T>(IComponentContext context)
    {
        var constructor = typeof(T).GetConstructors().MaxBy(candidate => candidate.GetParameters().Length)!;
        var arguments = constructor.GetParameters().Select(parameter =>
            parameter.HasDefaultValue && !context.IsRegistered(parameter.ParameterType)
                ? parameter.DefaultValue
                : context.Resolve(parameter.ParameterType)).ToArray();
        return (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private void Single<T>(Func<IComponentContext, T> make) where T : class
    {
        var interfaces = typeof(T).GetInterfaces().Where(type => type != typeof(IDisposable)).ToArray();
        All.Add(new(typeof(T), _installer));
        _registrations.Add(builder => builder.Register(make).As<T>().As(interfaces).SingleInstance());
    }
}

internal sealed record Binding(Type Service, string Installer, object? Instance = null);
