using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets designers listen to a sound without playing up to it.</summary>
internal static class SoundCommand
{
    public static Command Create()
    {
        var name = new Argument<string>("name") { Description = "A key of content/sound, such as Death." };
        var file = new Argument<string>("file") { Description = "The WAV file to write, with all takes one after the other." };
        var command = new Command("sound", "Write a sound to a file, as loud as the game plays it.") { name, file };
        command.SetAction(result => Run(result.GetValue(name), result.GetValue(file)));
        return command;
    }

    private static void Run(string name, string file)
    {
        var sound = SoundLibrary.Read().Find(name) ?? throw new WrongInput($"There is no sound '{name}'.");
        using var stream = File.Create(file);
        sound.WriteWave(stream);
    }
}
