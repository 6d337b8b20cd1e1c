namespace Sproutmere.Engine;

/// <summary>
/// How parts of the game hear of each other. A signal is delivered at once, in the order of subscription, also to
/// subscribers of its interfaces. Handlers may subscribe, unsubscribe and fire. Those of a component end when it is destroyed.
/// A bus made from another one shares its signals, and ends its own subscriptions when it is disposed: each scene has one.
/// </summary>
public sealed class SignalBus(SignalBus? parent = null) : IDisposable
{
    private readonly Exchange _exchange = parent?._exchange ?? new Exchange();

    /// <exception cref="ArgumentException">A component would go on listening after its end: a lambda only knows whose it is if it uses members of it, and no locals.</exception>
    public void Subscribe<T>(Action<T> handler)
    {
        if (handler.Target is not Component && handler.Target?.GetType().DeclaringType is { } outer && outer.IsAssignableTo(typeof(Component)))
            throw new ArgumentException($"{outer.Name} would hear {typeof(T).Name} also after its end. Make the handler one of its methods.");

        _exchange.Add(new Subscription<T>(this, handler));
    }

    /// <summary>Also fine when the handler is not subscribed.</summary>
    public void Unsubscribe<T>(Action<T> handler) => _exchange.Remove(handler);

    public void Fire<T>(T signal) where T : notnull => _exchange.Fire(signal);

    public void Fire<T>() where T : notnull, new() => Fire(new T());

    public void Dispose() => _exchange.RemoveAllOf(this);

    private sealed class Exchange
    {
        private readonly List<Subscription> _all = [];
        private readonly Dictionary<Type, Subscription[]> _routes = [];

        public void Add(Subscription subscription)
        {
            _all.Add(subscription);
            ForgetRoutesOf(subscription);
        }

        public void Remove<T>(Action<T> handler)
        {
            if (_all.Find(subscription => subscription is Subscription<T> same && same.Handler == handler) is { } found)
                Remove(found);
        }

        public void RemoveAllOf(SignalBus bus)
        {
            foreach (var subscription in _all.Where(subscription => subscription.Bus == bus).ToArray())
                Remove(subscription);
        }

        // The route is never changed, only replaced, so handlers may change subscriptions while it is walked.
        public void Fire<T>(T signal) where T : notnull
        {
            object? boxed = null;
            foreach (var subscription in Route(typeof(T)))
            {
                if (subscription.Ended)
                    continue;

                if (subscription.Owner is { IsDestroyed: true })
                    Remove(subscription);
                else if (subscription is Subscription<T> exact)
                    exact.Handler(signal);
                else
                    subscription.Deliver(boxed ??= signal);
            }
        }

        private void Remove(Subscription subscription)
        {
            subscription.Ended = true;
            _all.Remove(subscription);
            ForgetRoutesOf(subscription);
        }

        private void ForgetRoutesOf(Subscription subscription)
        {
            // Removing while walking is fine for this dictionary.
            foreach (var signal in _routes.Keys)
            {
                if (subscription.Signal.IsAssignableFrom(signal))
                    _routes.Remove(signal);
            }
        }

        private Subscription[] Route(Type signal)
        {
            if (_routes.TryGetValue(signal, out var route))
                return route;

            _all.RemoveAll(subscription => subscription.Owner is { IsDestroyed: true }); // some signals are hardly ever fired
            return _routes[signal] = [.. _all.Where(subscription => subscription.Signal.IsAssignableFrom(signal))];
        }
    }

    private abstract class Subscription(SignalBus bus, Type signal, object? owner)
    {
        public readonly SignalBus Bus = bus;
        public readonly Type Signal = signal;
        public readonly Component? Owner = owner as Component;
        public bool Ended;

        public abstract void Deliver(object signal);
    }

    private sealed class Subscription<T>(SignalBus bus, Action<T> handler) : Subscription(bus, typeof(T), handler.Target)
    {
        public readonly Action<T> Handler = handler;

        public override void Deliver(object signal) => Handler((T)signal);
    }
}
