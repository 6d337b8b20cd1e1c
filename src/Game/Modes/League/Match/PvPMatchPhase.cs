namespace Sproutmere;

public enum PvPMatchPhase
{
    /// <summary>The players are introduced.</summary>
    Intro,

    /// <summary>After a lost round the player chooses a perk.</summary>
    Comeback,

    /// <summary>Both players plant.</summary>
    Draft,

    /// <summary>The player is ready, the opponent still plants.</summary>
    Waiting,

    Merge,
    Announcement,
    Fight,

    /// <summary>The loser of the round loses a life.</summary>
    Result,

    End,
}
