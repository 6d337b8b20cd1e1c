using System.Collections.Concurrent;
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>The construction of a figure: its parts at rest and its motions. All rigs that show it share it.</summary>
public sealed class Character
{
    private static readonly string[] Fields = ["team", "height", "boss", "parts", "attack", "motions"]; // and spots
    private static readonly string[] Teams = ["hero", "foe", "animal", "npc", "garden"]; // the first two fight
    private static readonly string[] SharedMotions = ["idle", "walk", "attack", "special", "hurt", "cheer", "death"];

    private readonly Dictionary<string, string> _ownMotions = [];
    private readonly Dictionary<string, Spot> _spots = [];
    private readonly ConcurrentDictionary<string, Motion?> _motions = new();

    internal Character(string name, IReadOnlyList<Entry> entries, Cast cast)
    {
        Name = name;
        Cast = cast;
        foreach (var field in entries.SelectMany(entry => entry.Fields))
        {
            switch (field.Name)
            {
                case "team":
                    Team = field.Text;
                    if (!Teams.Contains(Team))
                        field.Blame($"There is no team \"{Team}\".{Written.Suggest(Team, Teams)}");
                    break;
                case "height": Height = field.Size; break;
                case "boss": IsBoss = field.Switch; break;
                case "parts": Parts = ReadParts(field); break;
                case "attack": ReadMotionName(field); break;
                case "motions":
                    foreach (var motion in field.Fields)
                        ReadMotionName(motion);
                    break;
                case var _ when field.IsObject: _spots[field.Name] = new(field); break;
                default: field.Blame($"A figure has no such field.{Written.Suggest(field.Name, Fields)}"); break;
            }
        }

        Shadow = PartAt("shadow");
        Order = [.. Enumerable.Range(0, Parts.Count).OrderBy(Depth)];
    }

    public string Name { get; }
    public string Team { get; } = "";
    public float Height { get; } = 1; // from the feet to the top
    public bool IsBoss { get; }

    /// <summary>It has something in its hand that it can swing.</summary>
    public bool IsArmed => PartAt("weapon") is >= 0 and var weapon && Parts[weapon].Parent == PartAt("handFront");

    /// <summary>In drawing order.</summary>
    public IReadOnlyList<RigPart> Parts { get; } = [];

    /// <summary>Places that effects start from, such as "muzzle".</summary>
    public IReadOnlyDictionary<string, Spot> Spots => _spots;

    /// <summary>The motions, by their names in the files, that the figure has of its own or shares with all others.</summary>
    internal IEnumerable<string> Motions =>
        _ownMotions.Keys.Union(SharedMotions).Select(MotionFor).OfType<Motion>().Select(motion => motion.Name);

    /// <summary>The numbers of the parts, each behind the one it hangs on.</summary>
    internal int[] Order { get; }

    /// <summary>The number of the shadow, or -1.</summary>
    internal int Shadow { get; }

    internal Cast Cast { get; }

    /// <summary>The figure's own motion of this name, or the one that all share.</summary>
    public Motion? MotionFor(string name) => _motions.GetOrAdd(name, static (name, self) => self.ReadMotion(name), this);

    /// <summary>The number of the part in a slot, or -1.</summary>
    public int PartAt(string slot)
    {
        for (var i = 0; i < Parts.Count; i++)
        {
            if (Parts[i].Slot == slot)
                return i;
        }

        return -1;
    }

    /// <summary>Whether the part in a slot hangs on another one.</summary>
    internal bool IsHeld(string slot) => PartAt(slot) is >= 0 and var part && Parts[part].Parent is >= 0 and var parent && parent < Parts.Count;

    private void ReadMotionName(Entry motion)
    {
        if (Cast.MotionEntries(motion.Text).Count > 0)
            _ownMotions[motion.Name] = motion.Text;
        else
            motion.Blame($"No rig file has a motion \"{motion.Text}\".{Written.Suggest(motion.Text, Cast.MotionNames)}");
    }

    private Motion? ReadMotion(string name)
    {
        var own = _ownMotions.GetValueOrDefault(name, name);
        if (Cast.MotionEntries(own) is { Count: > 0 } entries)
            return new(own, entries, this);

        // Those without a special attack repeat the normal one.
        return name == "special" ? MotionFor("attack") : null;
    }

    private static RigPart[] ReadParts(Entry list)
    {
        var slots = list.Items.Select(item => item["slot"].Text).ToArray();
        return [.. list.Items.Select(item => new RigPart(item, slots))];
    }

    /// <summary>On how many parts a part hangs; more than there are if they hang on each other.</summary>
    internal int Depth(int part)
    {
        var depth = 0;
        while (part >= 0 && part < Parts.Count && depth <= Parts.Count)
        {
            part = Parts[part].Parent;
            depth++;
        }

        return depth;
    }
}

/// <summary>One picture of a figure and its place at rest.</summary>
public sealed class RigPart
{
    internal RigPart(Entry entry, string[] slots)
    {
        var (x, y, turn, scale) = (0f, 0f, 0f, 1f);
        Slot = entry["slot"].Text;
        Picture = entry["part"].Text;
        Parent = slots.Length;
        foreach (var field in entry.Fields)
        {
            switch (field.Name)
            {
                case "slot" or "part": break;
                case "hidden": IsHidden = field.Switch; break;
                case "x": x = field.Number; break;
                case "y": y = field.Number; break;
                case "rot": turn = field.Number; break;
                case "scale": scale = field.Size; break;
                case "parent":
                    if (Array.IndexOf(slots, field.Text) is >= 0 and var parent)
                        Parent = parent;
                    else
                        field.Blame($"The figure has no slot \"{field.Text}\".{Written.Suggest(field.Text, slots)}");
                    break;
                default: field.Blame("A part has no such field."); break;
            }
        }

        if (Slot == "shadow")
            Parent = -1;
        Rest = [x, -y, -turn, scale, scale];
    }

    /// <summary>What motions call it.</summary>
    public string Slot { get; }

    /// <summary>The name of its picture below "rig".</summary>
    public string Picture { get; }

    /// <summary>Drawn only while a motion shows it.</summary>
    public bool IsHidden { get; }

    /// <summary>
    /// The number of the part that takes this one along. The number behind the last part means the whole figure;
    /// -1 is for the shadow, which stays on the ground.
    /// </summary>
    internal int Parent { get; }

    internal float[] Rest { get; }
}

/// <summary>A place on a figure that moves with one of its parts.</summary>
public sealed class Spot
{
    internal Spot(Entry entry)
    {
        var (x, y, scale) = (0f, 0f, 1f);
        foreach (var field in entry.Fields)
        {
            switch (field.Name)
            {
                case "slot": break;
                case "x": x = field.Number; break;
                case "y": y = field.Number; break;
                case "scale": scale = field.Size; break;
                case "barrel": Barrel = -field.Number; break;
                default: field.Blame("A spot has no such field."); break;
            }
        }

        Slot = entry["slot"].Text;
        Place = new(scale, 0, 0, scale, x, -y);
    }

    public string Slot { get; }

    /// <summary>Where the barrel that ends here looks, in degrees of its part. Null for hands that throw and blades that strike.</summary>
    internal float? Barrel { get; }

    /// <summary>From the pivot of the part; its scale is that of the effect.</summary>
    internal Matrix3x2 Place { get; }
}
