using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Particles that burst, rise, rain or fly where their object is. In the interface they go on while the game is paused.
/// </summary>
public sealed partial class Effect : Visual
{
    private readonly List<Emitter> _emitters = [];
    private readonly Emitter[] _ownEmitters; // without those that begin where another particle ends
    private readonly GroundPart? _groundPart;
    private readonly float _lastBirth;
    private double _time; // since the start
    private long _startFrame;
    private bool _isRunning;

    public Effect(string name) : this(name, EffectLibrary.Game)
    {
    }

    internal Effect(string name, EffectLibrary library)
    {
        Name = name;
        _ownEmitters = CreateEmitters(name, library, areLoose: false);
        _lastBirth = _ownEmitters.Max(emitter => emitter.Layer.Stay ? float.PositiveInfinity : emitter.Layer.LastBirth);
        if (_emitters.Exists(emitter => emitter.Layer.Ground))
            _groundPart = new(this);
    }

    public string Name { get; }

    /// <summary>Colours and fades all particles.</summary>
    public Color Tint { get; set; } = Color.White;

    public bool IsMirrored { get; set; }

    /// <summary>Begins by itself whenever its object is shown.</summary>
    public bool PlaysWhenShown { get; init; }

    /// <summary>Switches its object off when the last particle is gone. Playing switches it on again.</summary>
    public bool HidesWhenOver { get; init; }

    /// <summary>Whether more particles will come, or some stay, until it is stopped or has thrown the last.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsAlive => IsPlaying || LiveCount > 0;

    public int LiveCount
    {
        get
        {
            var count = 0;
            foreach (var emitter in _emitters)
                count += emitter.Count;
            return count;
        }
    }

    /// <summary>The seconds from the start until the last particle is gone; infinite if it has to be stopped.</summary>
    public float Duration => _lastBirth + _ownEmitters.Max(emitter => emitter.Duration);

    /// <summary>The last particle is gone, or it was cleared or can't be seen any more.</summary>
    public event Action? Ended;

    private Matrix3x2 Place => IsMirrored ? Matrix3x2.CreateScale(-1, 1) * Transform.ToWorld : Transform.ToWorld;

    /// <summary>Throws all its particles as described. What goes on until it is stopped just goes on.</summary>
    public void Play()
    {
        var wasActive = IsActive;
        if (IsPlaying && _lastBirth == float.PositiveInfinity || !Show())
            return;

        if (!IsActive)
            IsPlaying = true; // the tree is just waking up, and begins it in a moment
        else if (wasActive || !_isRunning)
            Begin();
    }

    /// <summary>No more particles come; the living ones finish.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Stops it and takes away all particles.</summary>
    public void Clear()
    {
        IsPlaying = false;
        foreach (var emitter in _emitters)
            emitter.Clear();
        if (_isRunning)
            End();
    }

    /// <summary>Emits this many particles of the first kind, at once or one after the other.</summary>
    public void Emit(int count, float? secondsApart = null)
    {
        if (!Show())
            return;

        _isRunning = true;
        _ownEmitters[0].Emit(count, 0, secondsApart ?? _ownEmitters[0].Layer.Apart, Place);
    }

    public override void Draw(Painter painter) => Draw(painter, onGround: false);

    protected override void OnCreated()
    {
        if (_groundPart != null)
            Object.Add(_groundPart);
    }

    protected override void OnEnabled()
    {
        if (IsPlaying || PlaysWhenShown)
            Begin();
    }

    // After all that moves, so that particles are born where their object is seen.
    protected override void OnLateUpdate()
    {
        if (!_isRunning)
            return;

        if (_startFrame != Loop.Time.Frame)
            Step(Object.FindAbove<Canvas>() is { InWorld: false } ? Loop.Time.UnscaledDelta : Loop.Time.Delta);
        if (_waiting.Count > 0 && !MayArrive)
            CallBack(Batch);
        if (_isRunning && !IsAlive)
            End();
    }

    protected override void OnDisabled() => Clear();

    /// <summary>Makes it as it was when it was new.</summary>
    internal void Reset()
    {
        (Tint, IsMirrored, Attractor, Picture, Ended) = (Color.White, false, null, null, null);
        Transform.LocalScale = Vector2.One;
    }

    private Emitter[] CreateEmitters(string name, EffectLibrary library, bool areLoose)
    {
        var emitters = library.Find(name).Select(layer =>
        {
            var next = layer.Then == null ? [] : CreateEmitters(layer.Then, library, areLoose: true);
            return new Emitter(this, layer, next, areLoose || layer.Loose || layer.Flight > 0);
        }).ToArray();
        _emitters.InsertRange(0, emitters); // what comes later covers what was there
        return emitters;
    }

    // What is invisible must not begin, or it would never end.
    private bool Show()
    {
        Object.Active = true;
        var isShown = Enabled && Object.ActiveInTree;
        if (!isShown && HidesWhenOver)
            Object.Active = false;
        return isShown;
    }

    private void Begin()
    {
        IsPlaying = _isRunning = true;
        _time = 0;
        _startFrame = Loop.Time.Frame;
        if (_groundPart != null)
            (_groundPart.Layer, _groundPart.Order) = (Layer, -1);
        foreach (var emitter in _ownEmitters)
        {
            emitter.Start(Place);
            emitter.Emit(-1, 0, Place);
        }

        IsPlaying = _lastBirth > 0;
    }

    private void Step(float seconds)
    {
        var place = Place;
        foreach (var emitter in _emitters)
            emitter.Step(seconds, place);
        if (!IsPlaying)
            return;

        foreach (var emitter in _ownEmitters)
            emitter.Emit(_time, _time + seconds, place);
        _time += seconds;
        IsPlaying = _time < _lastBirth;
    }

    private void End()
    {
        CallBack(Batch);
        if (IsAlive)
            return; // a callback may play it again

        _isRunning = false;
        Ended?.Invoke();
        if (HidesWhenOver && !IsAlive)
            Object.Active = false;
    }

    private void Draw(Painter painter, bool onGround)
    {
        if (!_isRunning)
            return;

        // In a tree that is drawn as a whole there is no ground to get to.
        var isWhole = _groundPart == null || Object.FindAbove<Canvas>() != null;
        var place = Place;
        var batch = StampBatch.Current;
        foreach (var emitter in _emitters)
        {
            if (isWhole ? !onGround : emitter.Layer.Ground == onGround)
                emitter.Draw(painter, place, batch);
        }

        batch.Flush(painter);
    }

    /// <summary>Draws what lies under all figures of the same layer.</summary>
    private sealed class GroundPart(Effect effect) : Visual
    {
        public override void Draw(Painter painter) => effect.Draw(painter, onGround: true);
    }
}
