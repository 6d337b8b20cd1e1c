namespace Sproutmere;

/// <summary>
/// A number of one fighter. Bonuses of the player's collection are permanent; those of perks, waves and effects
/// end with the fighter's life. Factors are added, not multiplied: two of 0.2 make 1.4.
/// </summary>
public sealed class Stat(StatType type, float baseValue)
{
    private float _permanentAddition;
    private float _permanentFactor;
    private float _additions;
    private float _factors = 1;

    public StatType Type { get; } = type;
    public float CurrentValue => Scale(baseValue + _additions + _permanentAddition);
    public float CurrentFactor => _factors;

    /// <summary>Applies the stat's factors to a value that belongs to it, but comes from somewhere else.</summary>
    public float Scale(float value) => value * (_factors + _permanentFactor);

    public void AddAddition(float value) => _additions += value;

    public void AddFactor(float value) => _factors += value;

    public void AddPermanentAddition(float value) => _permanentAddition += value;

    public void AddPermanentFactor(float value) => _permanentFactor += value;

    /// <summary>Removes everything that isn't permanent.</summary>
    public void Reset()
    {
        _additions = 0;
        _factors = 1;
    }
}
