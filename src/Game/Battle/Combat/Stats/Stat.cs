namespace Sproutmere;

/// <summary>
/// One number of a living fighter. What comes from the player's collection is permanent; what perks, waves and effects add
/// ends with the fighter's life. Factors add up: two of 0.2 make 1.4.
/// </summary>
public sealed class Stat(StatType type, float baseValue)
{
    private float _permanentAddition;
    private float _permanentFactor;
    private float _additions;
    private float _factors = 1;

    public StatType Type { get; } = type;
    public float CurrentValue => (baseValue + _additions + _permanentAddition) * (_factors + _permanentFactor);
    public float CurrentFactor => _factors;

    public void AddAddition(float value) => _additions += value;

    public void AddFactor(float value) => _factors += value;

    public void AddPermanentAddition(float value) => _permanentAddition += value;

    public void AddPermanentFactor(float value) => _permanentFactor += value;

    /// <summary>Takes back all that was not permanent.</summary>
    public void Reset()
    {
        _additions = 0;
        _factors = 1;
    }
}
