using System.Collections.Concurrent;
using System.Reflection;
using Autofac;
using Autofac.Core;

namespace Sproutmere.Engine;

/// <summary>
/// A running container. The program has one for its whole life; each scene has one of its own that also reaches the program's.
/// </summary>
public sealed class Services : IDisposable
{
    private static readonly ConcurrentDictionary<Type, MethodInfo[]> ConstructMethods = new();

    private readonly Lazy<ILifetimeScope> _scope; // not every scene needs one
    private readonly Services? _parent;
    private readonly List<Binding> _bindings;
    private readonly object[] _all; // in the order of the bindings
    private ITickable[] _tickables = [];
    private readonly Dictionary<Type, (MethodInvoker Method, object?[] Arguments)[]> _constructions = [];

    /// <summary>Builds the container and makes its single services in the order of the bindings.</summary>
    public Services(Bindings bindings, Services? parent = null)
    {
        _parent = parent;
        _bindings = bindings.All;
        bindings.Instance(this);
        _scope = new(() => Open(bindings, parent));
        _all = [.. _bindings.Select(binding => binding.Instance ?? Get(binding.Service)).Distinct()];
    }

    /// <summary>Warms up, so that building the first container takes less time. Can run on any thread.</summary>
    public static void Prepare() => new Services(new()).Get<Services>();

    public T Get<T>() => (T)Get(typeof(T));

    public object Get(Type service)
    {
        try
        {
            return _scope.Value.Resolve(service);
        }
        catch (DependencyResolutionException fault)
        {
            var installer = FindBinding(service)?.Installer;
            var place = installer == null ? $"No installer binds {service.Name}" : $"{service.Name}, bound by {installer}, can't be made";
            throw new InjectionException($"{place}: {Innermost(fault).Message}", fault);
        }
    }

    /// <summary>The service, or nothing when no installer binds it.</summary>
    public T? Find<T>() where T : class => _scope.Value.ResolveOptional<T>();

    /// <summary>Makes an object that is no service through its only constructor.</summary>
    public T Create<T>() where T : class
    {
        var constructor = typeof(T).GetConstructors().Single();
        return (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, ResolveAll(constructor), null);
    }

    /// <summary>Calls every method of the object whose name starts with "Construct", those of its base classes first.</summary>
    public void Inject(object target)
    {
        var type = target.GetType();
        if (!_constructions.TryGetValue(type, out var constructions))
        {
            constructions = [.. ConstructMethods.GetOrAdd(type, FindConstructMethods)
                .Select(method => (MethodInvoker.Create(method), ResolveAll(method)))];
            _constructions[type] = constructions;
        }

        foreach (var (method, arguments) in constructions)
            method.Invoke(target, arguments.AsSpan());
    }

    /// <summary>Starts all services in the order of their bindings.</summary>
    /// <param name="report">Gets the faults of services, and the others still start. Without it, the first fault is thrown.</param>
    public void Initialize(Action<Exception>? report = null)
    {
        _tickables = [.. _all.OfType<ITickable>()];
        foreach (var service in _all.OfType<IInitializable>())
        {
            try
            {
                service.Initialize();
            }
            catch (Exception fault) when (report != null)
            {
                report(fault);
            }
        }
    }

    /// <summary>Runs a frame of all services that want one. A fault of one does not keep the others from theirs.</summary>
    internal void Tick(Action<Exception> report)
    {
        foreach (var service in _tickables)
        {
            try
            {
                service.Tick();
            }
            catch (Exception fault)
            {
                report(fault);
            }
        }
    }

    /// <summary>Disposes the container's own services, the last made first.</summary>
    public void Dispose()
    {
        if (_scope.IsValueCreated)
            _scope.Value.Dispose();
    }

    private static ILifetimeScope Open(Bindings bindings, Services? parent)
    {
        if (parent != null)
            return parent._scope.Value.BeginLifetimeScope(bindings.Fill);

        var builder = new ContainerBuilder();
        bindings.Fill(builder);
        return builder.Build();
    }

    private object?[] ResolveAll(MethodBase method) =>
        [.. method.GetParameters().Select(parameter => Resolve(parameter, method.DeclaringType!))];

    private object? Resolve(ParameterInfo parameter, Type asker)
    {
        if (_scope.Value.TryResolve(parameter.ParameterType, out var service))
            return service;
        if (parameter.HasDefaultValue)
            return parameter.DefaultValue;

        var installers = string.Join(", ", AllBindings().Select(binding => binding.Installer).Distinct());
        throw new InjectionException(
            $"{asker.Name} asks for {parameter.ParameterType.Name} ({parameter.Name}), which none of these binds: {installers}.");
    }

    private Binding? FindBinding(Type service) => AllBindings().FirstOrDefault(binding => service.IsAssignableFrom(binding.Service));

    private IEnumerable<Binding> AllBindings() => _parent == null ? _bindings : _bindings.Concat(_parent.AllBindings());

    private static MethodInfo[] FindConstructMethods(Type type)
    {
        var methods = new List<MethodInfo>();
        for (var level = type; level != null && level != typeof(object); level = level.BaseType)
        {
            methods.InsertRange(0, level
                .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(method => method.Name.StartsWith("Construct", StringComparison.Ordinal) && method.GetBaseDefinition() == method));
        }

        return [.. methods];
    }

    private static Exception Innermost(Exception fault) => fault.InnerException == null ? fault : Innermost(fault.InnerException);
}

/// <summary>A service is missing or can't be made. The message names the class that needs it and the installer to look at.</summary>
public sealed class InjectionException(string message, Exception? inner = null) : Exception(message, inner);
