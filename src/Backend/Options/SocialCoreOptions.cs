using System.Security.Cryptography;
using System.Text;
using PelicoGames.PelicoNest;

namespace PelicoGames.Social.Core;

/// <summary>To which backend the client speaks, as which game, and how. No record, or its text would hold the secret.</summary>
public sealed class SocialCoreOptions(string edgeEndPoint, string edgeClientId, string edgeGameSecret, string realm)
{
    private const string Tag = "SocialCoreOptions";
    private const string ClientIdOfAnyGame = "sproutmere";
    private const int SaltDigits = 16;

    /// <summary>Empty: players are kept on this computer, by a server within the game.</summary>
    public string EdgeEndPoint { get; } = edgeEndPoint;
    public string EdgeClientId { get; } = edgeClientId;
    public string EdgeGameSecret { get; } = edgeGameSecret;
    public string Realm { get; } = realm;

    public bool VerboseLogs { get; init; }
    public bool LoginOnInitialization { get; init; }
    public bool AutoResolveAccountChange { get; init; }

    /// <summary>Names of <see cref="AuthProviderIdentifiers"/>, in the order in which they are tried.</summary>
    public IReadOnlyList<string> AuthProviders { get; init; } = [];

    /// <summary>Part of the key of token files, which no other salt can read: 16 hexadecimal digits.</summary>
    public string TokenSalt { get; init; } = "";

    /// <summary>With which the game shows the backend that it is the game.</summary>
    internal string GameCredential
    {
        get
        {
            var realm = string.IsNullOrWhiteSpace(Realm) ? "" : $":{Realm}";
            return Convert.ToBase64String(Encoding.UTF8.GetBytes($"{EdgeClientId}{realm}:{EdgeGameSecret}"));
        }
    }

    /// <summary>Keeps the files of different games and realms apart.</summary>
    public string EnvironmentKey => $"{EdgeClientId}_{Realm}";

    public bool IsLocal => EdgeEndPoint == "";

    /// <summary>Null when a build says by which server, but not as which game.</summary>
    /// <param name="realm">In place of the one in the settings.</param>
    public static SocialCoreOptions? CreateOptionsFromEnvironment(PelicoNestManifestConfiguration manifest, string? realm = null)
    {
        var settings = SocialCoreSettings.Read();
        GetFieldsFromManifest(manifest, "edge_end_point", false, out var endPoint);
        GetFieldsFromManifest(manifest, "token_salt", true, out var salt);
        string clientId, secret;
        if (endPoint == "")
            (clientId, secret) = (ClientIdOfAnyGame, RandomNumberGenerator.GetHexString(32)); // only this run knows it
        else if (!GetFieldsFromManifest(manifest, out clientId, out secret))
            return null;

        return new(endPoint, clientId, secret, realm ?? settings.Realm)
        {
            VerboseLogs = settings.VerboseLogs,
            LoginOnInitialization = settings.LoginOnInitialization,
            AutoResolveAccountChange = settings.AutoResolveAccountChange,
            AuthProviders = settings.AuthProviders,
            TokenSalt = salt,
        };
    }

    /// <summary>What keeps these options from being used.</summary>
    public string? FindFault()
    {
        // The credential is these three with colons between them, and what follows the last full stop of a file's name is lost.
        if ($"{EdgeClientId}{Realm}{EdgeGameSecret}".Contains(':'))
            return "Client id, realm and game secret can't contain a colon.";
        if (EnvironmentKey.Contains('.'))
            return "Client id and realm can't contain a full stop.";
        if (TokenSalt.Length != SaltDigits || !TokenSalt.All(char.IsAsciiHexDigit))
            return $"The token salt needs {SaltDigits} hexadecimal digits.";
        if (IsLocal)
            return null;

        // The secret travels there.
        return Uri.TryCreate(EdgeEndPoint, UriKind.Absolute, out var address)
            && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback)
                ? null
                : $"{EdgeEndPoint} is no https address.";
    }

    private static bool GetFieldsFromManifest(
        PelicoNestManifestConfiguration manifest, out string edgeClientId, out string edgeGameSecret)
    {
        if (manifest.TryGetString(out edgeClientId, "manifest", "token") && edgeClientId != "")
            return GetFieldsFromManifest(manifest, "s_edge_game_secret", true, out edgeGameSecret);

        SocialLogger.LogWarning(Tag, "Zori Client Id is null or empty, Pelico Login won't work.");
        edgeGameSecret = "";
        return false;
    }

    private static bool GetFieldsFromManifest(
        PelicoNestManifestConfiguration manifest, string fieldKey, bool showWarning, out string fieldValue)
    {
        var isFound = manifest.TryGetString(out fieldValue, SocialCoreConstants.PackageName, fieldKey);
        if (showWarning && !isFound)
            SocialLogger.LogWarning(Tag, $"Can't find the key:{fieldKey} in the manifest.");
        else if (showWarning && fieldValue == "")
            SocialLogger.LogWarning(Tag, $"The value for the key:{fieldKey} is null or empty in the manifest.");
        return fieldValue != "";
    }
}

public static class SocialCoreConstants
{
    public const string PackageName = "pelico-social-core";
    public const string LiveRealm = "live";
    public const string DevRealm = "dev";
}
