namespace Sproutmere.Pinball;

/// <summary>Lets what was won fly from anywhere on the screen to where it is counted.</summary>
public sealed class ParticleManager : Component, ISceneService
{
    private readonly Dictionary<PinballRewardType, Particles> _flights = [];
    private HapticManager _haptics;

    public static ParticleManager Template() => Ui.View<ParticleManager>(_ => Ui.Area());

    public void Construct(HapticManager haptics) => _haptics = haptics;

    public bool HasActiveParticles()
    {
        foreach (var flight in _flights.Values)
        {
            if (flight.IsAlive)
                return true;
        }

        return false;
    }

    /// <summary>Says where rewards of a kind are counted.</summary>
    public void SetTarget(PinballRewardType type, Attractor target)
    {
        var flight = Ui.Effect("flight");
        (flight.Picture, flight.Attractor) = (PinballRewardManager.IconOf(type), target);
        target.Arrived += arrived =>
        {
            if (arrived == flight)
                OnAttracted();
        };
        this.With(flight);
        _flights[type] = flight;
    }

    /// <param name="onArrived">With the first of them. Without a place to fly to, at once.</param>
    public void Emit(PinballRewardType type, Vector2 screenPosition, int amount, Action onArrived = null)
    {
        if (!_flights.TryGetValue(type, out var flight))
        {
            onArrived?.Invoke();
            return;
        }

        flight.Transform.Point = screenPosition;
        if (onArrived != null)
            flight.WhenArrived(onArrived);
        flight.Emit(amount);
    }

    private void OnAttracted()
    {
        AudioManager.Instance.PlaySound(AudioType.PinballScore);
        _haptics.Vibrate(HapticType.Light);
    }
}
