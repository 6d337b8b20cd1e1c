using System.Globalization;

namespace Sproutmere.Engine;

/// <summary>The part of the content check that looks after the figures.</summary>
partial class Cast
{
    /// <summary>Puts all figures together and lists everything that is wrong with them.</summary>
    public static IEnumerable<ContentFault> Check() => Check(AppFolders.Content);

    internal static IReadOnlyCollection<ContentFault> Check(string contentFolder)
    {
        var faults = new HashSet<ContentFault>(); // figures that share a motion share its faults
        var cast = new Cast(contentFolder, fault => faults.Add(fault));
        cast.CheckEntries();
        cast.CheckPictures(Path.Combine(contentFolder, "art/rig"));
        cast.CheckMoods();
        var figures = cast._characters.Keys.Select(cast.Find).ToArray();
        foreach (var figure in figures)
            cast.CheckFigure(figure);

        foreach (var (motion, entries) in cast._motions)
            CheckSlots(entries[0], figures.Where(figure => figure.Motions.Contains(motion)));
        return faults;
    }

    private void CheckEntries()
    {
        foreach (var entries in _parts.Values.Concat(_characters.Values).Concat(_motions.Values))
        {
            var doubles = entries.SelectMany(entry => entry.Fields)
                .GroupBy(field => field.Name)
                .Where(fields => fields.Key != "motions" && fields.Count() > 1);
            foreach (var fields in doubles)
                fields.Last().Blame($"{fields.First().File} says it too.");
        }
    }

    private void CheckPictures(string folder)
    {
        foreach (var (part, entries) in _parts)
        {
            var path = Path.Combine(folder, part + ".svg");
            if (!File.Exists(path))
            {
                entries[0].Blame("There is no such picture.");
                continue;
            }

            var frame = PictureFile.FrameOf(File.ReadAllBytes(path));
            var numbers = entries[0]["size"].Items.Concat(entries[0]["pivot"].Items).Select(number => number.Number);
            if (!numbers.SequenceEqual([frame.Width, frame.Height, -frame.Left, -frame.Top]))
                entries[0].Blame(string.Create(
                    CultureInfo.InvariantCulture,
                    $"The picture has the size {frame.Width}, {frame.Height} and its pivot at {-frame.Left}, {-frame.Top}: write that here."));
        }

        // Whatever looks like "body/carrot" is the name of a part.
        var texts = _characters.Values.SelectMany(entries => entries).SelectMany(entry => entry.Texts)
            .Concat(_faces.Values)
            .Concat(_diamond?.Texts ?? []);
        var names = texts.Where(text => text.Text.Contains('/') && !text.Text.Contains(' '));
        foreach (var text in names.Where(name => !_parts.ContainsKey(name.Text)))
            text.Blame($"No rig file lists the part \"{text.Text}\".{Written.Suggest(text.Text, _parts.Keys)}");

        var replaced = _faces.Values.Concat(_diamond?["swap"].Fields ?? []);
        foreach (var part in replaced.Where(part => !_parts.ContainsKey(part.Name)))
            part.Blame($"No rig file lists the part \"{part.Name}\".{Written.Suggest(part.Name, _parts.Keys)}");
    }

    // A face that nobody has would leave everyone calm.
    private void CheckMoods()
    {
        var moods = _faces.Keys.Select(face => face.Mood!)
            .Concat(_parts.Keys.Where(part => part.Contains("eyes-")).Select(part => part.Split("eyes-")[^1])).ToHashSet();
        var named = _motions.Values.SelectMany(entries => entries).SelectMany(motion => motion.Fields).Where(field => field.Name == "mood");
        foreach (var mood in named.Where(mood => !moods.Contains(mood.Text)))
            mood.Blame($"No face shows the mood \"{mood.Text}\".{Written.Suggest(mood.Text, moods)}");
    }

    private void CheckFigure(Character figure)
    {
        var entry = _characters[figure.Name][0];
        foreach (var slots in figure.Parts.GroupBy(part => part.Slot).Where(slots => slots.Count() > 1))
            entry.Blame($"Two parts are called \"{slots.Key}\".");
        if (figure.Order.Any(part => figure.Depth(part) > figure.Parts.Count))
            entry.Blame("Some parts hang on each other in a circle.");
        foreach (var (name, spot) in figure.Spots.Where(spot => figure.PartAt(spot.Value.Slot) < 0))
            entry[name].Blame($"The figure has no slot \"{spot.Slot}\".");

        foreach (var (name, _) in figure.Spots.Where(spot => spot.Value.Barrel != null && !figure.IsHeld(spot.Value.Slot)))
            entry[name].Blame("A barrel needs a hand that points it: the parent of its slot.");

        if (figure.Team is not ("hero" or "foe"))
            return;

        // A charge may run until it meets an enemy; its hit is the attack that follows.
        foreach (var attack in new[] { figure.MotionFor("attack")!, figure.MotionFor("special")! }.Distinct())
        {
            if (!attack.Loops && attack.Moments.All(moment => moment.Name != Motion.Hit))
                _motions[attack.Name][0].Blame("An attack without a hit hurts nobody.");
        }

        if (figure.MotionFor("death") is { Stays: false } death)
            _motions[death.Name][0].Blame("After it the dead would get up again: it needs \"stay\".");
    }

    // Figures share motions, so a slot is wrong only if none of them has it.
    private static void CheckSlots(Entry motion, IEnumerable<Character> players)
    {
        var slots = players.SelectMany(figure => figure.Parts).Select(part => part.Slot).ToHashSet();
        if (slots.Count == 0)
        {
            motion.Blame("No figure plays it.");
            return;
        }

        foreach (var field in motion.Fields)
        {
            var named = field.Name switch
            {
                "tracks" => field.Fields.Select(track => (Slot: track.Name, Entry: track)),
                "show" or "hide" => field.Items.Select(slot => (Slot: slot.Text, Entry: slot)),
                _ => [],
            };
            foreach (var (slot, entry) in named.Where(name => name.Slot != "all" && !slots.Contains(name.Slot)))
                entry.Blame($"No figure that plays it has a slot \"{slot}\".");
        }
    }
}
