namespace TobHelper;

/// <summary>Checks that everything the game can play has a sound, and every sound a name that the game knows.</summary>
internal static class AudioCheck
{
    private const string File = "sound/effects.json"; // or music.json

    public static IEnumerable<ContentFault> FindFaults()
    {
        var kinds = Enum.GetNames<AudioType>().Except([nameof(AudioType.Undefined)]).ToList();
        var sounds = SoundLibrary.Read().All.Select(sound => sound.Name).ToList();
        return
        [
            .. from sound in sounds.Except(kinds)
                select new ContentFault(File, sound, $"Nobody can play it: AudioType has no such name.{Written.Suggest(sound, kinds.Except(sounds))}"),
            .. from kind in kinds.Except(sounds)
                select new ContentFault(File, kind, "The game plays it, but nobody has written it."),
            .. from kind in kinds.GroupBy(Enum.Parse<AudioType>)
                where kind.Count() > 1
                select new ContentFault(File, string.Join(", ", kind), "They share a number in AudioType."),
        ];
    }
}
