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
    private readonly Services _parent;
    private readonly List<Binding> _bindings;
    private readonly List<object> _received = [];
    private readonly List<ITickable> _tickables = [];
    private readonly Dictionary<Type, Construction[]> _constructions = [];
    private bool _initialized;

    /// <summary>Builds the container and makes its single services in the order of the bindings.</summary>
    public Services(Bindings bindings, Services parent = null)
    {
        _parent = parent;
        _bindings = bindings.All;
        bindings.Instance(this);
        _scope = new(() => Open(bindings, parent));
        foreach (var binding in _bindings.ToArray())
        {
            if (binding.Instance != null && binding.Instance != this)
                Receive(binding.Instance);
            else if (binding.IsEager)
                Get(binding.Service);
        }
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
    public T Find<T>() where T : class => _scope.Value.ResolveOptional<T>();

    /// <summary>Makes an object of any class through its constructor; extra values fill the parameters of their types.</summary>
    public T Create<T>(params object[] values) where T : class
    {
        var constructor = typeof(T).GetConstructors().MaxBy(candidate => candidate.GetParameters().Length)
            ?? throw new InjectionException($"{typeof(T).Name} has no public constructor.");
        var arguments = constructor.GetParameters().Select(parameter =>
            Array.Find(values, parameter.ParameterType.IsInstanceOfType) ?? Resolve(parameter, typeof(T))).ToArray();
        return (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>Calls every method of the object whose name starts with "Construct", those of its base classes first.</summary>
    public void Inject(object target)
    {
        var type = target.GetType();
        if (!_constructions.TryGetValue(type, out var constructions))
        {
            constructions = [.. ConstructMethods.GetOrAdd(type, FindConstructMethods).Select(method => new Construction(this, method))];
            _constructions[type] = constructions;
        }

        foreach (var construction in constructions)
            construction.Call(target);
    }

    /// <summary>Starts all services made so far in the order of their bindings. Services made later start at once.</summary>
    public void Initialize()
    {
        _initialized = true;
        var places = new Dictionary<Type, int>();
        for (var i = 0; i < _bindings.Count; i++)
            places.TryAdd(_bindings[i].Service, i);

        var inOrder = _received.OrderBy(service => places.GetValueOrDefault(service.GetType(), int.MaxValue)).ToArray();
        _tickables.Clear();
        _tickables.AddRange(inOrder.OfType<ITickable>());
        foreach (var service in inOrder.OfType<IInitializable>())
            service.Initialize();
    }

    /// <summary>Runs a frame of all services that want one. A fault of one does not keep the others from theirs.</summary>
    internal void Tick(Action<Exception> report)
    {
        for (var i = 0; i < _tickables.Count; i++)
        {
            try
            {
                _tickables[i].Tick();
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

    internal void Receive(object service)
    {
        if (_received.Contains(service))
            return;

        _received.Add(service);
        if (!_initialized)
            return;

        if (service is ITickable tickable)
            _tickables.Add(tickable);
        (service as IInitializable)?.Initialize();
    }

    private static ILifetimeScope Open(Bindings bindings, Services parent)
    {
        if (parent != null)
            return parent._scope.Value.BeginLifetimeScope(bindings.Fill);

        var builder = new ContainerBuilder();
        bindings.Fill(builder);
        return builder.Build();
    }

    private object Resolve(ParameterInfo parameter, Type asker)
    {
        if (_scope.Value.TryResolve(parameter.ParameterType, out var service))
            return service;
        if (parameter.HasDefaultValue)
            return parameter.DefaultValue;

        var installers = string.Join(", ", AllBindings().Select(binding => binding.Installer).Distinct());
        throw new InjectionException(
            $"{asker.Name} asks for {parameter.ParameterType.Name} ({parameter.Name}), which none of these binds: {installers}.");
    }

    private bool IsPerRequest(Type service) => AllBindings().Any(binding => binding.IsPerRequest && service.IsAssignableFrom(binding.Service));

    private Binding FindBinding(Type service) => AllBindings().FirstOrDefault(binding => service.IsAssignableFrom(binding.Service));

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

    /// <summary>One injection method with its arguments, which are kept unless one of them is made anew for each request.</summary>
    private sealed class Construction
    {
        private readonly Services _services;
        private readonly MethodInfo _method;
        private readonly MethodInvoker _invoker;
        private readonly object[] _arguments;

        public Construction(Services services, MethodInfo method)
        {
            _services = services;
            _method = method;
            _invoker = MethodInvoker.Create(method);
            if (!method.GetParameters().Any(parameter => services.IsPerRequest(parameter.ParameterType)))
                _arguments = ResolveAll();
        }

        public void Call(object target) => _invoker.Invoke(target, (_arguments ?? ResolveAll()).AsSpan());

        private object[] ResolveAll() =>
            [.. _method.GetParameters().Select(parameter => _services.Resolve(parameter, _method.DeclaringType))];
    }
}

/// <summary>A service is missing or can't be made. The message names the class that needs it and the installer to look at.</summary>
public sealed class InjectionException(string message, Exception inner = null) : Exception(message, inner);
