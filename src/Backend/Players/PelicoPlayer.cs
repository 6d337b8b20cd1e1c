namespace PelicoGames.Social.Core;

/// <summary>Who is signed in.</summary>
public sealed class PelicoPlayer(EdgeAccessToken edgeAccessToken)
{
    public EdgeAccessToken AccessToken { get; internal set; } = edgeAccessToken;

    /// <summary>Null until it is known.</summary>
    public PlayerAccount Account { get; internal set; }

    public string PlayerId => AccessToken.Payload.PlayerId;

    public override string ToString() => $"PlayerId: {PlayerId}";
}
