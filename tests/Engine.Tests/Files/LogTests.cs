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

        var files = new DirectoryInfo(folder).GetFiles();
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.InRange(file.Length, 1, 1_001_000));
        var lines = files.SelectMany(file => File.ReadLines(file.FullName)).Where(line => line.Contains("<x")); // other tests log too
        Assert.All(lines, line => Assert.EndsWith(">", line));
        Assert.Matches("^20[0-9]{2}-.* warning <last>$", File.ReadLines(Path.Combine(folder, "sproutmere.log")).Last(line => line.Contains("<last")));
        Directory.Delete(folder, true);
    }
}
