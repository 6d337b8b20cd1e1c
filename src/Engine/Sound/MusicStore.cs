using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Sproutmere.Engine;

/// <summary>
/// Keeps finished music on disk and plays it from there: a song takes seconds to make, and a minute of it 12 MB of memory.
/// </summary>
internal sealed class MusicStore
{
    private const string Files = "music-*";

    // Other code makes other sounds.
    private static readonly byte[] Signature = Assembly.GetExecutingAssembly().ManifestModule.ModuleVersionId.ToByteArray();

    public static MusicStore OfTheGame { get; } = new();

    /// <summary>Null to keep nothing.</summary>
    public string? Folder { get; set; }

    /// <summary>Plays a song to tape only if that has not been done before.</summary>
    /// <param name="notes">Any text that differs when the song does.</param>
    public Recording Get(string name, string notes, Score score)
    {
        if (Folder is not { } folder) // another thread may make room meanwhile
            return Tape.Record(score);

        var edition = Convert.ToHexStringLower(SHA256.HashData([.. Signature, .. Encoding.UTF8.GetBytes(notes)]))[..16];
        var path = Path.Combine(folder, $"music-{name}-{edition}.pcm");
        try
        {
            if (!IsWhole(path, score))
            {
                foreach (var old in Directory.CreateDirectory(folder).GetFiles($"music-{name}-*"))
                    old.Delete();
                Tape.Record(score, path);
            }

            return new(path) { Entries = score.EntrySamples };
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The music can't be kept: {exception.Message}");
            return Tape.Record(score);
        }
    }

    /// <summary>Gives the disk back to what can't be made anew. Nothing more is kept until the next start.</summary>
    public void MakeRoom()
    {
        if (Folder is not { } folder)
            return;

        Folder = null;
        try
        {
            foreach (var file in Directory.GetFiles(folder, Files))
                File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Kept music can't be deleted: {exception.Message}");
        }
    }

    private static bool IsWhole(string path, Score score) =>
        new FileInfo(path) is { Exists: true } file && file.Length == Recording.CountBytes((int)(score.Loop * Recording.Rate));
}
