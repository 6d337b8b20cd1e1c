using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>Holds the signed-in player and keeps a copy of his account on the device, which also counts without a connection.</summary>
public sealed class PlayerManager(string persistentDataPath, string environmentKey)
{
    private const string PlayerAccountFileName = "PlayerAccount";

    private readonly CacheSystem<PlayerAccount> _cache = new(Path.Combine(persistentDataPath, PlayerAccountFileName), ".json");

    /// <summary>Null while nobody is. The same object through sign-ins and refreshes, until he is forgotten.</summary>
    public PelicoPlayer? Player { get; private set; }

    /// <param name="playerAccount">As the backend has sent it. Without one, the copy on the device counts.</param>
    public async Task SetupPlayerAsync(EdgeAccessToken edgeAccessToken, PlayerAccount? playerAccount)
    {
        var id = edgeAccessToken.Payload.PlayerId!;
        if (playerAccount == null)
        {
            var (isLoaded, stored) = await _cache.Load(new(), GetPlayerAccountName(id));
            SetPlayer(edgeAccessToken, isLoaded ? stored : new());
            return;
        }

        playerAccount.Complete(Player?.PlayerId == id ? Player.Account : null);
        SetPlayer(edgeAccessToken, playerAccount);
        await SaveAccountAsync();
    }

    /// <summary>Notes that the player can also sign in this way.</summary>
    public Task LinkPlayerWithProvider(IAuthProvider provider)
    {
        Player!.Account.MergeCredentials([new(provider.ProviderName, true, provider.AccountID)]);
        return SaveAccountAsync();
    }

    public Task SaveAccountAsync() => _cache.Cache(Player!.Account, GetPlayerAccountName(Player.PlayerId), overrideIfExist: true);

    /// <summary>Also deletes the copy of his account.</summary>
    public void Forget()
    {
        if (Player == null)
            return;

        var name = GetPlayerAccountName(Player.PlayerId);
        Player = null;
        _cache.TryToUnload(name, delete: true);
    }

    private void SetPlayer(EdgeAccessToken token, PlayerAccount account)
    {
        if (Player == null)
            Player = new(token, account);
        else
            (Player.AccessToken, Player.Account) = (token, account);
    }

    // The id comes from outside.
    private string GetPlayerAccountName(string playerId) => $"{PlayerAccountFileName}_{environmentKey}_{SafeFile.NameFor(playerId)}";
}
