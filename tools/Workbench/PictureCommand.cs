using System.CommandLine;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Draws screens without playing up to them.</summary>
internal static class PictureCommand
{
    private static readonly Option<LocalizationLanguage> Language = new("--lang") { Description = "The language of its texts." };

    public static Command Create()
    {
        var screen = new Argument<string>("screen") { Description = "The class name of a popup, panel or page." };
        var file = new Argument<string>("file") { Description = "The PNG file to write." };
        var state = new Option<string>("--state") { Description = "One of the states that its feature shows to the workbench." };
        var command = new Command("picture", "Draw a screen to a file.") { screen, file, Language, state };
        command.SetAction(result =>
            Run(result.GetValue(screen), result.GetValue(state), result.GetValue(file), result.GetValue(Language)));
        return command;
    }

    public static Command CreateForAll()
    {
        var folder = new Argument<string>("folder") { Description = "Where to write them, named after screen and state." };
        var command = new Command("pictures", "Draw all screens in all their states.") { folder, Language };
        command.SetAction(result => RunAll(result.GetValue(folder), result.GetValue(Language)));
        return command;
    }

    private static int Run(string screen, string name, string file, LocalizationLanguage language)
    {
        var states = ScreenState.All.Where(state => state.Screen.Name == screen).ToArray();
        if (Array.Find(states, state => state.Name == name) is { } state)
            return Draw(state, file, language) ? 0 : 1;

        throw new WrongInput(states.Length == 0
            ? ScreenState.Explain(screen)
            : $"{screen} has the states {string.Join(", ", states.Select(state => state.Name ?? "(none)"))}.");
    }

    private static int RunAll(string folder, LocalizationLanguage language)
    {
        Directory.CreateDirectory(folder);
        var failed = ScreenState.All.Count(state => !Draw(state, Path.Combine(folder, $"{state}.png"), language));
        return failed == 0 ? 0 : 1;
    }

    private static bool Draw(ScreenState state, string file, LocalizationLanguage language)
    {
        string fault = null;
        try
        {
            using var game = SilentGame.Played(language);
            game.Open(state);
            game.SavePicture(file);
            fault = ScreenFaults.Find(game.Loop).FirstOrDefault();
        }
        catch (Exception exception) when (!WrongInput.Is(exception))
        {
            Log.Error($"{state} can't be drawn.", exception);
            fault = exception.Message;
        }

        Console.WriteLine(Json.Write(new { screen = state.Screen.Name, state = state.Name, file, fault }));
        return fault == null;
    }
}
