using Newtonsoft.Json;
using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>What an account had of a farm when it was asked.</summary>
/// <param name="Text">Null if it had nothing.</param>
/// <param name="Farm">Null if there was none that can be read.</param>
internal sealed record AccountCopy(PlatformAccount Platform, string UserId, string Text, Data Farm)
{
    private const string SaveFilename = "game_save_data";

    public bool IsUnreadable => Farm == null && !string.IsNullOrEmpty(Text);

    /// <exception cref="IOException">The platform gives no answer, or the farm needs a newer version of the game.</exception>
    public static async Task<AccountCopy> Read(PlatformAccount platform, string userId, CancellationToken cancellation = default)
    {
        if (!platform.IsSignedIn)
            await platform.SignInSilently(cancellation);
        var text = await platform.ReadSavedGame(userId, SaveFilename, cancellation);
        return new(platform, userId, text, Parse(text));
    }

    /// <returns>False if another device has been quicker.</returns>
    public Task<bool> TryReplace(string farm, CancellationToken cancellation = default) =>
        Platform.TryReplaceSavedGame(UserId, SaveFilename, Text, farm, cancellation);

    private static Data Parse(string text)
    {
        try
        {
            var farm = string.IsNullOrEmpty(text) ? null : JsonStorage.Parse(text);
            NewerFarmException.ThrowIfNewer(farm);
            return farm;
        }
        catch (JsonException exception)
        {
            Log.Warning($"The copy in the account can't be read: {exception.Message}");
            return null;
        }
    }
}
