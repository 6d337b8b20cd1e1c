using System.Buffers.Text;
using System.Text;
using Grpc.Core;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>
/// A session at the backend: the token that calls carry, and the one that renews it. Only the server judges whether they are good.
/// </summary>
public sealed class EdgeAccessToken(TimeProvider time) : IEquatable<EdgeAccessToken>
{
    private const string Tag = "EdgeAccessToken";

    /// <summary>Between the two tokens in their file.</summary>
    public const string TokensSeparator = " \n ";

    public string AccessToken { get; private set; } = "";
    public string RefreshToken { get; private set; } = "";
    public EdgeAccessTokenPayload Payload { get; private set; } = new();

    /// <summary>A session that no server has opened.</summary>
    internal static EdgeAccessToken CreateFake(TimeProvider time, EdgeAccessTokenPayload payload) =>
        new(time) { AccessToken = $"{Guid.NewGuid()}", RefreshToken = $"{Guid.NewGuid()}", Payload = payload };

    /// <summary>The header with which a call belongs to the player.</summary>
    public Metadata BearerTokenMetadata => new() { { "authorization", $"Bearer {AccessToken}" } };

    public DateTime ExpirationDateUtc => DateTime.UnixEpoch.AddSeconds(Payload.Exp);

    public bool HasExpired => time.GetUtcNow() >= ExpirationDateUtc;

    public bool IsValid => AccessToken != "" && !HasExpired;

    /// <summary>Takes the two texts as the server gave them. False, and one line in the log, if they make no session.</summary>
    public bool TryToDeserializeAndOverwrite(string? encodedAccessTokenAsJwt, string? refreshToken)
    {
        if (string.IsNullOrWhiteSpace(encodedAccessTokenAsJwt))
        {
            SocialLogger.LogError(Tag, "The given encodedAccessToken is null or empty. Access token can't bre created.");
            return false;
        }

        try
        {
            Payload = Json.Read<EdgeAccessTokenPayload>(JWTUtils.UnpackAndReturnPayload(encodedAccessTokenAsJwt)) ?? new();
            (AccessToken, RefreshToken) = (encodedAccessTokenAsJwt, refreshToken ?? "");
            return !string.IsNullOrEmpty(Payload.PlayerId);
        }
        catch (Exception exception)
        {
            // Its message could quote the token.
            SocialLogger.LogError(Tag, $"The access token can't be read ({exception.GetType().Name}).");
            return false;
        }
    }

    public string Serialize() => $"{AccessToken}{TokensSeparator}{RefreshToken}";

    public bool Equals(EdgeAccessToken? other) => AccessToken == other?.AccessToken && RefreshToken == other.RefreshToken;

    public override bool Equals(object? other) => Equals(other as EdgeAccessToken);

    public override int GetHashCode() => HashCode.Combine(AccessToken, RefreshToken);

    public override string ToString() => $"Valid: {IsValid} Expires: {ExpirationDateUtc:u} PlayerId: {Payload.PlayerId}";
}

/// <summary>What an access token says about itself.</summary>
/// <param name="Exp">When it ends, in seconds since 1970.</param>
/// <param name="Iss">Who made it.</param>
public sealed record EdgeAccessTokenPayload(
    int Exp = -1, string? GameId = null, string? Iss = null, string? PlayerId = null, string? Realm = null);

public static class JWTUtils
{
    /// <summary>The readable part of a token of three, as JSON.</summary>
    public static string UnpackAndReturnPayload(string jwt) => Encoding.UTF8.GetString(Base64Url.DecodeFromChars(jwt.Split('.')[1]));
}
