namespace Sproutmere;

/// <summary>Counts how much damage each type of hero has done in a stage.</summary>
internal sealed class DamageTally
{
    private readonly Dictionary<SoldierType, float> _damageByType = [];
    private readonly HashSet<HealthTarget> _watched = []; // enemies are reused

    /// <summary>Null if there was no damage. Among equals, the type with the lower number.</summary>
    public SoldierType? Best => _damageByType.Count == 0
        ? null
        : _damageByType.OrderByDescending(pair => pair.Value).ThenBy(pair => pair.Key).First().Key;

    public void Watch(HealthTarget enemy)
    {
        if (_watched.Add(enemy))
            enemy.OnHealthChanged += change => Count(change, enemy.LastDamageInfo.Attacker);
    }

    private void Count(float change, IBattler attacker)
    {
        if (change < 0 && attacker is PlayerController { IsPvPEnemy: false, Settings.type: var type })
            _damageByType[type] = _damageByType.GetValueOrDefault(type) - change;
    }
}
