using System.Runtime;

namespace Sproutmere.Engine;

/// <summary>Where the game keeps what it writes, and where it finds its content.</summary>
public sealed class AppFolders
{
    /// <summary>Set to a folder, it takes the place of the player's own ones: for trying things out without touching a save.</summary>
    public const string HomeVariable = "SPROUTMERE_HOME";

    /// <summary>Set to a folder, games with homes of their own share it, as if they ran on several devices of one player.</summary>
    public const string CloudVariable = "SPROUTMERE_CLOUD";

    private const UnixFileMode OnlyOwner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>The folder of everything designers edit: the same for every player.</summary>
    public static string Content { get; } = FindContent();

    /// <summary>True for a build inside its checkout, false for a published game.</summary>
    public static bool IsDevelopment => Path.GetDirectoryName(Content) != Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    public string Data { get; } // saves, preferences and the log: must never be lost
    public string Cache { get; } // may be emptied at any time
    public string Cloud { get; init; } // what servers would keep for the player. May not exist yet

    /// <summary>Everything under one folder; tests give each game its own.</summary>
    public AppFolders(string home) : this(Path.Combine(home, "data"), Path.Combine(home, "cache"))
    {
    }

    private AppFolders(string data, string cache)
    {
        Data = Create(data);
        Cache = Create(cache);
        Cloud = Environment.GetEnvironmentVariable(CloudVariable) is { Length: > 0 } shared
            ? Path.GetFullPath(shared)
            : Path.Combine(Data, "cloud");
    }

    /// <summary>The folders that the player's system has for this.</summary>
    public static AppFolders OfPlayer()
    {
        if (Environment.GetEnvironmentVariable(HomeVariable) is { Length: > 0 } home)
            return new(home);

        // ~/.local/share, ~/Library/Application Support or AppData/Local
        var data = Path.Combine(Known(Environment.SpecialFolder.LocalApplicationData), "Sproutmere");
        if (OperatingSystem.IsWindows())
            return new(data, Path.Combine(data, "Cache"));

        var userHome = Known(Environment.SpecialFolder.UserProfile);
        var caches = OperatingSystem.IsMacOS() ? Path.Combine(userHome, "Library", "Caches")
            : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? set
            : Path.Combine(userHome, ".cache");
        return new(data, Path.Combine(caches, "Sproutmere"));
    }

    /// <summary>From now on, this program keeps its log and all that takes long to make here.</summary>
    public void Use()
    {
        Log.KeepIn(Data);
        Art.KeepIn(Cache);
        SoundLibrary.KeepIn(Cache);

        // Remembers which code the start and each scene need, so that the next time another core compiles it before they ask.
        ProfileOptimization.SetProfileRoot(Cache);
        ProfileOptimization.StartProfile("start.jit");
    }

    /// <summary>Gives the disk back to what must never be lost.</summary>
    public void EmptyCache()
    {
        try
        {
            foreach (var file in Directory.GetFiles(Cache, "*", SearchOption.AllDirectories))
                File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache can't be emptied: {exception.Message}");
        }
    }

    // Where nothing can be written, the game is played all the same.
    private static string Create(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);

            // Other users of the computer have no business there. On Windows they can't get in anyway.
            if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(folder) != OnlyOwner)
                File.SetUnixFileMode(folder, OnlyOwner);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There can be no folder {folder}: {exception.Message}");
        }

        return Path.GetFullPath(folder);
    }

    private static string Known(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify);

    // A published game has its content beside it. A build in a checkout reads the source folder above it, so nothing is copied.
    private static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(Path.Combine(content, "art")))
                return content;
        }

        throw new DirectoryNotFoundException($"The folder 'content' is missing beside {AppContext.BaseDirectory}. Install the game again.");
    }
}
