namespace Sproutmere;

/// <summary>One side of a battle: its farms, their boards, and the heroes that they have sent out.</summary>
public sealed class BattleSide
{
    private readonly List<BaseController> _bases = [];
    private readonly List<SlotsManager> _slotsManagers = [];
    private readonly List<PlayerController> _soldiers = [];
    private bool _lastCanSpawnPlants = true;

    public IReadOnlyList<BaseController> Bases => _bases;

    /// <summary>The boards, in the order of the farms.</summary>
    public IReadOnlyList<SlotsManager> SlotsManagers => _slotsManagers;

    /// <summary>The living heroes.</summary>
    public IReadOnlyList<PlayerController> Soldiers => _soldiers;

    /// <summary>The number of farms that still stand.</summary>
    public int ActiveBaseCount => _bases.Count(farm => !farm.IsDestroyed);

    /// <summary>Whether there is room for another hero.</summary>
    /// <param name="most">Heroes who may fight at once.</param>
    public bool CanSpawnPlants(int most) => _soldiers.Count < most;

    internal void Add(BaseController farm)
    {
        _bases.Add(farm);
        _slotsManagers.Add(farm.Object.FindAbove<SlotsManager>());
    }

    internal void Add(PlayerController hero) => _soldiers.Add(hero);

    internal bool Remove(PlayerController hero) => _soldiers.Remove(hero);

    internal void ForgetSoldiers() => _soldiers.Clear();

    /// <summary>Stops the plants while there are enough heroes, or lets them grow again.</summary>
    /// <inheritdoc cref="CanSpawnPlants"/>
    internal void UpdateSoldierCap(int most)
    {
        if (CanSpawnPlants(most) == _lastCanSpawnPlants)
            return;

        _lastCanSpawnPlants = CanSpawnPlants(most);
        foreach (var board in _slotsManagers)
            board.SetPlantsSpawnState(_lastCanSpawnPlants);
    }
}
