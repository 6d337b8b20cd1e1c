namespace Sproutmere.Engine.Tests;

/// <summary>A content folder with rig files of a test.</summary>
internal sealed class TestCast : IDisposable
{
    public TestCast(params ReadOnlySpan<string> files)
    {
        Directory.CreateDirectory(Path.Combine(Folder, "art/rig/body"));
        for (var i = 0; i < files.Length; i++)
            File.WriteAllText(Path.Combine(Folder, $"art/rig/{i}.json"), files[i]);
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    public Character Find(string name) => new Cast(Folder, fault => throw new ContentException([fault])).Find(name);
}
