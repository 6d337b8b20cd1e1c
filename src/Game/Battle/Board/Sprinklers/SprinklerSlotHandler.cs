namespace Sproutmere;

/// <summary>The mechanism under a board: it plays a sound while it works, and reports how far its pipes reach.</summary>
public sealed class SprinklerSlotHandler : Component
{
    private SignalBus _signalBus;
    private BattleRules _rules;
    private int _largestPipe;

    public void Construct(SignalBus signalBus, BattleRules rules)
    {
        _rules = rules;
        _signalBus = signalBus;
    }

    /// <param name="length">Rings that the sprinkler reaches now.</param>
    public void SprinklerPlaced(int length, SprinklerType type)
    {
        _largestPipe = Math.Max(_largestPipe, length);
        _signalBus.Fire(new SprinklerPlacedSignal(_largestPipe, type));
    }

    public void Hush()
    {
        AudioManager.Instance.StopSound(AudioType.WaterMechanismLoop);
        AudioManager.Instance.StopSound(_rules.WaterSound);
    }

    protected override void OnCreated()
    {
        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _signalBus.Subscribe<StageEndedSignal>(_ => Hush());
    }

    protected override void OnDestroyed() => Hush();

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state == WaveState.Constructing)
        {
            Hush();
            return;
        }

        AudioManager.Instance.PlaySound(AudioType.WaterMechanismLoop, dontDuplicate: true, loop: true);
        AudioManager.Instance.PlaySound(_rules.WaterSound, dontDuplicate: true, loop: true);
    }
}
