using Pelico.Sdk.Configuration;

namespace PelicoGames.PelicoNest;

/// <summary>What players have agreed to, for lack of a screen that asks them.</summary>
[Config("pelico-privacy-config")]
public sealed class PrivacyConfig
{
    /// <summary>What is left out was never asked.</summary>
    public Dictionary<ConsentKind, ConsentAnswer> Answers = [];
}

/// <summary>A <see cref="ConsentStatus"/>, or that there is no need to ask.</summary>
public enum ConsentAnswer
{
    NotDetermined = 0,
    Denied = 1,
    Restricted = 2,
    Granted = 3,
    DoesNotApply = 4,
}
