namespace Sproutmere.Engine.Tests;

public class SoundLibraryTests
{
    [Fact]
    public void EverySoundIsHeardAndEveryLoopJoins() => Parallel.ForEach(SoundLibrary.Read().All, sound =>
    {
        foreach (var recording in sound.Record().Result)
        {
            var samples = recording.Samples.ToArray();
            Assert.True(samples.Max() is > 8000 and < short.MaxValue, $"{sound.Name} is too soft or too loud: {samples.Max()}");
            if (!sound.IsLoop)
                continue;

            // Around the seam, the step from its end to its start must not stand out.
            short[] seam = [.. samples[^960..], .. samples[..960]];
            var steps = seam.Zip(seam.Skip(2), (one, next) => Math.Abs(next - one)).ToArray();
            Assert.True(steps[958..960].Max() <= steps[..958].Concat(steps[960..]).Max(), $"{sound.Name} clicks when it starts again.");
        }
    });

    [Fact]
    public void FaultsNameTheFieldAndTheReason()
    {
        SoundLibrary library = null;
        var unreadable = ContentCheck.Run(() =>
        {
            library = SoundLibrary.Parse("""
            {
              "Ingredients": { "pop": { "Decay": "long" } },
              "Effects": {
                "Death": { "Volume": 3, "Takes": 2, "Layers": [ { "Like": "pop", "Notes": "C5 / H4" }, { "Like": "bang" } ] },
                "Heal": { "Layers": [ { "Wave": "Throat", "Vowels": "ax", "Bend": [1, 2], "Notes": "C4:x" } ] },
              }
            }
            """, """
            {
              "Orchestra": { "flute": { "Voices": [ { "Decay": 1 } ] } },
              "Songs": { "Theme": { "Order": "A B C", "Nature": { "hen": 1 }, "Sections": {
                "A": { "Chords": "C Xm", "Parts": { "flute": "C5" } },
                "B": { "Chords": "C", "Parts": { "flute": "C5 | D5", "drum": "x" } } } } }
            }
            """);
            return [];
        });
        var faults = library.FindFaults().ToList();

        Assert.Equal(
            [
                "Ingredients.pop.Decay", "Effects.Death.Layers[1].Like", "Effects.Death.Volume",
                "Effects.Heal.Layers[0].Vowels", "Effects.Heal.Layers[0].Bend",
            ],
            unreadable.Select(fault => fault.Field));
        Assert.Equal(
            [
                "Effects.Death.Layers[0].Notes", "Effects.Heal.Layers[0].Notes",
                "Songs.Theme.Sections.A", "Songs.Theme.Sections.B.Parts.flute", "Songs.Theme.Sections.B.Parts.drum",
                "Songs.Theme.Sections.C", "Songs.Theme.Nature.hen",
            ],
            faults.Select(fault => fault.Field));
        Assert.Contains(new("sound/effects.json", "Effects.Death.Layers[0].Notes", "'H4' is no note."), faults);
        Assert.Contains(new("sound/music.json", "Songs.Theme.Sections.B.Parts.drum", "There is no 'drum'."), faults);
    }
}
