namespace Sproutmere;

/// <summary>
/// For buttons that come up by themselves and decide something for good. The pointer may just rest there: they answer only when the
/// player had time to see them, or a press to get on would press them.
/// </summary>
public sealed class TimeToSee : Component
{
    private const float Seconds = 0.35f; // nobody sees and presses something sooner
    private const float SecondsInHaste = 0.6f; // until somebody stops who presses again and again

    private readonly Group _group = new();
    private double _cameAt;

    /// <summary>Whether somebody who presses again and again must stop first: nobody goes on with what he finds here.</summary>
    public bool WaitsForPause { get; init; }

    protected override void OnCreated() => Object.Add(_group);

    protected override void OnEnabled() => (_cameAt, _group.Interactable) = (Loop.Time.UnscaledSeconds, false);

    protected override void OnUpdate()
    {
        var seconds = !Loop.Pointer.IsHasty ? Seconds : WaitsForPause ? float.PositiveInfinity : SecondsInHaste;
        _group.Interactable |= Loop.Time.UnscaledSeconds >= _cameAt + seconds;
    }
}
