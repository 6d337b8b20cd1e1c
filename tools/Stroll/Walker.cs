using System.Diagnostics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Stroll;

/// <summary>Goes where a player goes, and looks at the clock.</summary>
internal sealed class Walker(GameLoop game)
{
    private const int QuietSeconds = 5; // then no more news come, and work that was put off is done
    private const float SecondsInMenu = 6;
    private const float SecondsInWave = 10;

    public async void Walk(Action leave)
    {
        await game.Waits.While(() => game.Scene?.Name != $"{Scenes.MainMenu}");
        await CloseNews();
        var menu = await MeasureProcessor(SecondsInMenu);

        var garden = await MeasureWay(() => Start(GameMode.ZenGarden));
        await game.Waits.UnscaledSeconds(1);
        await MeasureWay(() => SceneLoader.LoadAsync(Scenes.MainMenu));
        await game.Waits.UnscaledSeconds(1);
        var battle = await MeasureWay(() => Start(GameMode.Default));

        await game.Waits.UnscaledSeconds(1);
        Press(LocalizationKey.fight);
        await game.Waits.UnscaledSeconds(1);
        Press(LocalizationKey.continue_anyways); // nothing is planted
        await game.Waits.UnscaledSeconds(SecondsInWave);
        var memory = Environment.WorkingSet >> 20;

        // The processor's share is that of one core, in percent.
        Console.WriteLine(Json.Write(new { menuProcessor = menu, gardenMs = garden, battleMs = battle, battleMb = memory }));
        leave();
    }

    private async Task CloseNews()
    {
        for (var quiet = 0; quiet < QuietSeconds; quiet++)
        {
            if (PopupManager.Instance.HasOpenPopups)
                quiet = 0;
            PopupManager.Instance.CloseAllPopups();
            await game.Waits.UnscaledSeconds(1);
        }
    }

    private void Start(GameMode mode) => game.Scene.Services.Get<GameManager>().StartLevel(mode);

    /// <summary>From the press that leads to another scene to that scene's first frame.</summary>
    private async Task<double> MeasureWay(Action go)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), game.Scene);
        go();
        await game.Waits.While(() => game.Scene == before || game.Scene.Name == SceneLoader.Loading);
        await game.Waits.Frames(); // now the first one has been shown
        return Math.Round(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    private async Task<double> MeasureProcessor(float seconds)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        await game.Waits.UnscaledSeconds(seconds);
        return Math.Round(100 * (Environment.CpuUsage.TotalTime - before) / Stopwatch.GetElapsedTime(start), 1);
    }

    private void Press(LocalizationKey words)
    {
        var text = LocalizationService.Get(words);
        var label = game.Scene.Objects.SelectMany(thing => thing.FindAll<Label>())
            .First(label => label.IsActive && string.Equals(label.Text, text, StringComparison.CurrentCultureIgnoreCase));
        game.Pointer.Click(label);
    }
}
