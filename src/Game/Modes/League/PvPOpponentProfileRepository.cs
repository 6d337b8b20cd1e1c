namespace Sproutmere;

/// <summary>Makes up names and faces of opponents.</summary>
public sealed class PvPOpponentProfileRepository(PvPRepository repository, Randomness random)
{
    private IReadOnlyList<string> _names;

    // Read when somebody needs them for the first time, because most starts of the game don't.
    private IReadOnlyList<string> Names => _names ??= PvPOpponentNames.Read().names;

    private IReadOnlyList<string> Avatars => repository.opponentAvatars.Count > 0 ? repository.opponentAvatars : repository.avatars;

    /// <summary>Opponents with different names and, as long as there are enough, different faces.</summary>
    public List<PvPOpponentProfile> CreateOpponentProfiles(int count) =>
    [
        .. GetRandomUsernameIndices(count).Zip(GetRandomAvatarIndices(count), (name, avatar) =>
            new PvPOpponentProfile(GetUsernameByIndex(name), GetAvatarByIndex(avatar))),
    ];

    /// <summary>All different, as long as there are enough names.</summary>
    public IEnumerable<int> GetRandomUsernameIndices(int amount) => Shuffle(Enumerable.Range(0, Math.Max(amount, Names.Count))).Take(amount);

    /// <summary>Each about as often as the others.</summary>
    public IEnumerable<int> GetRandomAvatarIndices(int amount)
    {
        var avatars = Shuffle(Enumerable.Range(0, Avatars.Count));
        return Shuffle(Enumerable.Range(0, amount).Select(index => avatars[index % avatars.Length]));
    }

    /// <summary>Gives also names that there are no more, as saved games may remember them.</summary>
    public string GetUsernameByIndex(int index) => Names.ElementAtOrDefault(index) ?? $"Player{10000 + index}";

    public Picture GetAvatarByIndex(int index) => PvPRepository.GetAvatar(Avatars, index);

    private int[] Shuffle(IEnumerable<int> numbers)
    {
        var shuffled = numbers.ToArray();
        random.Shuffle(shuffled);
        return shuffled;
    }
}

internal sealed record PvPOpponentNames
{
    public IReadOnlyList<string> names { get; init; } = [];

    public static PvPOpponentNames Read() => Settings.Read<PvPOpponentNames>("league-names");
}
