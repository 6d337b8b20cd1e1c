namespace Sproutmere;

/// <summary>How talkative opponents are: "data/league-chat.json".</summary>
public sealed record PvPChatSettings
{
    private const string File = "league-chat";

    public IReadOnlyList<PvPOpponentChatBehaviour> Behaviours { get; init; } = [new()];

    public static PvPChatSettings Read() => Settings.Read<PvPChatSettings>(File);

    internal static IEnumerable<ContentFault> FindFaults() =>
        from behaviour in Read().Behaviours.Index()
        where behaviour.Item.Moments.Any(moment => moment.Emojis.Count == 0)
        select new ContentFault($"data/{File}.json", $"Behaviours[{behaviour.Index}]", "It has nothing to say at one of its moments.");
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
