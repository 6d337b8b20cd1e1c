using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Sproutmere.Engine;

/// <summary>
/// Reads and writes whole files. After a crash or a power cut at any moment, a whole copy is still there. A link stays one: what it leads
/// to is read and written, with its copies beside it, since a file can only be replaced in one step on its own disk.
/// </summary>
public static partial class SafeFile
{
    private const double UsualPatience = 2; // seconds: scanners and backups are done with a file after a moment

    /// <summary>
    /// Replaces the file in one step. If that fails, the old file stays and the reason is thrown; otherwise it becomes the
    /// copy that is read should the disk damage the new one.
    /// </summary>
    /// <param name="keepsOlder">False leaves nothing of the old file.</param>
    /// <param name="patience">The seconds for which it waits for another program that holds the file.</param>
    public static void Write(string path, string text, bool keepsOlder = true, double patience = UsualPatience) =>
        Write(path, Encoding.UTF8.GetBytes(text), keepsOlder, patience);

    /// <inheritdoc cref="Write(string, string, bool, double)"/>
    public static void Write(string path, ReadOnlySpan<byte> content, bool keepsOlder = true, double patience = UsualPatience)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        path = FollowLink(path);
        var isWhole = false;
        try
        {
            FileStream file = null!;
            WhenFree(() => file = Create(Fresh(path)), patience);
            using (file)
            {
                file.Write(content);
                // Otherwise a power cut can leave the new name with nothing behind it.
                file.Flush(flushToDisk: true);
                if (file.Length != content.Length) // some layers between the game and the disk tell of no error
                    throw new IOException("The disk took only a part of the file.", OperatingSystem.IsWindows() ? 112 : 28); // it's full
                isWhole = true;
            }

            WhenFree(() => Replace(path), patience);
            if (!keepsOlder)
                WhenFree(() => File.Delete(Backup(path)), patience);
        }
        catch when (!isWhole || File.Exists(path)) // or the new file is the only one
        {
            File.Delete(Fresh(path));
            throw;
        }
    }

    /// <summary>
    /// Reads the newest copy that <paramref name="parse"/> understands: it throws or gives null for a damaged one.
    /// Damaged files are kept under another name.
    /// </summary>
    /// <param name="whenDamaged">Called for each damaged copy.</param>
    /// <exception cref="IOException">A file is there, but out of reach for now, as is one with <see cref="UnauthorizedAccessException"/>.
    /// Whoever writes a new one would destroy it.</exception>
    public static bool TryRead<T>(string path, Func<byte[], T?> parse, [NotNullWhen(true)] out T? content, Action? whenDamaged = null)
    {
        var (asked, isThere) = (path, false);
        path = FollowLink(path);

        // A replacement that was cut short can leave only the companions, the newer one first.
        foreach (var copy in (string[])[path, Fresh(path), Backup(path)])
        {
            if (!TryReadBytes(copy, out var bytes))
                continue;

            isThere = true;
            if (TryParse(copy, bytes, parse, out content))
            {
                if (copy != path)
                    WhenFree(() => File.Move(copy, path));
                return true;
            }

            whenDamaged?.Invoke();
            SetAside(copy);
        }

        if (path != asked && !isThere)
            throw new FileNotFoundException($"{asked} leads to {path}, and the disk may be away.");

        content = default;
        return false;
    }

    /// <inheritdoc cref="TryRead{T}(string, Func{byte[], T}, out T, Action)"/>
    public static bool TryRead<T>(string path, Func<string, T?> parse, [NotNullWhen(true)] out T? content, Action? whenDamaged = null) =>
        TryRead(path, (byte[] bytes) => parse(new StreamReader(new MemoryStream(bytes)).ReadToEnd()), out content, whenDamaged);

    /// <summary>Keeps a copy beside a file that could only be read in part, before it is written again.</summary>
    public static void KeepDamaged(string path)
    {
        path = FollowLink(path);
        WhenFree(() => File.Copy(path, FindNameToKeep(path)));
    }

    /// <summary>Deletes the file with all its copies, also those that were set aside, and the link that may lead to it.</summary>
    public static void Delete(string path)
    {
        // The file goes last, or a crash in between would bring back an older copy.
        var file = FollowLink(path);
        for (var number = 1; File.Exists(NameToKeep(file, number)); number++)
            DeleteWhenFree(NameToKeep(file, number));
        DeleteWhenFree(Fresh(file));
        DeleteWhenFree(Backup(file));
        DeleteWhenFree(file);
        DeleteWhenFree(path);

        static void DeleteWhenFree(string file) => WhenFree(() => File.Delete(file));
    }

    /// <summary>Whether the reason is that another program holds the file, which may be over in a moment.</summary>
    public static bool IsHeld(Exception? exception) => OperatingSystem.IsWindows()
        ? (exception?.HResult & 0xFFFF) is 5 or 32 or 33 or (>= 1175 and <= 1177) // access denied, in use, locked, not replaceable
        : exception?.HResult is 11 or 35; // on Linux and on a Mac

    /// <summary>Whether the reason is that the disk is full, or this player's share of it.</summary>
    public static bool IsFull(Exception? exception) => OperatingSystem.IsWindows()
        ? (exception?.HResult & 0xFFFF) is 39 or 112 or 1295
        : exception?.HResult is 28 or 69 or 122; // the share has a number of its own on a Mac and on Linux

    /// <summary>A file name for an id from outside: ordinary ids stay readable, all others become a hash.</summary>
    public static string NameFor(string id) =>
        OrdinaryId().IsMatch(id) ? id : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(id)));

    // Windows has devices in place of files under some names.
    [GeneratedRegex(@"^(?!(?i:con|prn|aux|nul|com\d|lpt\d)\z)[A-Za-z0-9_-]{1,100}\z", RegexOptions.CultureInvariant)]
    private static partial Regex OrdinaryId();

    // Nobody else on the computer may read what a player keeps. On Windows his folder sees to that.
    private static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    private static void Replace(string path)
    {
        if (File.Exists(path))
            File.Replace(Fresh(path), path, Backup(path));
        else
            File.Move(Fresh(path), path);
    }

    private static void WhenFree(Action use, double patience = UsualPatience)
    {
        var waiting = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                use();
                return;
            }
            catch (Exception exception) when (IsHeld(exception) && waiting.Elapsed.TotalSeconds < patience)
            {
                Thread.Sleep(20);
            }
        }
    }

    private static string FollowLink(string path) =>
        new FileInfo(path).LinkTarget == null ? path : File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;

    private static string Fresh(string path) => path + ".tmp";

    private static string Backup(string path) => path + ".bak";

    // A file of somebody else, or on a disk that fails, seems not to exist if one only asks for that.
    private static bool TryReadBytes(string path, [NotNullWhen(true)] out byte[]? bytes)
    {
        byte[]? read = null;
        try
        {
            WhenFree(() => read = File.ReadAllBytes(path));
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
        }

        bytes = read;
        return bytes != null;
    }

    private static bool TryParse<T>(string path, byte[] bytes, Func<byte[], T?> parse, [NotNullWhen(true)] out T? content)
    {
        content = default;
        try
        {
            content = parse(bytes);
        }
        catch (Exception exception)
        {
            Log.Warning($"{path} can't be read: {exception.Message}");
        }

        return content is not null;
    }

    private static void SetAside(string path)
    {
        var kept = FindNameToKeep(path);
        WhenFree(() => File.Move(path, kept));
        Log.Warning($"{path} is damaged and was set aside as {Path.GetFileName(kept)}.");
    }

    private static string FindNameToKeep(string path)
    {
        var number = 1;
        while (File.Exists(NameToKeep(path, number)))
            number++;
        return NameToKeep(path, number);
    }

    private static string NameToKeep(string path, int number) => $"{path}.damaged{number}";
}
