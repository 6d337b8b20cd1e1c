namespace PelicoGames.Social.Core;

/// <summary>
/// Notices that somebody else is signed in at a provider than the player's account knows. It follows him, or tells whoever listens.
/// </summary>
public sealed class AccountChangeDetection(PelicoLogin login, bool autoResolveAccountChange)
{
    private const string Tag = "AccountSwitchDetection";

    public event Action<AccountChange>? AccountChangeDetected;

    /// <summary>Raised with the ids of the old and the new player.</summary>
    public event Action<string, string>? AccountChangeCompleted;

    /// <summary>Looks at the providers in their order, up to the first change.</summary>
    public async Task DetectProvidersAccountChangeAsync()
    {
        if (!login.IsLogged(out var player))
        {
            SocialLogger.Log(Tag, "Account change can't be detected because nobody is logged.");
            return;
        }

        SocialLogger.Log(Tag, "Verifying providers logged in...");
        foreach (var provider in login.Providers)
        {
            var name = provider.ProviderName;
            if (!player.Account.TryGetAccountCredentials(name, out var credential))
            {
                SocialLogger.Log(Tag, $"User doesn't have credentials for {name}!");
            }
            else if (!credential.IsLinked)
            {
                SocialLogger.Log(Tag, $"Provider {name} not linked!");
            }
            else if (HasChanged(provider, credential))
            {
                SocialLogger.Log(Tag, $"Provider {name} => account changed!", forceLog: true);
                var change = new AccountChange(name, player.PlayerId);
                if (!autoResolveAccountChange || await PerformAccountChangeAsync(change) == null)
                    AccountChangeDetected?.Invoke(change);
                return;
            }
            else
            {
                SocialLogger.Log(Tag, $"Account for provider {name} didn't change!");
            }
        }
    }

    /// <summary>Signs out, and in again as whoever is at the provider now. Null if that fails.</summary>
    public async Task<PelicoPlayer?> PerformAccountChangeAsync(AccountChange change)
    {
        var provider = login.Providers.First(provider => provider.ProviderName == change.Provider);
        provider.LogoutFromProvider();
        await login.LogoutAsync();
        var player = await login.LoginWithProviderAsync(provider, LoginReason.AccountChanged);
        if (player != null)
            AccountChangeCompleted?.Invoke(change.CurrentPlayerID, player.PlayerId);
        return player;
    }

    // Where nobody is signed in, or nobody was noted, there is nobody else.
    private static bool HasChanged(IAuthProvider provider, AccountCredential credential) =>
        provider.AccountID != "" && credential.AccountID != "" && provider.IsAccountChanged(credential.AccountID);
}
