using Newtonsoft.Json;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>What designers decide about signing in, in "content/Pelico/SocialCoreSettings.json".</summary>
public sealed record SocialCoreSettings
{
    public string Realm { get; init; } = SocialCoreConstants.DevRealm;

    /// <summary>Whether the log tells each step, and not only what goes wrong.</summary>
    public bool VerboseLogs { get; init; }
    public bool LoginOnInitialization { get; init; } = true;

    /// <summary>Whether a player who changes his account at a provider is signed in anew without being asked.</summary>
    public bool AutoResolveAccountChange { get; init; }

    /// <inheritdoc cref="SocialCoreOptions.AuthProviders"/>
    public IReadOnlyList<string> AuthProviders { get; init; } = [];

    public static SocialCoreSettings Read()
    {
        var path = Path.Combine(AppFolders.Content, "Pelico", "SocialCoreSettings.json");
        try
        {
            if (File.Exists(path))
                return Json.Read<SocialCoreSettings>(File.ReadAllText(path)) ?? new();
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {exception.Message}");
        }

        return new() { Realm = SocialCoreConstants.LiveRealm, VerboseLogs = AppFolders.IsDevelopment };
    }
}
