using System.Runtime.InteropServices;
using Pelico.Sdk.LiveOps;
using PelicoGames.Social.Core;
using Sproutmere.Desktop;
using Sproutmere.Engine;
using TobHelper;

const string Title = "Sproutmere";
const string Developer = "--developer";

var hasFailed = false;
var folders = AppFolders.OfPlayer();
folders.Use();
AppDomain.CurrentDomain.UnhandledException += (_, fault) => Stop((Exception)fault.ExceptionObject);

if (args.FirstOrDefault(arg => arg != Developer) is { } unknown)
    Log.Warning($"There is no option {unknown}, only {Developer}.");

using var farm = OpenFarm();
if (farm == null)
{
    GameWindow.ShowProblem(Title, $"{Title} is open already.");
    return 1;
}

var view = new GameView(() => GameStart.Begin(folders, isForDevelopers: args.Contains(Developer), bindings =>
{
    bindings.Single<PublisherAccount>();
    bindings.Single<LiveOpsClientConfig>();
}));
try
{
    using var window = new GameWindow(Title, folders.Data) { Icon = "icons/avatar/carrot", Frames = view };

    // A logout, Ctrl+C or a closed terminal end the game as its window's own button does: with everything saved.
    using var logout = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);

    void Close(PosixSignalContext signal)
    {
        if (hasFailed)
            return; // the window would never hear of it: only the message about the fault is still there

        signal.Cancel = true;
        window.Close();
    }

    window.Run();
    return 0;
}
catch (NoDisplayException exception)
{
    Console.Error.WriteLine($"{Title} can't start. {exception.Message}");
    return 1;
}

// Two games at once would overwrite each other's farm. The system gives the file free however a game ends.
Stream OpenFarm()
{
    try
    {
        return new FileStream(Path.Combine(folders.Data, "open"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }
    catch (IOException exception) when (SafeFile.IsHeld(exception))
    {
        return null;
    }
    catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
    {
        Log.Warning($"This farm can't be kept: {exception.Message}");
        return Stream.Null; // nor can another game overwrite anything
    }
}

void Stop(Exception fault)
{
    hasFailed = true;
    Log.Error("The game had to stop.", fault);
    GameWindow.ShowProblem(Title, $"Sorry, {Title} had to stop. What happened stands in the log in this folder:\n{folders.Data}");
    Environment.Exit(1);
}
