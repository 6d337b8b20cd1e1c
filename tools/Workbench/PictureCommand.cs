using System.CommandLine;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Draws a screen without playing up to it.</summary>
internal static class PictureCommand
{
    public static Command Create()
    {
        var screen = new Argument<string>("screen") { Description = "A popup or panel by its class name, such as WarningPopup." };
        var file = new Argument<string>("file") { Description = "The PNG file to write." };
        var language = new Option<LocalizationLanguage>("--lang") { Description = "The language of its texts." };
        var command = new Command("picture", "Draw a screen to a file.") { screen, file, language };
        command.SetAction(result => Run(result.GetValue(screen), result.GetValue(file), result.GetValue(language)));
        return command;
    }

    private static int Run(string screen, string file, LocalizationLanguage language)
    {
        var type = ScreenTypes.All.FirstOrDefault(type => type.Name == screen);
        if (type == null)
        {
            Log.Error($"There is no screen '{screen}'.");
            return 1;
        }

        using var game = new SilentGame(data => data.localization = new() { isDeviceLanguageSet = true, language = language });
        game.Do(() => LocalizationService.Instance.SyncWithStorage(game.Storage));
        game.Open(type);
        game.SavePicture(file);
        return 0;
    }
}
