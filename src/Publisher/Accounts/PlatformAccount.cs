using System.Collections.Concurrent;
using System.Security.Cryptography;
using Sproutmere.Engine;

namespace Pelico.Sdk.Accounts;

/// <summary>
/// The player's account at the platform. It signs him in to the publisher and holds his cloud saves. Desktops have none, so this
/// is a local one with two profiles, as if two people used the computer. Any thread may use it.
/// </summary>
public sealed class PlatformAccount
{
    private const int CodeBytes = 24;
    private const int MostAttempts = 50;
    private const int MillisecondsBetweenAttempts = 20;

    private readonly AppFolders _folders = GameLoop.Current.Folders;
    private readonly ConcurrentDictionary<string, string> _codes = new(); // to the profiles they stand for
    private string _profile;
    private string? _remembered; // the profile that signed in last on this device, also in an earlier run

    public PlatformAccount()
    {
        try
        {
            SafeFile.TryRead(ProfileFile, text => Profiles.FirstOrDefault(text.Trim().Equals), out _remembered);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Nobody knows who was signed in: {exception.Message}");
        }

        _profile = _remembered ?? Profiles[0];
    }

    /// <summary>The account of the running game.</summary>
    public static PlatformAccount Current => GameLoop.Current.Shared<PlatformAccount>();

    /// <summary>The ids among which a player can choose.</summary>
    public static IReadOnlyList<string> Profiles { get; } = ["player-one", "player-two"];

    public bool IsSignedIn => UserId != "";

    /// <summary>Empty while nobody is signed in.</summary>
    public string UserId { get; private set; } = "";

    /// <summary>Whom the next sign-in takes. While somebody is signed in, the new one takes his place at once.</summary>
    public string Profile
    {
        get => _profile;
        set
        {
            if (!Profiles.Contains(value))
                throw new ArgumentException($"There is no profile {value}.", nameof(value));

            _profile = value;
            if (IsSignedIn)
                Enter();
        }
    }

    /// <summary>For trying out: how everything ends that would succeed.</summary>
    public SignInStatus Answer { get; set; } = SignInStatus.Success;

    /// <summary>For trying out: how long the platform thinks.</summary>
    public float AnswerSeconds { get; set; }

    private string ProfileFile => Path.Combine(_folders.Data, "platform-account.txt");

    /// <summary>Signs in whoever has signed in on this device before. Shows nothing.</summary>
    public Task<SignInStatus> SignInSilently(CancellationToken cancellation = default) => SignIn(_remembered != null, cancellation);

    /// <summary>What the player asks for himself.</summary>
    public Task<SignInStatus> SignIn(CancellationToken cancellation = default) => SignIn(true, cancellation);

    /// <summary>From now on only the player himself can sign in again.</summary>
    public void SignOut()
    {
        (UserId, _remembered) = ("", null);
        SafeFile.Delete(ProfileFile);
    }

    /// <summary>A code with which a server can ask the platform, once, who the player is. Empty if the platform gives none.</summary>
    public async Task<string> RequestServerCode(CancellationToken cancellation = default)
    {
        await Think(cancellation);
        if (!IsSignedIn || Answer != SignInStatus.Success)
            return "";

        var code = RandomNumberGenerator.GetHexString(2 * CodeBytes, lowercase: true);
        _codes[code] = UserId;
        return code;
    }

    /// <summary>The server's question. Null for a code that the platform didn't give, or that was used.</summary>
    public string? Redeem(string code) => _codes.TryRemove(code, out var userId) ? userId : null;

    /// <summary>What the account keeps under this name.</summary>
    /// <param name="userId">Who has to be signed in.</param>
    /// <exception cref="IOException">The platform gives no answer.</exception>
    public async Task<string?> ReadSavedGame(string userId, string name, CancellationToken cancellation = default)
    {
        using var _ = await OpenSavedGames(userId, cancellation);
        return SafeFile.TryRead(Path.Combine(FolderOf(userId), name), text => text, out string? text) ? text : null;
    }

    /// <summary>Replaces what was read, unless another device has been quicker.</summary>
    /// <inheritdoc cref="ReadSavedGame"/>
    public async Task<bool> TryReplaceSavedGame(
        string userId, string name, string? before, string text, CancellationToken cancellation = default)
    {
        using var _ = await OpenSavedGames(userId, cancellation);
        var path = Path.Combine(FolderOf(userId), name);
        if ((SafeFile.TryRead(path, text => text, out string? present) ? present : null) != before)
            return false;

        SafeFile.Write(path, text, keepsOlder: false); // the devices have it, and what they delete must be gone
        return true;
    }

    private string FolderOf(string userId) => Path.Combine(_folders.Cloud, userId);

    // As long as the file is open, all other devices wait.
    private async Task<FileStream> OpenSavedGames(string userId, CancellationToken cancellation)
    {
        await Think(cancellation);
        if (Answer != SignInStatus.Success || UserId != userId)
            throw new IOException($"The platform gives no saved games of {userId}: {Answer}, signed in is '{UserId}'.");

        Directory.CreateDirectory(FolderOf(userId));
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return new(Path.Combine(FolderOf(userId), "saved-games.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (attempt < MostAttempts)
            {
                await Task.Delay(MillisecondsBetweenAttempts, cancellation);
            }
        }
    }

    private async Task<SignInStatus> SignIn(bool isAllowed, CancellationToken cancellation)
    {
        await Think(cancellation);
        if (!isAllowed)
            return SignInStatus.Canceled;

        if (Answer == SignInStatus.Success)
            Enter();
        return Answer;
    }

    private void Enter()
    {
        UserId = _profile;
        if (_remembered == _profile)
            return;

        _remembered = _profile;
        try
        {
            SafeFile.Write(ProfileFile, _profile);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The next start won't know who was signed in: {exception.Message}");
        }
    }

    private Task Think(CancellationToken cancellation) => Task.Delay(TimeSpan.FromSeconds(AnswerSeconds), cancellation);
}

public enum SignInStatus
{
    Success,
    InternalError,
    Canceled,
}
