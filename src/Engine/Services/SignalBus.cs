namespace Sproutmere.Engine;

/// <summary>
/// How parts of the game hear of each other. A signal is delivered at once, in the order of subscription, also to
/// subscribers of its interfaces. Handlers may subscribe, unsubscribe and fire.
/// A bus made from another one shares its signals, and ends its own subscriptions when it is disposed.
/// </summary>
public sealed class SignalBus(SignalBus parent = null) : IDisposable
{
    private readonly Exchange _exchange = parent?._exchange ?? new Exchange();
    private readonly List<Subscription> _own = [];

    public void Subscribe<T>(Action<T> handler)
    {
        var subscription = new Subscription<T>(handler);
        _own.Add(subscription);
        _exchange.Add(subscription);
    }

    /// <summary>Also fine when the handler is not subscribed.</summary>
    public void Unsubscribe<T>(Action<T> handler)
    {
        if (_exchange.Find(handler) is not { } subscription)
            return;

        _own.Remove(subscription);
        _exchange.Remove(subscription);
    }

    public void Fire<T>(T signal) => _exchange.Fire(signal);

    public void Fire<T>() where T : new() => Fire(new T());

    public void Dispose()
    {
        foreach (var subscription in _own)
            _exchange.Remove(subscription);
        _own.Clear();
    }

    private sealed class Exchange
    {
        private readonly List<Subscription> _all = [];
        private readonly Dictionary<Type, Subscription[]> _routes = [];

        public void Add(Subscription subscription)
        {
            _all.Add(subscription);
            _routes.Clear();
        }

        public void Remove(Subscription subscription)
        {
            subscription.Ended = true;
            if (_all.Remove(subscription))
                _routes.Clear();
        }

        public Subscription Find<T>(Action<T> handler) =>
            _all.Find(subscription => subscription is Subscription<T> same && same.Handler == handler);

        // The route is never changed, only replaced, so handlers may change subscriptions while it is walked.
        public void Fire<T>(T signal)
        {
            object boxed = null;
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

        private Subscription[] Route(Type signal)
        {
            if (!_routes.TryGetValue(signal, out var route))
                _routes[signal] = route = [.. _all.Where(subscription => subscription.Signal.IsAssignableFrom(signal))];
            return route;
        }
    }

    private abstract class Subscription(Type signal, object owner)
    {
        public readonly Type Signal = signal;
        public readonly Component Owner = owner as Component;
        public bool Ended;

        public abstract void Deliver(object signal);
    }

    private sealed class Subscription<T>(Action<T> handler) : Subscription(typeof(T), handler.Target)
    {
        public readonly Action<T> Handler = handler;

        public override void Deliver(object signal) => Handler((T)signal);
    }
}
