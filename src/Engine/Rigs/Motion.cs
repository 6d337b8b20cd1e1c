namespace Sproutmere.Engine;

/// <summary>How one figure moves: what its parts do over time, and the moments at which the game is called.</summary>
public sealed class Motion
{
    public const string Hit = "hit"; // the blow lands or the shot leaves
    public const string Step = "step"; // a foot comes down

    private readonly bool?[] _shown;
    private readonly Track[] _tracks = [];

    internal Motion(string name, IReadOnlyList<Entry> entries, Character character)
    {
        var moments = new List<Moment>();
        Name = name;
        _shown = new bool?[character.Parts.Count];
        foreach (var field in entries.SelectMany(entry => entry.Fields))
        {
            switch (field.Name)
            {
                case "length": Length = field.Size; break;
                case "loop": Loops = field.Switch; break;
                case "stay": Stays = field.Switch; break;
                case "mood": Mood = field.Text; break;
                case "hit": moments.Add(new(field.Number, Hit)); break;
                case "hits": moments.AddRange(field.Items.Select(time => new Moment(time.Number, Hit))); break;
                case "steps": moments.AddRange(field.Items.Select(time => new Moment(time.Number, Step))); break;
                case "moments": moments.AddRange(field.Fields.Select(moment => new Moment(moment.Number, moment.Name))); break;
                case "show": Show(field, true, character); break;
                case "hide": Show(field, false, character); break;
                case "tracks": _tracks = [.. ReadTracks(field, character)]; break;
                default: field.Blame("A motion has no such field."); break;
            }
        }

        Moments = [.. moments.OrderBy(moment => moment.Seconds)];
        if (moments.Exists(moment => moment.Seconds > Length) || Array.Exists(_tracks, track => track.Keys[^1].Seconds > Length))
            entries[^1].Blame($"Something happens after the end, at {Length} seconds.");
    }

    public string Name { get; }
    public float Length { get; } = 1; // seconds
    public bool Loops { get; }

    /// <summary>When it is over the figure keeps the last pose: gone after a death, open after an opening.</summary>
    public bool Stays { get; }

    /// <summary>The face that the figure makes meanwhile.</summary>
    public string? Mood { get; }

    /// <summary>In the order in which they come.</summary>
    public IReadOnlyList<Moment> Moments { get; }

    /// <summary>Whether a part is shown or hidden; most are left as they are.</summary>
    internal bool? Shows(int part) => _shown[part];

    /// <summary>Moves a pose on from rest, or from where another motion has brought it.</summary>
    internal void Move(Span<float> pose, float seconds)
    {
        foreach (var track in _tracks)
        {
            if (track.Multiplies)
                pose[track.Place] *= track.At(seconds);
            else
                pose[track.Place] += track.At(seconds);
        }
    }

    private void Show(Entry slots, bool shown, Character character)
    {
        foreach (var slot in slots.Items)
        {
            if (character.PartAt(slot.Text) is >= 0 and var part)
                _shown[part] = shown;
        }
    }

    private static IEnumerable<Track> ReadTracks(Entry tracks, Character character)
    {
        foreach (var slot in tracks.Fields)
        {
            // Figures share motions, so a motion may name a part that this one doesn't have.
            var part = slot.Name == "all" ? character.Parts.Count : character.PartAt(slot.Name);
            if (part < 0)
                continue;

            foreach (var track in slot.Fields)
            {
                var number = Array.IndexOf(Pose.Numbers, track.Name);
                if (number < 0)
                    track.Blame($"A track has {string.Join(", ", Pose.Numbers)}, but not this.");
                else if (ReadKeys(track, track.Name is "y" or "rot" ? -1 : 1) is { Length: > 0 } keys)
                    yield return new(part * Pose.Numbers.Length + number, track.Name is "sx" or "sy", keys);
            }
        }
    }

    private static Key[] ReadKeys(Entry track, float sign)
    {
        var keys = new List<Key>();
        foreach (var key in track.Items)
        {
            var (seconds, number) = (key[0].Number, key[1].Number);
            if (keys.Count == 0 || seconds > keys[^1].Seconds)
                keys.Add(new(seconds, sign * number));
            else
                key.Blame("It comes before the one above it.");
        }

        return [.. keys];
    }

    private readonly record struct Key(float Seconds, float Value);

    private sealed record Track(int Place, bool Multiplies, Key[] Keys)
    {
        public float At(float seconds)
        {
            var next = 0;
            while (next < Keys.Length && Keys[next].Seconds <= seconds)
                next++;
            if (next == 0 || next == Keys.Length)
                return Keys[Math.Max(0, next - 1)].Value;

            var (from, to) = (Keys[next - 1], Keys[next]);
            var share = (seconds - from.Seconds) / (to.Seconds - from.Seconds);
            return from.Value + (to.Value - from.Value) * share * share * (3 - 2 * share);
        }
    }
}

/// <summary>A point of time in a motion, counted from its start.</summary>
public sealed record Moment(float Seconds, string Name);
