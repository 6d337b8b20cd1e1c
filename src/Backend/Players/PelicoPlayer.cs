namespace PelicoGames.Social.Core;

/// <summary>Who is signed in.</summary>
public sealed class PelicoPlayer(EdgeAccessToken edgeAccessToken, PlayerAccount account)
{
    public EdgeAccessToken AccessToken { get; internal set; } = edgeAccessToken;
    public PlayerAccount Account { get; internal set; } = account;
    public string PlayerId => AccessToken.Payload.PlayerId!; // a token without one is refused

    public override string ToString() => $"PlayerId: {PlayerId}";
}
