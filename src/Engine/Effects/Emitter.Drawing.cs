using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>How particles look on their way.</summary>
partial class Emitter
{
    private const float Moment = 0.01f; // in which a particle shows its direction and speed

    private const float TrailSeconds = 0.15f;

    /// <summary>Draws what can't wait and adds all other particles to the batch.</summary>
    public void Draw(Painter painter, in Matrix3x2 place, StampBatch batch)
    {
        if (Count == 0)
            return;

        LookAround(place);
        batch.Begin(painter, _place, layer.Additive);
        if (layer.Trail != null || layer.Stretch != 1)
            batch.Flush(painter);
        if (layer.Trail != null)
            DrawTrails(painter);

        for (var i = 0; i < Count && layer.Pictures.Length > 0; i++)
        {
            ref readonly var particle = ref _particles[i];
            if (particle.Age < 0)
                continue;

            var stamp = StampOf(particle);
            if (layer.Stretch == 1)
                batch.Add(stamp);
            else
                DrawStretched(painter, particle, stamp);
        }
    }

    private Stamp StampOf(in Particle particle)
    {
        var share = layer.Stay ? particle.Age / particle.Life % 1 : particle.Age / particle.Life;
        var color = layer.Color?.At(particle.Tone, share) ?? Color.White;
        var alpha = (layer.Alpha?.At(share) ?? 1) * (layer.Stay ? _presence : 1);
        var place = PlaceOf(particle, particle.Age);
        var turn = particle.Turn + particle.Spin * particle.Age;
        if (layer.Aim)
            turn += Transform.Angle(PlaceOf(particle, particle.Age + Moment) - place) - 90;

        return new(
            PictureOf(particle, share), place, turn,
            particle.Size * (layer.Grow?.At(share) ?? 1),
            color.WithAlpha(color.A * alpha) * effect.Tint);
    }

    private Picture PictureOf(in Particle particle, float share)
    {
        if (layer.Flight > 0 && effect.Picture != null)
            return effect.Picture;

        var pictures = layer.Pictures;
        var place = layer.Frames == null ? particle.Chance
            : layer.Pace > 0 ? (particle.Chance + particle.Age * layer.Pace / pictures.Length) % 1
            : share;
        return pictures[Math.Min((int)(place * pictures.Length), pictures.Length - 1)];
    }

    private void DrawStretched(Painter painter, in Particle particle, in Stamp stamp)
    {
        var speed = Vector2.Distance(PlaceOf(particle, particle.Age + Moment), stamp.Position) / Moment;
        var length = 1 + (layer.Stretch - 1) * MathF.Min(1, speed / MathF.Max(1, particle.Speed.Length()));
        var place = PlaceOf(stamp.Position, stamp.Rotation, new(stamp.Scale, stamp.Scale * length));
        var look = new Look { Tint = stamp.Color.WithAlpha(1), Alpha = stamp.Color.A, Additive = layer.Additive };
        painter.Draw(stamp.Picture, place, look);
    }

    private void DrawTrails(Painter painter)
    {
        var trail = layer.TrailPicture;
        for (var i = 0; i < Count; i++)
        {
            ref readonly var particle = ref _particles[i];
            if (particle.Age <= 0)
                continue;

            var head = PlaceOf(particle, particle.Age);
            var way = head - PlaceOf(particle, MathF.Max(0, particle.Age - TrailSeconds));
            var place = PlaceOf(head, Transform.Angle(way) - 90, new(particle.Size, way.Length() / trail.Size.Y));
            painter.Draw(trail, place, new() { Tint = effect.Tint });
        }
    }

    private Matrix3x2 PlaceOf(Vector2 point, float turn, Vector2 size) =>
        Matrix3x2.CreateScale(size)
        * Matrix3x2.CreateRotation(turn * MathF.PI / 180)
        * Matrix3x2.CreateTranslation(point)
        * _place;
}
