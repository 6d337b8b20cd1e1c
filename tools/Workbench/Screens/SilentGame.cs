using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The whole game without a window and without sound. Time only passes when it is told to, the clock's too.</summary>
public class SilentGame : IDisposable
{
    private const float FrameSeconds = 1 / 60f;

    private static readonly DateTime FirstMorning = new(2027, 1, 4, 10, 0, 0); // a Monday
    private static readonly ConditionalWeakTable<string, Clock> Clocks = []; // by what was saved: whoever goes on with it doesn't go back in time

    private static readonly Color Meadow = Color.Parse("#A6D956"); // shines through what is half clear

    private readonly TemporaryFolder _folder = new();
    private Painter _painter;

    /// <param name="prepare">Changes the save before the game sees it. Lessons are off unless they are turned on here.</param>
    /// <param name="savedGame">What another game has written; without it the player is new.</param>
    /// <param name="preferences">What it has left on the device.</param>
    public SilentGame(Action<Data> prepare = null, string savedGame = null, int seed = 1, string preferences = null, bool isForDevelopers = false)
    {
        Loop = new(seed) { Folders = new(_folder.Path) };
        using var _ = Loop.Enter();
        Loop.Clock.Zone = TimeZoneInfo.Utc;
        Loop.Clock.SetUtc(savedGame != null && Clocks.TryGetValue(savedGame, out var clock) ? clock.UtcNow : FirstMorning);
        if (savedGame != null)
            File.WriteAllText(SavePath, savedGame);
        if (preferences != null)
            File.WriteAllText(PreferencesPath, preferences);
        Loop.Shared<DeveloperSwitch>().IsOn = isForDevelopers;
        Storage = new JsonStorage(Loop.Folders.Data);
        Storage.Load();
        Storage.Data.tutorial.areLessonsOff = true;
        prepare?.Invoke(Storage.Data);
        LocalizationService.Instance.SyncWithStorage(Storage);
        Loop.OpenPersistent(new("Project", () => [], new ProjectInstaller(Storage)));
        Open(new SceneTemplate("Empty", () => [Ui.Canvas(CanvasOrder.Panels - 1, Ui.Patch(Meadow).Fill())]));
    }

    public GameLoop Loop { get; }
    public JsonStorage Storage { get; }
    public Data Data => Storage.Data;

    /// <summary>What would be left if the computer failed now; null before the first save.</summary>
    public string SavedGame
    {
        get
        {
            Storage.Writing.Wait();
            var isSignedIn = Storage.UserId != ""; // then the farm has moved to a file of the account
            var path = isSignedIn ? Path.Combine(Loop.Folders.Data, $"{SafeFile.NameFor(Storage.UserId)}.dat") : SavePath;
            if (!File.Exists(path))
                return null;

            var text = File.ReadAllText(path);
            Clocks.Add(text, Loop.Clock);
            return text;
        }
    }

    /// <summary>What stays on the device after <see cref="Close"/>.</summary>
    public string SavedPreferences => File.Exists(PreferencesPath) ? File.ReadAllText(PreferencesPath) : null;

    /// <summary>The bus of the whole game, which also receives the signals of all scenes.</summary>
    public SignalBus Signals => Loop.Persistent.Services.Get<SignalBus>();

    private string PreferencesPath => Path.Combine(Loop.Folders.Data, "preferences.json");
    private string SavePath => Path.Combine(Loop.Folders.Data, "data_storage.dat");

    public T Service<T>() => Loop.Scene.Services.Get<T>();

    /// <summary>A game that has been played for a while.</summary>
    public static SilentGame Played(LocalizationLanguage language) => new(data =>
    {
        data.localization = new() { isDeviceLanguageSet = true, language = language };
        foreach (var showcase in Showcase.All)
            showcase.Fill(data);
    });

    /// <summary>The popup or panel of the scene, or a new one if the scene has none. It is still closed.</summary>
    public T Find<T>() where T : Component => (T)Find(typeof(T));

    /// <summary>Shows a popup and waits until it is fully visible.</summary>
    public T Open<T>() where T : IPopup
    {
        Open(typeof(T));
        return Find<T>();
    }

    public void Open(ScreenState state)
    {
        state.Enter?.Invoke(this);
        Find(state.Screen);
        Do(() => state.Prepare?.Invoke(this));
        Open(state.Screen);
    }

    public void Open(SceneTemplate scene)
    {
        Loop.Open(scene);
        RunFrames(1);
    }

    public void OpenMenu()
    {
        Open(MainMenuScene.Template());
        RunSeconds(1.5f);
    }

    /// <summary>Does something between two frames.</summary>
    public void Do(Action action)
    {
        using var _ = Loop.Enter();
        action();
    }

    /// <summary>The same with an answer.</summary>
    public T Ask<T>(Func<T> question)
    {
        using var _ = Loop.Enter();
        return question();
    }

    /// <summary>Waits in the scene between two others as a player does: pictures are painted in true time, while that of the game flies.</summary>
    public void FinishLoading()
    {
        while (Loop.Scene.Name == SceneLoader.Loading)
        {
            Thread.Sleep(5);
            RunFrames(1);
        }
    }

    /// <summary>Goes on from the scene between two others at once: it waits for pictures, which are painted in true time.</summary>
    public void SkipLoading()
    {
        if (Loop.Scene.Name != SceneLoader.Loading)
            return;

        Do(() => Loop.Open(SceneList.Template(SceneLoader.SceneToLoad)));
        RunFrames(1);
    }

    /// <summary>
    /// One frame. While the game asks the player to wait for something beside the frames, such as his login, it takes its true time:
    /// otherwise minutes of the game would be over first.
    /// </summary>
    public void Step(float seconds)
    {
        Loop.Step(seconds);
        if (Loop.Persistent.Find<LoadingView>() != null)
            Thread.Sleep(TimeSpan.FromSeconds(Loop.Time.UnscaledDelta));
    }

    public void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
            Step(FrameSeconds);
    }

    public void RunSeconds(float seconds) => RunFrames((int)MathF.Round(seconds / FrameSeconds));

    /// <summary>Clicks the part with these words, as the player would.</summary>
    public void Click(LocalizationKey words) => Click(TextOf(words));

    public void Click(string text) =>
        Click(FindWords(text) ?? throw new InvalidOperationException($"Nothing on the screen says '{text}'."));

    /// <summary>The same, but only if there is a part with these words.</summary>
    public bool TryClick(LocalizationKey words)
    {
        if (FindWords(words) is not { } label)
            return false;

        Click(label);
        return true;
    }

    /// <summary>Where these words stand on the screen, in front of all others; or null.</summary>
    public Label FindWords(LocalizationKey words) => FindWords(TextOf(words));

    private Label FindWords(string text) =>
        Loop.Display.Canvases.Reverse().SelectMany(canvas => canvas.Object.FindAll<Label>())
            .FirstOrDefault(label => label.IsActive && string.Equals(label.Text, text, StringComparison.CurrentCultureIgnoreCase));

    private string TextOf(LocalizationKey words)
    {
        using var _ = Loop.Enter();
        return LocalizationService.Get(words);
    }

    public void Click(SceneObject thing)
    {
        using (Loop.Enter())
            Loop.Pointer.Click(thing);
        RunFrames(1);
    }

    /// <summary>Clicks whatever is at a point of the screen.</summary>
    public void Click(Vector2 point)
    {
        Loop.Input.MovePointer(point);
        Loop.Input.Press();
        RunFrames(1);
        Loop.Input.Release();
        RunFrames(1);
    }

    /// <summary>Draws what the player sees.</summary>
    public SKImage Draw(int width = 1080)
    {
        using var _ = Loop.Enter();
        var viewport = new Viewport(width, (int)(width * Screen.Height / Screen.Width));
        using var surface = SKSurface.Create(new SKImageInfo(viewport.PixelWidth, viewport.PixelHeight));
        _painter ??= new Painter();
        _painter.Begin(surface.Canvas, viewport.ToPixels);
        Loop.Display.Draw(_painter, viewport.ToPixels);
        return surface.Snapshot();
    }

    public void SavePicture(string file, int width = 1080)
    {
        using var image = Draw(width);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>Ends the game as the player does, and gives what was saved.</summary>
    public string Close()
    {
        Loop.Hear(WindowNews.Closing);
        Loop.Dispose();
        return SavedGame;
    }

    public void Dispose()
    {
        Loop.Dispose();
        _painter?.Dispose();
        _folder.Dispose();
        GC.SuppressFinalize(this);
    }

    private Component Find(Type screen)
    {
        using var _ = Loop.Enter();
        var found = Loop.Scene.Objects.SelectMany(thing => thing.FindAll<Component>()).FirstOrDefault(screen.IsInstanceOfType);
        if (found != null)
            return found;

        var thing = ScreenState.Build(screen);
        Loop.Scene.Add(thing.Get<Canvas>() == null ? Ui.Canvas(CanvasOrder.Panels, thing) : thing);
        return thing.FindAll<Component>().First(screen.IsInstanceOfType);
    }

    private void Open(Type screen)
    {
        var found = Find(screen);
        if (!found.Object.Active)
        {
            Do(() =>
            {
                if (found is IPopup popup)
                    popup.Show();
                else if (found is IPanel panel)
                    panel.Open();
                else if (found is TabContentUI page && Loop.Scene.Find<TabsNavigator>() is { } pages && pages.Has(page.TabContentType))
                    pages.ShowTabContent(page.TabContentType);
                else
                    found.Object.Active = true;
            });
        }

        RunSeconds(0.5f);
    }
}
