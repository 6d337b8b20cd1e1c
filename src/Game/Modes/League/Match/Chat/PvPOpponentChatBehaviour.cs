namespace Sproutmere;

/// <summary>What players can say to each other, and how talkative opponents are: "data/league-chat.json".</summary>
public sealed record PvPChatSettings
{
    private const string File = "league-chat";

    public IReadOnlyList<PvPOpponentChatBehaviour> Behaviours { get; init; } = [new()];

    /// <summary>In the order in which the player chooses from them.</summary>
    public IReadOnlyList<PvPEmojiData> Emojis { get; init; } =
        [.. Enum.GetValues<PvPEmojiType>().Skip(1).Select(type => new PvPEmojiData { type = type })];

    /// <summary>Seconds that they stay.</summary>
    [AtLeast(0.5)] public float EmojiDuration { get; init; } = 3;

    public static PvPChatSettings Read() => Settings.Read<PvPChatSettings>(File);

    public PvPEmojiData GetEmoji(PvPEmojiType type) => Emojis.FirstOrDefault(emoji => emoji.type == type) ?? new();

    internal static IEnumerable<ContentFault> FindFaults()
    {
        var settings = Read();
        foreach (var (index, behaviour) in settings.Behaviours.Index())
        {
            if (behaviour.Moments.Any(moment => moment.Emojis.Count == 0))
                yield return new($"data/{File}.json", $"Behaviours[{index}]", "It has nothing to say at one of its moments.");
        }

        foreach (var emoji in settings.Emojis.Where(emoji => emoji.textColor.Count != 2))
            yield return new($"data/{File}.json", $"Emojis, {emoji.type}", "It needs two colours: the opponent's and the player's.");
    }
}

public sealed record PvPEmojiData
{
    public PvPEmojiType type { get; init; }

    /// <summary>Of the words, if the opponent says them and if the player does.</summary>
    public IReadOnlyList<Color> textColor { get; init; } = [Color.Parse("#8C2A1C"), Color.Parse("#12559C")];
}

/// <summary>The character of an opponent. He says one of a few things at each of these moments, or nothing.</summary>
public sealed record PvPOpponentChatBehaviour
{
    /// <summary>The chance that he answers a greeting.</summary>
    [Between(0, 1)] public float Reaction { get; init; }

    public PvPChatBehaviour Start { get; init; } = new();
    public PvPChatBehaviour RoundWon { get; init; } = new();
    public PvPChatBehaviour RoundLost { get; init; } = new();
    public PvPChatBehaviour MatchWon { get; init; } = new();
    public PvPChatBehaviour MatchLost { get; init; } = new();

    /// <summary>When the player thanks for the match.</summary>
    public PvPChatBehaviour Farewell { get; init; } = new();

    internal IEnumerable<PvPChatBehaviour> Moments => [Start, RoundWon, RoundLost, MatchWon, MatchLost, Farewell];
}

public sealed record PvPChatBehaviour
{
    [Between(0, 1)] public float Chance { get; init; }

    /// <summary>He takes up to so many seconds.</summary>
    [AtLeast(0)] public float Seconds { get; init; }

    public IReadOnlyList<PvPEmojiType> Emojis { get; init; } = [];
}
