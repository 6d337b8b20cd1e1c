using System.Globalization;

namespace Sproutmere.Engine.Tests;

public class LogTests
{
    [Fact]
    public void LinesFromManyThreadsStayWholeAndTheFilesStaySmall()
    {
        var folder = Directory.CreateTempSubdirectory("log").FullName;
        var text = new string('x', 200);

        Log.KeepIn(folder);
        Parallel.For(0, 12_000, i => Log.Info($"<{text}{i}>"));
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("ar-SA"); // counts other years
        Log.Warning("<last>");
        Log.KeepIn(null); // on Windows, nobody else may read it before

        var files = new DirectoryInfo(folder).GetFiles();
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.InRange(file.Length, 1, 1_001_000));
        var lines = files.SelectMany(file => File.ReadLines(file.FullName)).Where(line => line.Contains("<x")); // other tests log too
        Assert.All(lines, line => Assert.EndsWith(">", line));
        Assert.Matches("^20[0-9]{2}-.* warning <last>$", File.ReadLines(Path.Combine(folder, "sproutmere.log")).Last(line => line.Contains("<last")));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void ForeignTextBeginsNoLineCommandsNoConsoleAndHasAnEnd()
    {
        using var folder = new TestFolder();
        Log.KeepIn(folder.Root);
        Log.Warning($"<foreign> \e[2J\u202Eyob\r\n2027-01-01 00:00:00.000 error   <forged>\u2028{new string('x', 3_000_000)}");
        Log.KeepIn(null);

        var lines = File.ReadAllLines(folder.PathOf("sproutmere.log"));
        Assert.Contains(lines, line => line.EndsWith("<foreign> [2Jyob"));
        Assert.StartsWith("    2027-01-01", Assert.Single(lines, line => line.Contains("<forged>x")));
        Assert.InRange(lines.Sum(line => line.Length), 0, 20_000);
    }
}
