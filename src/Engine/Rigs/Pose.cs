using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Where the parts of a figure are: five numbers a part in one row, and behind the parts the same five for the whole figure.
/// </summary>
internal sealed class Pose
{
    /// <summary>The five numbers as rig files call them: place and turn, which add up, and sizes, which multiply.</summary>
    public static readonly string[] Numbers = ["x", "y", "rot", "sx", "sy"];

    private readonly Character _character;
    private readonly float[] _rest;
    private readonly float[] _present;
    private readonly float[] _before;
    private readonly Matrix3x2[] _places;

    public Pose(Character character)
    {
        _character = character;
        _rest = [.. character.Parts.SelectMany(part => part.Rest), 0, 0, 0, 1, 1];
        _present = [.. _rest];
        _before = [.. _rest];
        _places = new Matrix3x2[character.Parts.Count + 1];
    }

    /// <summary>The place of a part, valid after <see cref="Place"/>.</summary>
    public ref readonly Matrix3x2 this[int part] => ref _places[part];

    /// <summary>Stands as a motion wants it. A share below 1 lies between the pose that was kept and this one.</summary>
    public void Stand(Motion? motion, float seconds, float share)
    {
        _rest.CopyTo(_present, 0);
        motion?.Move(_present, seconds);
        for (var i = 0; share < 1 && i < _present.Length; i++)
        {
            var way = _present[i] - _before[i];
            if (i % Numbers.Length == 2)
                way = MathF.IEEERemainder(way, 360); // the short way round
            _present[i] = _before[i] + way * share;
        }
    }

    /// <summary>A second motion on top: a flinch while walking.</summary>
    public void Add(Motion motion, float seconds) => motion.Move(_present, seconds);

    /// <summary>Turns a part by some degrees more.</summary>
    public void Turn(int part, float degrees) => _present[part * Numbers.Length + 2] += degrees;

    /// <summary>Takes the whole figure, but not its shadow, off the ground.</summary>
    public void Lift(float height) => _present[^4] += height;

    /// <summary>Keeps the present pose, to leave it gently.</summary>
    public void Keep() => _present.CopyTo(_before, 0);

    /// <summary>Finds the places of all parts for a figure that stands here.</summary>
    public void Place(in Matrix3x2 figure)
    {
        _places[^1] = Local(_places.Length - 1) * figure;
        foreach (var part in _character.Order)
        {
            var parent = _character.Parts[part].Parent;
            _places[part] = Local(part) * (parent < 0 ? figure : _places[parent]);
        }
    }

    /// <summary>How much larger than at rest a part is.</summary>
    public Vector2 GrowthOf(int part)
    {
        var (width, height) = (part * Numbers.Length + 3, part * Numbers.Length + 4);
        return new(_present[width] / _rest[width], _present[height] / _rest[height]);
    }

    private Matrix3x2 Local(int part)
    {
        var numbers = _present.AsSpan(part * Numbers.Length, Numbers.Length);
        var (sin, cos) = MathF.SinCos(numbers[2] * MathF.PI / 180);
        return new(cos * numbers[3], sin * numbers[3], -sin * numbers[4], cos * numbers[4], numbers[0], numbers[1]);
    }
}
