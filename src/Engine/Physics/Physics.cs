using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using nkast.Aether.Physics2D.Dynamics.Contacts;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Sproutmere.Engine;

/// <summary>
/// Lets bodies fall, roll and bounce, says what touches what, and finds what lies somewhere. A world unit is a metre: things
/// should be 0.1 to 10 units large, and none moves more than 2 units in a step.
/// </summary>
public sealed class Physics
{
    public const int AllLayers = -1;

    // The physics shares some notes on walls between all worlds. A player has only one, but tests have several at the same time.
    private static readonly Lock Stepping = new();

    private readonly GameLoop _loop;
    private readonly List<Twin> _twins = [];
    private readonly Dictionary<(Collider, Collider), Touch> _touches = [];
    private readonly List<Touch> _news = [];
    private readonly QueryReportFixtureDelegate _takeNear;
    private readonly RayCastReportFixtureDelegate _takeHit;
    private World _world;
    private List<Collider> _found = null!; // those of the latest search
    private List<RayHit> _hits = null!;
    private (Vector2 Centre, float Radius, int Layers) _search;

    internal Physics(GameLoop loop)
    {
        _loop = loop;
        _takeNear = TakeNear;
        _takeHit = TakeHit;
        _world = CreateWorld();
    }

    /// <summary>Units a second that everything falls faster with each second.</summary>
    public Vector2 Gravity { get; set; } = new(0, -9.81f);

    /// <summary>Fills a list with all that reaches into a circle. The caller keeps the list, so that nothing has to be made.</summary>
    public void FindInCircle(Vector2 centre, float radius, List<Collider> found, int layers = AllLayers)
    {
        Settle();
        found.Clear();
        (_found, _search) = (found, (centre, radius, layers));
        _world.QueryAABB(_takeNear, new AABB((centre - new Vector2(radius)).ToAether(), (centre + new Vector2(radius)).ToAether()));
    }

    /// <summary>Fills a list with all that a straight way crosses, the nearest first.</summary>
    public void FindOnWay(Vector2 from, Vector2 to, List<RayHit> hits, int layers = AllLayers)
    {
        hits.Clear();
        if (from == to)
            return;

        Settle();
        (_hits, _search.Layers) = (hits, layers);
        _world.RayCast(_takeHit, from.ToAether(), to.ToAether());
        hits.Sort(static (one, other) => one.Share.CompareTo(other.Share));
    }

    /// <param name="leads">Whether the physics moves the object.</param>
    internal Twin AddTwin(SceneObject thing, BodyType type, bool leads = false)
    {
        var twin = new Twin(thing.Transform, _world.CreateBody(bodyType: type)) { Leads = leads };
        _twins.Add(twin);
        return twin;
    }

    internal void RemoveTwin(Twin twin)
    {
        _twins.Remove(twin);
        _world.Remove(twin.Body);
        if (_twins.Count == 0)
            _world = CreateWorld(); // an old one solves in an order that depends on all that was ever there
    }

    internal void Step(float seconds)
    {
        if (_twins.Count == 0)
            return;

        Settle();
        _world.Gravity = Gravity.ToAether();
        lock (Stepping)
            _world.Step(seconds);
        foreach (var twin in _twins)
            twin.FollowBody();
        TellNews();
    }

    /// <summary>Puts what moves between its last two places, so that it glides on screens that don't keep time with the steps.</summary>
    internal void Show(float share)
    {
        foreach (var twin in _twins)
            twin.Show(share);
    }

    private World CreateWorld()
    {
        var world = new World();
        world.ContactManager.ContactFilter = (one, other) => !(one.IsSensor && other.IsSensor);
        world.ContactManager.BeginContact = contact =>
        {
            Note(contact, 1);
            return true;
        };
        world.ContactManager.EndContact = contact => Note(contact, -1);
        world.ContactManager.PreSolve = (Contact contact, ref Manifold _) =>
        {
            if (contact.IsTouching && _touches[PairOf(contact)].IsLetThrough)
                contact.Enabled = false;
        };
        return world;
    }

    private void Settle()
    {
        foreach (var twin in _twins)
            twin.FollowObject();
    }

    private bool TakeNear(Fixture fixture)
    {
        var collider = (Collider)fixture.Tag;
        if ((collider.Layer & _search.Layers) != 0 && !_found.Contains(collider) && collider.DistanceTo(_search.Centre) <= _search.Radius)
            _found.Add(collider);
        return true;
    }

    private float TakeHit(Fixture fixture, AetherVector point, AetherVector normal, float share)
    {
        var collider = (Collider)fixture.Tag;
        if ((collider.Layer & _search.Layers) != 0)
            _hits.Add(new(collider, point.ToVector2(), normal.ToVector2(), share));
        return 1;
    }

    // Two things may touch at several corners. They count as one touch, told after the step, when everything can be changed.
    private void Note(Contact contact, int change)
    {
        var pair = PairOf(contact);
        if (!_touches.TryGetValue(pair, out var touch))
            _touches[pair] = touch = new(pair.Item1, pair.Item2);
        if (touch.Contacts == 0 && change > 0)
            touch.IsLetThrough = LetsThrough(contact);
        touch.Contacts += change;
        touch.HasBegun |= change > 0;
        if (!touch.IsNoted)
            _news.Add(touch);
        touch.IsNoted = true;
    }

    private static (Collider, Collider) PairOf(Contact contact) => ((Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag);

    // Decided when they meet: who is halfway through may slow down and fall back without being thrown out.
    private static bool LetsThrough(Contact contact)
    {
        var (one, other) = PairOf(contact);
        contact.GetWorldManifold(out var fromOneToOther, out _);
        return Vector2.Dot(fromOneToOther.ToVector2(), one.OpenWay - other.OpenWay) < 0;
    }

    private void TellNews()
    {
        for (var i = 0; i < _news.Count; i++) // what hears of them may bring more
        {
            var touch = _news[i];
            touch.IsNoted = false;
            try
            {
                touch.Tell();
            }
            catch (Exception fault)
            {
                _loop.Report(fault);
            }

            if (touch.Contacts == 0)
                _touches.Remove((touch.One, touch.Other));
        }

        _news.Clear();
    }

    private sealed class Touch(Collider one, Collider other)
    {
        private bool _isTold;

        public Collider One => one;
        public Collider Other => other;
        public int Contacts { get; set; }
        public bool HasBegun { get; set; }
        public bool IsNoted { get; set; }
        public bool IsLetThrough { get; set; }

        // Even the shortest touch is told, but never one with something that is gone by now.
        public void Tell()
        {
            if (HasBegun && !_isTold && one.IsThere && other.IsThere)
            {
                _isTold = true;
                one.OnEntered(other);
                if (other.IsThere)
                    other.OnEntered(one);
            }

            HasBegun = false;
            if (Contacts > 0 || !_isTold)
                return;

            _isTold = false;
            if (one.IsThere)
                one.OnExited(other);
            if (other.IsThere)
                other.OnExited(one);
        }
    }
}

/// <param name="Normal">Looks away from what was hit.</param>
/// <param name="Share">How far on the way, from 0 to 1.</param>
public readonly record struct RayHit(Collider Collider, Vector2 Point, Vector2 Normal, float Share);
