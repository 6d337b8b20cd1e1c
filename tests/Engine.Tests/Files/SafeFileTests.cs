namespace Sproutmere.Engine.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly TestFolder _folder = new();

    private string Save => _folder.PathOf("save");

    public void Dispose() => _folder.Dispose();

    // What a writer leaves that was killed after each of its steps; "old" and "new" are whole, "ne" is half written.
    [Theory]
    [InlineData(null, "ne", null, null)] // the very first write
    [InlineData("old", "ne", null, "old")]
    [InlineData("old", "new", null, "old")]
    [InlineData("old", "new", "old", "old")]
    [InlineData(null, "new", "old", "new")]
    [InlineData(null, "ne", "old", "old")]
    [InlineData("new", null, "old", "new")]
    [InlineData("", null, "old", "old")]
    [InlineData("damaged", null, null, null)]
    public void AWholeCopyIsReadAfterACrash(string file, string fresh, string backup, string expected)
    {
        foreach (var (name, text) in new[] { ("save", file), ("save.tmp", fresh), ("save.bak", backup) })
        {
            if (text is not null)
                _folder.Write(name, text);
        }

        Assert.Equal(expected is not null, SafeFile.TryRead(Save, ParseWhole, out var content));
        Assert.Equal(expected, content);

        SafeFile.Write(Save, "next");
        Assert.Equal("next", File.ReadAllText(Save));
        Assert.DoesNotContain("save.tmp", _folder.Names);
    }

    [Fact]
    public void DamagedFilesAreAllKeptAndTheCopyBeforeThemIsRead()
    {
        SafeFile.Write(Save, "old");
        foreach (var damage in new[] { "first", "second" })
        {
            SafeFile.Write(Save, "new");
            _folder.Write("save", damage);
            Assert.True(SafeFile.TryRead(Save, ParseWhole, out var content));
            Assert.Equal("old", content);
        }

        Assert.Equal(["save", "save.damaged1", "save.damaged2"], _folder.Names);
        Assert.Equal("second", File.ReadAllText(Save + ".damaged2"));
    }

    [Theory]
    [InlineData("save.tmp")] // the new text can't be written
    [InlineData("save.bak")] // the old file can't be replaced
    public void AFailedWriteLeavesTheOldFile(string obstacle)
    {
        _folder.Write("save", "old");
        Directory.CreateDirectory(_folder.PathOf(obstacle));

        Assert.ThrowsAny<SystemException>(() => SafeFile.Write(Save, "new"));

        Assert.Equal("old", File.ReadAllText(Save));
        Assert.Equal(["save", obstacle], _folder.Names);
    }

    /// <summary>As scanners and backups do. This one lets go as soon as somebody fails because of him.</summary>
    [Theory]
    [InlineData("save")] // which is read
    [InlineData("save.tmp")] // which is written
    public void WhoeverHoldsAFileForAMomentIsWaitedFor(string name)
    {
        _folder.Write("save", "old");
        using var held = new FileStream(_folder.PathOf(name), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        var thread = Environment.CurrentManagedThreadId; // other tests fail on purpose, too
        AppDomain.CurrentDomain.FirstChanceException += LetGo;
        Assert.True(SafeFile.TryRead(Save, ParseWhole, out _));
        SafeFile.Write(Save, "new");
        AppDomain.CurrentDomain.FirstChanceException -= LetGo;

        Assert.Equal("new", File.ReadAllText(Save));
        Assert.False(held.CanRead);

        void LetGo(object sender, EventArgs fault)
        {
            if (Environment.CurrentManagedThreadId == thread)
                held.Dispose();
        }
    }

    [Fact]
    public void ALinkStaysAndLeadsToTheNewFile()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There, only some users can make links.");
        var disk = Directory.CreateDirectory(_folder.PathOf("disk")).FullName;
        var file = Path.Combine(disk, "farm");
        File.WriteAllText(file, "old");
        File.CreateSymbolicLink(Save, file);

        SafeFile.Write(Save, "new");

        Assert.Equal("new", File.ReadAllText(file));
        Assert.Equal(["disk", "save"], _folder.Names);
        Assert.Equal(["farm", "farm.bak"], Directory.GetFiles(disk).Select(Path.GetFileName).Order());

        Directory.Move(disk, disk + " away");
        Assert.ThrowsAny<IOException>(() => SafeFile.TryRead(Save, ParseWhole, out _));
        Directory.Move(disk + " away", disk);
        File.WriteAllText(file, "damaged");
        Assert.True(SafeFile.TryRead(Save, ParseWhole, out var content));
        Assert.Equal("old", content);

        SafeFile.Delete(Save);
        Assert.False(SafeFile.TryRead(Save, ParseWhole, out _));
        Assert.Empty(Directory.GetFiles(disk));
    }

    /// <summary>As on a disk that fails, or if somebody else owns the file: a new one would take its place.</summary>
    [Fact]
    public void AFileOutOfReachIsNotDamaged()
    {
        _folder.Write("save", "old");
        using (new FileStream(Save, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.ThrowsAny<IOException>(() => SafeFile.TryRead(Save, ParseWhole, out _));

        Assert.True(SafeFile.TryRead(Save, ParseWhole, out _));
        Assert.Equal(["save"], _folder.Names);
    }

    [Fact]
    public void TheFoldersOfThePlayerAreHisAlone()
    {
        if (OperatingSystem.IsWindows())
            return; // his folder sees to that

        const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        var data = Directory.CreateDirectory(_folder.PathOf("data"), Owner | UnixFileMode.OtherRead | UnixFileMode.OtherExecute);
        Assert.Equal(Owner, File.GetUnixFileMode(new AppFolders(Path.GetDirectoryName(data.FullName)).Data));
    }

    [Fact]
    public void ADeletedFileStaysAway()
    {
        _folder.Write("save", "new");
        _folder.Write("save.bak", "old");

        SafeFile.Delete(Save);

        Assert.False(SafeFile.TryRead(Save, ParseWhole, out _));
    }

    [Theory]
    [InlineData("g0123_aB-9", true)]
    [InlineData("", false)]
    [InlineData("..", false)]
    [InlineData("../save", false)]
    [InlineData("C:\\save", false)]
    [InlineData("id\n", false)]
    [InlineData("nul", false)]
    [InlineData("Zoë", false)]
    public void NamesFromOutsideStayInTheFolder(string id, bool kept)
    {
        var name = SafeFile.NameFor(id);

        Assert.Equal(kept, name == id);
        Assert.Matches(@"^[A-Za-z0-9_-]+\z", name);
    }

    private static string ParseWhole(string text) => text is "old" or "new" ? text : throw new FormatException("half a text");
}
