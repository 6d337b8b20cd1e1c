namespace Sproutmere;

/// <summary>Lets time pass as the rules of the battle say, as long as its scene is open.</summary>
public sealed class BattleSpeed : IDisposable
{
    private readonly TimeManager _timeManager;

    public BattleSpeed(TimeManager timeManager, BattleRules rules)
    {
        _timeManager = timeManager;
        _timeManager.FixedSpeed = rules.FixedSpeed;
    }

    public void Dispose() => _timeManager.FixedSpeed = null;
}
