using LevelEditor;

namespace Sproutmere;

/// <summary>The ground of a match, with the player's farm below and the opponent's above.</summary>
public sealed class PvPMatchField(
    PvPRepository repository, LevelProcedural levelProcedural, CameraManager cameraManager, BattleField field)
{
    private const float Distance = 13.57f; // world units between the middles of both boards
    private const float Margin = 8;

    private static readonly Framing WholeField = new(1423, 0.963f);
    private static readonly Framing AboveTheCards = new(1248, 0.86f);

    private readonly List<Particles> _fires = [];

    /// <param name="addFarm">Called with each farm before anything stands on its board.</param>
    public void Build(string world, Action<BaseController> addFarm)
    {
        field.PlayArea = new(-7.2f, -Margin, 14.4f, Distance + 2 * Margin);
        cameraManager.OpenCamera(WholeField);
        levelProcedural.GenerateLevel(
            new(world, [CreateFarm(0, new SprinklerData(0, fromDeck: true, SprinklerType.Undefined, 1)), CreateFarm(Distance)]), addFarm);
    }

    /// <summary>Nobody builds any more, so the field may move.</summary>
    public void ShowAll() => cameraManager.GlideTo(WholeField);

    public static Framing? GetFraming(WaveState state) => state == WaveState.Constructing ? AboveTheCards : WholeField;

    /// <summary>Lets both farms burn for a second, the more the stronger the enemies on the field are: who is about to win, wins.</summary>
    public void Burn(BattleSide one, BattleSide other)
    {
        (HealthTarget Farm, float Damage)[] burning = [(FarmOf(one), DamageBy(other)), (FarmOf(other), DamageBy(one))];
        if (_fires.Count == 0)
            _fires.AddRange(burning.Select(burn => field.Play("burning", burn.Farm.Centre)));

        // The first one to fall loses, and saves the other.
        foreach (var (farm, damage) in burning.OrderBy(burn => burn.Farm.HealthRatio - burn.Damage))
        {
            farm.ForceDamage(damage * farm.MaxHealth);
            if (farm.IsDead)
                return;
        }

        static HealthTarget FarmOf(BattleSide side) => side.Bases[0].HealthTarget;

        float DamageBy(BattleSide enemies) => repository.fireDamage + enemies.Soldiers.Sum(hero => 1 << (hero.Level - 1)) * repository.fireDamagePerPlant;
    }

    public void PutOut()
    {
        foreach (var fire in _fires)
            fire.Stop();
        _fires.Clear();
    }

    private static FarmData CreateFarm(float height, params IReadOnlyList<SprinklerData> sprinklers) => new(
        new(0, height), RingType.Middle, sprinklers,
        [
            .. from ring in (RingType[])[RingType.Inner, RingType.Middle]
               from index in Enumerable.Range(0, BoardShape.Sectors)
               select new SlotData { ring = ring, index = index },
        ]);
}
