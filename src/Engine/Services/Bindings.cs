using System.Reflection;
using Autofac;
using Autofac.Builder;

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
    public void Single<T>() where T : class => Register<T>(builder => Share(builder.Register(Make<T>)), isEager: true);

    /// <summary>The same for a service that needs a hand to be made.</summary>
    public void Single<T>(Func<Services, T> make) where T : class =>
        Register<T>(builder => Share(builder.Register(context => make(context.Resolve<Services>()))), isEager: true);

    /// <summary>One for the whole container, made when someone first needs it.</summary>
    public void Lazy<T>() where T : class => Register<T>(builder => Share(builder.Register(Make<T>)));

    /// <summary>Something that exists already: settings, a component, a service of the program.</summary>
    public void Instance<T>(T instance) where T : class
    {
        All.Add(new(instance.GetType(), _installer, Instance: instance));
        _registrations.Add(builder =>
            builder.RegisterInstance(instance).As(instance.GetType()).As<T>().AsImplementedInterfaces().ExternallyOwned());
    }

    /// <summary>A new instance for each request.</summary>
    public void Each<T>() where T : class => Register<T>(
        builder => builder.Register(Make<T>).AsSelf().AsImplementedInterfaces().ExternallyOwned(), isPerRequest: true);

    internal void Fill(ContainerBuilder builder)
    {
        foreach (var registration in _registrations)
            registration(builder);
    }

    // The container would write and compile code for each constructor, which takes longer than calling it once.
    private static T Make<T>(IComponentContext context)
    {
        var constructor = typeof(T).GetConstructors().MaxBy(candidate => candidate.GetParameters().Length);
        var arguments = constructor.GetParameters().Select(parameter =>
            parameter.HasDefaultValue && !context.IsRegistered(parameter.ParameterType)
                ? parameter.DefaultValue
                : context.Resolve(parameter.ParameterType)).ToArray();
        return (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private void Register<T>(Action<ContainerBuilder> registration, bool isEager = false, bool isPerRequest = false)
    {
        All.Add(new(typeof(T), _installer, isEager, isPerRequest));
        _registrations.Add(registration);
    }

    private static void Share<T, TActivator>(IRegistrationBuilder<T, TActivator, SingleRegistrationStyle> registration) where T : class =>
        registration.As<T>().As(typeof(T).GetInterfaces().Where(type => type != typeof(IDisposable)).ToArray())
            .OnActivated(made => made.Context.Resolve<Services>().Receive(made.Instance)).SingleInstance();
}

internal sealed record Binding(
    Type Service, string Installer, bool IsEager = false, bool IsPerRequest = false, object Instance = null);
