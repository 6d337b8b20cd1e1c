using System.Security.Cryptography;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core.Server;

/// <summary>
/// The players of a small backend, in a file. Several games may share it, so each request reads it anew and keeps the others waiting.
/// </summary>
public sealed class PlayerBook(string folder)
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(10);

    private readonly string _path = Path.Combine(folder, "players.json");
    private readonly SemaphoreSlim _turn = new(1);

    /// <summary>Does one thing with the players. What it changes is on the disk before the answer leaves.</summary>
    public async Task<T> Use<T>(Func<Players, T> request, CancellationToken cancellation)
    {
        await _turn.WaitAsync(cancellation);
        try
        {
            using var _ = await Reserve(cancellation);
            var hasCopy = File.Exists(_path);
            SafeFile.TryRead(
                _path, text => Json.Read<Players>(text) is { IsSound: true } sound ? sound : null, out Players? players, () => hasCopy = false);
            players ??= new() { SigningKey = Convert.ToBase64String(RandomNumberGenerator.GetBytes(32)) };
            var before = Json.Write(players);
            var answer = request(players);
            var after = Json.Write(players);

            // The second time makes the copy that counts if the disk damages the file.
            for (var times = !hasCopy ? 2 : after != before ? 1 : 0; times > 0; times--)
                SafeFile.Write(_path, after);
            return answer;
        }
        finally
        {
            _turn.Release();
        }
    }

    private async Task<FileStream> Reserve(CancellationToken cancellation)
    {
        Directory.CreateDirectory(folder);
        for (var waited = TimeSpan.Zero;; waited += Pause)
        {
            try
            {
                return new(Path.Combine(folder, "players.open"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (waited < LongestWait)
            {
                await Task.Delay(Pause, cancellation);
            }
        }
    }
}

public sealed class Players
{
    /// <summary>Proves that a session was opened here.</summary>
    public required string SigningKey { get; init; }
    public List<StoredPlayer> All { get; init; } = [];

    internal bool IsSound => SigningKey != null && All != null
        && All.TrueForAll(player => player is { Id: not null, Nickname: not null, Credentials: not null, Sessions: not null });
}

public sealed class StoredPlayer
{
    public required string Id { get; init; }
    public required string Nickname { get; set; }
    public DateTime CreatedAt { get; init; }
    public DateTime ModifiedAt { get; set; }

    /// <summary>By provider.</summary>
    public Dictionary<string, StoredCredential> Credentials { get; init; } = [];
    public List<StoredSession> Sessions { get; init; } = [];
}

/// <param name="Key">A hash of what the player signs in with.</param>
/// <param name="AccountId">Who he is at the provider, if others may know it.</param>
public sealed record StoredCredential(string Key, string AccountId, bool IsLinked);

/// <param name="Refresh">A hash of the refresh token given last.</param>
/// <param name="Previous">The one before, which stays good until the new one is used: its answer may have been lost.</param>
public sealed record StoredSession(string Refresh, string? Previous);
