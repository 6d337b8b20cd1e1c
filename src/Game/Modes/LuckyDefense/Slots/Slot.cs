namespace Sproutmere.LuckyDefense;

/// <summary>A bed with up to three heroes of one kind and rank, who all fight the same enemy.</summary>
public sealed class Slot : Component
{
    public const int Capacity = 3;

    private const float MoveSpeed = 11 * TowerGround.Stride; // world units a second

    private readonly List<Hero> _heroes = [];
    private readonly Sprite _mergeable = new() { Picture = Art.Get("tower/slot-mergeable") };
    private TowerGround _ground;
    private EnemyManager _enemies;
    private Enemy _target;

    /// <summary>In the order in which they came. The last one leaves first.</summary>
    public IReadOnlyList<Hero> Heroes => _heroes;

    public Hero FirstHero => _heroes.Count > 0 ? _heroes[0] : null;

    /// <summary>Whether all heroes have landed and stand at their places, so that the player can do something with them.</summary>
    public bool IsSettled => !_heroes.Exists(hero => hero.IsPending || hero.IsMoving);

    /// <summary>Whom its heroes fight, or null.</summary>
    public HealthTarget CurrentTarget => _target?.HealthTarget;

    /// <summary>Lets it glow, because its heroes can merge.</summary>
    public bool IsMergeable
    {
        get => _mergeable.Object.Active;
        set => _mergeable.Object.Active = value;
    }

    public static SceneObject Template(string world, Vector2 place)
    {
        var slot = new Slot();
        slot._mergeable.Layer = TowerLayers.Glow;
        return new Sprite { Picture = Art.Get($"tower/slot-{world}"), Layer = TowerLayers.Slots }.Put(place.X, place.Y, BoardShape.Scale)
            .With(slot._mergeable.Put().Hidden()).Object.Also(slot);
    }

    public void Construct(TowerGround ground, EnemyManager enemies) => (_ground, _enemies) = (ground, enemies);

    /// <summary>Whether another hero of this kind would join those who are here.</summary>
    public bool IsSlotAvailable(SoldierType type, int rank) =>
        _heroes.Count is > 0 and < Capacity && FirstHero.SoldierType == type && FirstHero.Rank == rank;

    /// <summary>Keeps a place for a hero who is on his way through the air. If the others are walking, he walks with them.</summary>
    public void AddPendingHero(Hero hero)
    {
        var way = FirstHero?.WayLeft ?? Vector2.Zero;
        _heroes.Add(hero);
        hero.HideUntilSummoned(this);
        hero.Transform.Point = PlaceOf(_heroes.Count - 1) - way;
        LayoutHeroes(speed: way == Vector2.Zero ? 0 : MoveSpeed);
    }

    /// <summary>The hero who came last leaves.</summary>
    public Hero RemoveHero()
    {
        var hero = _heroes[^1];
        _heroes.RemoveAt(_heroes.Count - 1);
        LayoutHeroes(speed: 0);
        return hero;
    }

    public void Empty() => _heroes.Clear();

    /// <summary>The heroes of two slots change places, walking.</summary>
    public void Swap(Slot other)
    {
        var own = _heroes.ToArray();
        _heroes.Clear();
        _heroes.AddRange(other._heroes);
        other._heroes.Clear();
        other._heroes.AddRange(own);
        LayoutHeroes(MoveSpeed);
        other.LayoutHeroes(MoveSpeed);
    }

    // Whoever came first into reach stays the target until he falls or leaves it; then it is the nearest.
    protected override void OnUpdate()
    {
        if (FirstHero == null)
            _target = null;
        else if (_target == null || !_target.HealthTarget.IsValid || !IsInReach(_target))
            _target = FindTarget();
    }

    private Enemy FindTarget()
    {
        var (nearest, least) = (default(Enemy), float.PositiveInfinity);
        for (var i = 0; i < _enemies.Enemies.Count; i++)
        {
            var enemy = _enemies.Enemies[i];
            if (DistanceTo(enemy) is var distance && distance <= FirstHero.Range && distance < least)
                (nearest, least) = (enemy, distance);
        }

        return nearest;
    }

    private bool IsInReach(Enemy enemy) => DistanceTo(enemy) <= FirstHero.Range;

    // On the flat ground, as the ring of the reach is drawn.
    private float DistanceTo(Enemy enemy) => BoardShape.Flat(enemy.Transform.Point - Transform.Point).Length();

    private void LayoutHeroes(float speed)
    {
        for (var i = 0; i < _heroes.Count; i++)
            _heroes[i].GoTo(this, PlaceOf(i), speed);
    }

    private Vector2 PlaceOf(int index) => Transform.Point + _ground.GetHeroPoint(index, _heroes.Count);
}
