using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Prints a line for each fault in the files that designers edit.</summary>
internal static class ContentCommand
{
    public static Command Create()
    {
        var command = new Command("content", "Check everything designers edit.");
        command.SetAction(_ => Run());
        return command;
    }

    private static int Run()
    {
        var faults = GameContent.Check();
        foreach (var fault in faults)
            Console.WriteLine(Json.Write(new { file = fault.File, field = fault.Field, reason = fault.Reason }));
        return faults.Count == 0 ? 0 : 1;
    }
}
