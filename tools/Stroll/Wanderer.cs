using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Stroll;

/// <summary>Plays for half an hour in all modes, presses whatever comes under his finger, and weighs the game before and after.</summary>
internal sealed class Wanderer(GameLoop game)
{
    private const int Minutes = 30;
    private const float SecondsPerPress = 0.7f;

    private static readonly TimeSpan TimeInMenu = TimeSpan.FromSeconds(20); // in which the music is made

    private static readonly GameMode[] Modes =
        [.. Enum.GetValues<GameMode>().Where(mode => mode is not (GameMode.None or GameMode.All))];

    private readonly Randomness _random = new(1);

    public async void Walk(Action leave)
    {
        await game.Waits.While(() => game.Scene?.Name != $"{Scenes.MainMenu}");
        await Task.Delay(TimeInMenu);
        var menu = Weigh();

        var secondsPerMode = 60f * Minutes / (2 * Modes.Length);
        foreach (var mode in Modes.Concat(Modes))
        {
            if (mode == GameMode.PvP)
                game.Scene.Services.Get<PvPManager>().StartMatchmaking();
            game.Scene.Services.Get<GameManager>().StartLevel(mode);
            var end = game.Time.UnscaledSeconds + secondsPerMode;
            while (game.Time.UnscaledSeconds < end)
            {
                await game.Waits.UnscaledSeconds(SecondsPerPress);
                game.Input.MovePointer(new(_random.Range(0, Screen.Width), _random.Range(0, Screen.Height)));
                game.Input.Press();
                game.Input.Release();
            }

            SceneLoader.LoadAsync(Scenes.MainMenu);
            await game.Waits.While(() => game.Scene.Name != $"{Scenes.MainMenu}");
        }

        Console.WriteLine(Json.Write(new { menuMb = menu, halfHourMb = Weigh() }));
        leave();
    }

    private static long Weigh() => Environment.WorkingSet >> 20;
}
