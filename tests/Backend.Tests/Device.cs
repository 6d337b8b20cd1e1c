using System.Collections.Concurrent;
using Pelico.Sdk.Accounts;
using PelicoGames.PelicoNest;
using PelicoGames.Social.Core;
using Sproutmere.Engine;
using Sproutmere.Workbench;

namespace Pelico.Tests;

/// <summary>A player's device: what a start leaves on it, the next one finds.</summary>
internal sealed class Device : IDisposable
{
    public const string Secret = "the-secret-of-the-game";

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3); // for a busy computer

    private readonly TemporaryFolder _folder = new();
    private readonly List<Device> _family; // of one player
    private CancellationTokenSource _running = new();
    private GameLoop _loop;

    /// <param name="other">Another device of the same player.</param>
    public Device(Device other = null)
    {
        Home = new(_folder.Path) { Cloud = other?.Home.Cloud ?? Path.Combine(_folder.Path, "cloud") };
        Time = other?.Time ?? new();
        _family = other?._family ?? [];
        _family.Add(this);
        SwitchOn();
    }

    public AppFolders Home { get; }
    public QuickTime Time { get; }
    public Preferences Preferences { get; private set; }
    public PlatformAccount Platform { get; private set; }
    public SocialCore Core { get; private set; }
    public Task Running { get; private set; }

    /// <summary>Signed in. Before that, signing in with one provider after the other goes on between any two questions.</summary>
    public Task Ready => Core.Starting.WaitAsync(Patience);

    public ConcurrentQueue<LoginReason> Logins { get; } = [];
    public ConcurrentQueue<AnalyticsEvent> Reports { get; } = [];
    public string PlayerId => Core.Login.IsLogged(out var player) ? player.PlayerId : null;
    public string Nickname => Core.Login.IsLogged(out var player) ? player.Account.Nickname : null;

    public SocialCoreOptions Options(string address, string realm = "live") => new(address, "test-game", Secret, realm)
    {
        VerboseLogs = true,
        LoginOnInitialization = true,
        AuthProviders = [AuthProviderIdentifiers.GooglePlayGames, AuthProviderIdentifiers.Facebook, AuthProviderIdentifiers.DeviceID],
        TokenSalt = "0123456789abcdef",
    };

    /// <summary>Starts the game.</summary>
    /// <param name="address">Of a server; without one, the game has its own.</param>
    public void Start(string address = "", IPlayerService playerService = null, string realm = "live")
    {
        SwitchOff();
        _running = new();
        Logins.Clear();
        SwitchOn();
        Core = new(Options(address, realm), new(Home.Data, Home.Cloud, Preferences, Platform, Reports.Enqueue, Time, _running.Token), playerService);
        Core.Login.LoggedIn += (reason, _) => Logins.Enqueue(reason);
        Running = Core.Run();
    }

    /// <summary>What the platform tells servers.</summary>
    public string Redeem(string code) => _family.Select(device => device.Platform.Redeem(code)).FirstOrDefault(id => id != null);

    public async Task Until(Func<bool> isSo)
    {
        using var patience = new CancellationTokenSource(Patience);
        while (!isSo())
            await Task.Delay(5, patience.Token);
    }

    public void Dispose()
    {
        SwitchOff();
        _loop.Dispose();
        _folder.Dispose();
    }

    public void SwitchOff()
    {
        _running.Cancel();
        SpinWait.SpinUntil(() => Running is null or { IsCompleted: true }, Patience);
    }

    private void SwitchOn()
    {
        _loop?.Dispose();
        _loop = new() { Folders = Home };
        using (_loop.Enter())
            Platform = PlatformAccount.Current;
        Preferences = new(Home.Data);
    }
}

/// <summary>
/// Whoever waits waits a hundredth of the time. The clock itself runs as ours, and jumps: no session may end because a computer is slow.
/// </summary>
internal sealed class QuickTime : TimeProvider
{
    private const int Speed = 100;

    private TimeSpan _jumps;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _jumps;

    public override ITimer CreateTimer(TimerCallback callback, object state, TimeSpan dueTime, TimeSpan period) =>
        System.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime / Speed : dueTime, period);

    public void Jump(TimeSpan time) => _jumps += time;
}
