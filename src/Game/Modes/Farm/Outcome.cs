namespace Sproutmere.Farm;

/// <summary>
/// What a motion leads to. It comes once and for sure: when the motion is over, when the player taps because he doesn't want to
/// wait, or when he leaves.
/// </summary>
internal sealed class Outcome : Component
{
    private Action _come;
    private long _expectedSince;

    public bool IsExpected => _come != null;

    /// <param name="come">Has to end the motion too.</param>
    public void Expect(Action come) => (_come, _expectedSince) = (come, Loop.Time.Frame);

    public void Come() => Invoker.InvokeOnceSafe(ref _come);

    // The tap does nothing else: all buttons have heard of it before.
    protected override void OnUpdate()
    {
        if (Loop.Input.IsReleased && Loop.Time.Frame > _expectedSince)
            Come();
    }

    protected override void OnDisabled() => Come();
}
