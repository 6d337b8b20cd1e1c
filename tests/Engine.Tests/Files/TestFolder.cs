namespace Sproutmere.Engine.Tests;

/// <summary>A folder of its own for one test, gone afterwards.</summary>
internal sealed class TestFolder : IDisposable
{
    public string Root { get; } = Directory.CreateTempSubdirectory("sproutmere-").FullName;

    public string[] Names => [.. Directory.GetFileSystemEntries(Root).Select(Path.GetFileName).Order()];

    public string PathOf(string name) => Path.Combine(Root, name);

    public void Write(string name, string text) => File.WriteAllText(PathOf(name), text);

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
