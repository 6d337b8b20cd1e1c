using System.Runtime.InteropServices;
using Sproutmere.Desktop;
using Sproutmere.Engine;

const string Title = "Sproutmere";

var folders = AppFolders.OfPlayer();
Log.KeepIn(folders.Data);
try
{
    using var window = new GameWindow(Title, folders.Data) { Frames = new OpeningPicture() };

    // Logging out of the desktop ends the game like closing its window does, with everything saved.
    using var logout = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
    {
        signal.Cancel = true;
        window.Close();
    });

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
