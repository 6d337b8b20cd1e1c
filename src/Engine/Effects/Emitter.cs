using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// The particles of one layer of an effect; the next emitters throw what each leaves where it ends. Where a particle is and how
/// it looks follows from its age alone, so frames may come as they like. With an age below 0 it is still to come.
/// </summary>
internal sealed partial class Emitter(Effect effect, EffectLayer layer, Emitter[] next, bool isLoose)
{
    private const float SecondsToCome = 0.15f; // and to go, for what stays
    private const float SwaySeconds = 1.4f;

    private Particle[] _particles = new Particle[4];
    private float _presence; // from 0 to 1, of what stays
    private Matrix3x2 _before; // the place of the effect a frame ago
    private Matrix3x2 _place; // of the units in which the particles are counted
    private Vector2 _down;
    private Vector2? _target;

    public EffectLayer Layer => layer;
    public int Count { get; private set; }

    /// <summary>Seconds from the birth of a particle until it and all that it leaves are gone.</summary>
    public float Duration => (layer.Flight > 0 ? layer.Flight : layer.Life.Most)
        + next.Select(emitter => emitter.Layer.LastBirth + emitter.Duration).DefaultIfEmpty().Max();

    /// <summary>Begins anew at this place. Particles that are still there live on.</summary>
    public void Start(in Matrix3x2 place) => _before = place;

    /// <summary>Lets those be born whose moment comes after the first and not after the second, counted from the start.</summary>
    public void Emit(double from, double to, in Matrix3x2 place)
    {
        EmitDue(from, to, to, place);
        _before = place;
    }

    /// <summary>Lets some be born one after the other, the first at this age.</summary>
    public void Emit(int count, float age, float secondsApart, in Matrix3x2 place)
    {
        if (Count == 0)
            _place = place.GetDeterminant() == 0 ? Matrix3x2.CreateTranslation(place.Translation) : place;

        var birth = Matrix3x2.Identity;
        if (isLoose && Matrix3x2.Invert(_place, out var back))
            birth = place * back;
        var turn = Transform.Angle(new(birth.M11, birth.M12));
        var size = MathF.Sqrt(MathF.Abs(birth.GetDeterminant()));

        if (Count + count > _particles.Length)
            Array.Resize(ref _particles, (int)BitOperations.RoundUpToPowerOf2((uint)(Count + count)));
        for (var i = 0; i < count; i++)
        {
            var particle = Create(i, count);
            particle.Age = age - i * secondsApart;
            particle.Origin = Vector2.Transform(particle.Origin, birth);
            particle.Speed = Vector2.TransformNormal(particle.Speed, birth);
            particle.Turn += turn;
            particle.Size *= size;
            _particles[Count++] = particle;
        }
    }

    /// <summary>Advances all particles. Listeners to an arrival may start, stop or clear the effect at once.</summary>
    public void Step(float seconds, in Matrix3x2 place)
    {
        _presence = Math.Clamp(_presence + (effect.IsPlaying ? seconds : -seconds) / SecondsToCome, 0, 1);
        for (var i = 0; i < Count; i++)
            _particles[i].Age += seconds;
        if (Count == 0)
            return;

        LookAround(place);
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref _particles[i];
            if (particle.IsOver || !HasEnded(particle))
                continue;

            particle.IsOver = true;
            var end = Matrix3x2.CreateTranslation(PlaceOf(particle, MathF.Min(particle.Age, particle.Life))) * _place;
            foreach (var emitter in next)
                emitter.EmitAll(end);
            if (layer.Flight > 0)
                effect.ReportArrival(particle.Batch);
        }

        // The others keep their order, or those behind would jump to the front.
        var kept = 0;
        for (var i = 0; i < Count; i++)
        {
            if (!_particles[i].IsOver)
                _particles[kept++] = _particles[i];
        }

        Count = kept;
    }

    public void Clear()
    {
        Count = 0;
        _presence = 0;
    }

    // What a particle leaves comes at its last place, each at its moment.
    private void EmitAll(in Matrix3x2 place)
    {
        _before = place;
        EmitDue(-1, layer.LastBirth, 0, place);
    }

    private void EmitDue(double from, double to, double now, in Matrix3x2 place)
    {
        if (layer.Stay && Count > 0)
            return; // was stopped a moment ago, and comes back

        for (var i = layer.BurstsUntil(from); i < layer.BurstsUntil(to); i++)
        {
            var moment = layer.At + i * layer.Every;
            Emit(layer.Burst, (float)(now - moment), layer.Apart, PlaceAt(moment, place));
        }

        for (var i = layer.StreamedUntil(from); i < layer.StreamedUntil(to); i++)
        {
            var moment = layer.At + i / layer.Rate;
            Emit(1, (float)(now - moment), 0, PlaceAt(moment, place));
        }

        // A fast effect leaves an even track also between two frames.
        Matrix3x2 PlaceAt(double moment, in Matrix3x2 present) =>
            Matrix3x2.Lerp(_before, present, (float)((moment - from) / (to - from)));
    }

    private Particle Create(int index, int count)
    {
        var random = effect.Loop.Random;
        var origin = layer.Area.Pick(random, index, count, out var outward);
        var direction = layer.Direction is { } range ? Transform.Direction(range.Pick(random, index, count)) : outward;
        return new()
        {
            Origin = origin,
            Speed = direction * layer.Speed.Pick(random),
            Life = layer.Flight > 0 ? effect.FlightSeconds(layer.Flight) : layer.Life.Pick(random),
            Size = layer.Size.Pick(random),
            Turn = layer.Turn.Pick(random),
            Spin = layer.Spin.Pick(random),
            Chance = random.Share,
            Tone = random.Range(0, layer.Color?.Count ?? 0),
            Batch = effect.Batch,
        };
    }

    private bool HasEnded(in Particle particle)
    {
        if (layer.Stay)
            return _presence == 0 && !effect.IsPlaying;
        if (particle.Age > particle.Life - 1e-4f) // frame times add up to a life only roughly
            return true;

        return _target is { } target && particle.Age >= 0
            && Vector2.Distance(PlaceOf(particle, particle.Age), target) < effect.Attractor!.Radius;
    }

    // Where down is and where to fly, as the particles see it.
    private void LookAround(in Matrix3x2 place)
    {
        if (!isLoose)
            _place = place;

        var down = new Vector2(_place.M21, -_place.M11) * MathF.Sign(_place.GetDeterminant());
        _down = down == Vector2.Zero ? -Vector2.UnitY : Vector2.Normalize(down);
        if (effect.Attractor == null)
            _target = null;
        else if (layer.Flight > 0 && effect.Target is { } target && Matrix3x2.Invert(_place, out var back))
            _target = Vector2.Transform(target, back); // of an attractor that is gone, the last place counts
    }

    private Vector2 PlaceOf(in Particle particle, float age)
    {
        var drag = layer.Drag;
        var glide = drag == 0 ? age : (1 - MathF.Exp(-drag * age)) / drag;
        var fall = drag == 0 ? age * age / 2 : (age - glide) / drag;
        var place = particle.Origin + particle.Speed * glide + _down * (layer.Gravity * fall);
        if (layer.Sway != 0)
        {
            var phase = particle.Chance * MathF.Tau;
            var swing = MathF.Sin(phase + age * MathF.Tau / SwaySeconds) - MathF.Sin(phase);
            place += new Vector2(-_down.Y, _down.X) * layer.Sway * swing;
        }

        return _target is { } target ? effect.Attractor!.Pull(place, target, age, particle.Life) : place;
    }

    private struct Particle
    {
        public float Age;
        public float Life;
        public Vector2 Origin;
        public Vector2 Speed;
        public float Size;
        public float Turn;
        public float Spin;
        public float Chance; // decides whatever else is different for each
        public int Tone;
        public int Batch;
        public bool IsOver;
    }
}
