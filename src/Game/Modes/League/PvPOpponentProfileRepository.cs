namespace Sproutmere;

/// <summary>Makes up names and faces of opponents.</summary>
public sealed class PvPOpponentProfileRepository(PvPRepository repository, Randomness random)
{
    private IReadOnlyList<string> _names;

    // Read when somebody needs them for the first time, because most starts of the game don't.
    private IReadOnlyList<string> Names => _names ??= PvPOpponentNames.Read().names;

    /// <summary>Opponents with different names. Some may look alike.</summary>
    public List<PvPOpponentProfile> CreateOpponentProfiles(int count) =>
        GetRandomUsernameIndices(count).ConvertAll(name => new PvPOpponentProfile(GetUsernameByIndex(name), GetAvatarByIndex(GetRandomAvatarIndex())));

    /// <summary>All different, as long as there are enough names.</summary>
    public List<int> GetRandomUsernameIndices(int amount)
    {
        var names = Enumerable.Range(0, Math.Max(amount, Names.Count)).ToArray();
        random.Shuffle(names);
        return [.. names.Take(amount)];
    }

    public int GetRandomAvatarIndex() => random.Range(0, repository.avatars.Count);

    /// <summary>Gives also names that there are no more, as saved games may remember them.</summary>
    public string GetUsernameByIndex(int index) => Names.ElementAtOrDefault(index) ?? $"Player{10000 + index}";

    public Picture GetAvatarByIndex(int index) => repository.GetAvatar(index);
}

internal sealed record PvPOpponentNames
{
    public IReadOnlyList<string> names { get; init; } = [];

    public static PvPOpponentNames Read() => Settings.Read<PvPOpponentNames>("league-names");
}
