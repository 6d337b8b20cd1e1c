namespace Pelico.Sdk.Accounts;

/// <summary>
/// The player's account at the publisher, as the game sees it. It signs in by itself, beside the frame loop, and never keeps anybody
/// waiting. To be used within the loop, where its events arrive too.
/// </summary>
public interface IPublisherAccount
{
    /// <summary>Somebody signed in or out, or something in <see cref="State"/> is new.</summary>
    event Action? Changed;

    /// <summary>
    /// At a provider somebody else is signed in than the account knows. <see cref="ChangeAccount"/> follows him; who doesn't call it stays.
    /// </summary>
    event Action<AccountChange>? AccountChangeDetected;

    AccountState State { get; }

    /// <summary>Tells other players the player's name. Only one of them can have it.</summary>
    Task<SetNicknameResult> SetNickname(string nickname);

    // For developers.

    /// <summary>The ways to sign in, in the order in which they are tried.</summary>
    IReadOnlyList<ProviderState> Providers { get; }

    /// <summary>Tries all providers, as at the start of the game.</summary>
    Task LogIn();

    /// <summary>Also forgets what is stored here. The next start doesn't sign in by itself.</summary>
    Task LogOut();

    Task<ConnectionStatus> CheckConnectivity();

    /// <summary>Lets the game believe that the publisher can be reached, or can't. Null asks him again.</summary>
    Task SimulateConnection(ConnectionStatus? status);

    /// <summary>Signs in anew, with players of other kinds. Those of this kind are found again later.</summary>
    Task ChooseBackend(PlayerBackend backend);

    /// <summary>Takes one step of signing in by hand.</summary>
    Task Do(ProviderStep step, string provider);

    /// <summary>Gives the nickname of the new account, or null if signing in failed.</summary>
    Task<string?> ChangeAccount(AccountChange change);
}

/// <param name="Realm">Which players there are: "live" or "dev".</param>
/// <param name="PlayerId">Null while nobody is signed in.</param>
/// <param name="IsLogged">False also while the session is too old to be used, as after a long time without a connection.</param>
/// <param name="ValidUntil">When the session ends, in local time.</param>
/// <param name="Account">All of it, in one line.</param>
public sealed record AccountState(
    ConnectionStatus Connection, string Realm, bool IsLogged = false, string? PlayerId = null, string? Nickname = null,
    DateTime? ValidUntil = null, string? Account = null);

/// <param name="IsLoggedIn">At the provider itself.</param>
/// <param name="IsLinked">The player can sign in to the publisher this way.</param>
/// <param name="IsManuallyUnlinked">He doesn't want to.</param>
public sealed record ProviderState(string Name, bool IsLoggedIn, bool IsLinked, bool IsManuallyUnlinked);

public sealed record AccountChange(string Provider, string CurrentPlayerID);

public enum ProviderStep
{
    LogInAtProvider,
    LogOutAtProvider,
    LogInWithProvider, // to the publisher; who is signed in stays the same
    Link,
    Unlink, // and sign in this way no more
    UnlinkOnly,
    WholeLogin,
}

public enum PlayerBackend
{
    Real,
    Fake, // it believes everybody, and forgets them at the end of the program
    FakeWithoutSession, // and refuses whatever the signed-in player asks for
}

public enum ConnectionStatus
{
    Undetermined,
    Online,
    Offline,
}

public enum SetNicknameResult
{
    None,
    Success,
    NicknameAlreadyInUse,
    EmptyOrNullNickname,
    NetworkError,
    PlayerNotLogged,
}
