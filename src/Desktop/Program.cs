using System.Runtime.InteropServices;
using Sproutmere.Desktop;
using Sproutmere.Engine;

const string Title = "Sproutmere";

var folders = AppFolders.OfPlayer();
Log.KeepIn(folders.Data);
Art.KeepIn(folders.Cache);
try
{
    // The game gets ready while the window opens.
    var view = new GameView(Task.Run(() => new GameLoop()));
    using var window = new GameWindow(Title, folders.Data) { Icon = "icons/avatar/carrot", Frames = view };

    // A logout, Ctrl+C or a closed terminal end the game like its window's own button does: with everything saved.
    using var logout = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);

    void Close(PosixSignalContext signal)
    {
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
catch (Exception exception)
{
    Log.Error("The game had to stop.", exception);
    GameWindow.ShowProblem(Title, $"{Title} had to stop, sorry! Your farm is safe. What happened stands in the log in\n{folders.Data}");
    return 1;
}
