using System.Buffers.Text;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core.Server;

/// <summary>What an access token says, and the signature that proves it.</summary>
/// <param name="Exp">When it ends, in seconds since 1970.</param>
internal sealed record SessionClaims(
    [property: JsonProperty("exp")] long Exp,
    [property: JsonProperty("gameId")] string GameId,
    [property: JsonProperty("iss")] string Iss,
    [property: JsonProperty("playerId")] string PlayerId,
    [property: JsonProperty("realm")] string Realm)
{
    private const string Header = """{"alg":"HS256","typ":"JWT"}""";

    public string Sign(string signingKey)
    {
        var text = $"{Encode(Header)}.{Encode(Json.Write(this))}";
        return $"{text}.{SignatureOf(text, signingKey)}";
    }

    public static bool TryRead(string token, string signingKey, [NotNullWhen(true)] out SessionClaims? claims)
    {
        var end = token.LastIndexOf('.');
        var isOurs = end > 0 && token[(end + 1)..] == SignatureOf(token[..end], signingKey);
        claims = isOurs ? Json.Read<SessionClaims>(JWTUtils.UnpackAndReturnPayload(token)) : null;
        return isOurs;
    }

    private static string Encode(string text) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(text));

    private static string SignatureOf(string text, string signingKey) =>
        Base64Url.EncodeToString(HMACSHA256.HashData(Convert.FromBase64String(signingKey), Encoding.UTF8.GetBytes(text)));
}
