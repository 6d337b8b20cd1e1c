namespace Sproutmere.Workbench;

/// <summary>A folder of its own for a game or a test. It goes with all that is in it, even while the game's last file is being written.</summary>
public sealed class TemporaryFolder : IDisposable
{
    private const int MostAttempts = 1000;

    public string Path { get; } = Directory.CreateTempSubdirectory("sproutmere").FullName;

    public void Dispose()
    {
        for (var attempt = 1; Directory.Exists(Path); attempt++)
        {
            try
            {
                Directory.Delete(Path, recursive: true);
            }
            catch (IOException) when (attempt < MostAttempts)
            {
                Thread.Sleep(1);
            }
        }
    }
}
