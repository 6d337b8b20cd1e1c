using System.Text.RegularExpressions;
using Pelico.Sdk.Accounts;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CloudSaveTests : IDisposable
{
    private const int Journeys = 24;
    private const int StepsOfJourney = 40;

    private static readonly string[] Players = [.. PlatformAccount.Profiles];

    private readonly TemporaryFolder _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>
    /// Two players share two devices. They play, sign in and out, lose the connection, and the game is killed at any moment. No file and no
    /// copy ever loses something that was saved, unless the player chose another farm, and nothing gets into the farm of the other player.
    /// </summary>
    [Fact]
    public async Task NothingIsLostOrMixedWithoutAChoice()
    {
        // Each has a thread of its own, since games that end wait for those of the pool.
        foreach (var seeds in Enumerable.Range(0, Journeys).Chunk(8))
            await Task.WhenAll(seeds.Select(seed => Task.Factory.StartNew(() => Travel(seed), TaskCreationOptions.LongRunning)));
    }

    [Fact]
    public void WhoHasOneDeviceIsNeverAsked()
    {
        var device = SignInAndPlay("first");
        for (var start = 0; start < 5; start++)
        {
            device.Quit();
            device.Start();
            Assert.Null(device.Cloud.Rival);
            device.Do(() => device.Storage.Save(false));
            device.RunSeconds(1);
            Assert.Null(device.Cloud.Rival);
        }
    }

    [Fact]
    public void AStageHoldsUploadsBackUntilItEndsOrTheGame()
    {
        var device = SignInAndPlay("menu");
        device.Do(() => device.Cloud.OnGameState(GameState.Playing));
        device.Play("stage");
        device.RunSeconds(5);
        Assert.Equal(["menu"], ReadCopy());

        device.Do(() => device.Cloud.OnGameState(GameState.Fail));
        device.RunSeconds(0.1);
        Assert.Equal(["menu", "stage"], ReadCopy());

        device.Do(() => device.Cloud.OnGameState(GameState.Playing));
        device.Play("quit");
        device.Quit();
        Assert.Equal(["menu", "stage", "quit"], ReadCopy());
    }

    [Fact]
    public void WhoIsKilledWhileItSendsGoesOnWithoutAQuestion()
    {
        var device = SignInAndPlay("old");
        device.Platform.AnswerSeconds = 0.3f;
        device.Play("sent");
        while (device.Cloud.Sending.IsCompleted)
            device.Loop.Step(0.1);
        device.Play("later");
        while (!ReadCopy().Contains("sent"))
        {
            device.Loop.Step(0.001);
            Thread.Sleep(1);
        }

        device.Kill();
        Assert.DoesNotContain("later", ReadCopy());
        device.Start();
        Assert.Equal(("old sent later", null), (device.Deeds, device.Cloud.Rival));
    }

    [Fact]
    public void ADeletedFarmIsGoneOnAllDevicesAndStaysSo()
    {
        var device = SignInAndPlay("old");
        var other = new Device(Path.Combine(_home.Path, "1"), Path.Combine(_home.Path, "cloud"));
        other.Start();
        Assert.Equal(LoginResult.FarmsDiffer, other.Run(other.Cloud.Login));
        other.Do(other.Cloud.TakeRival);
        other.Quit();

        device.Do(() => device.Cloud.SetDeletion(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.RunSeconds(1);
        device.Quit();
        device.Start();
        Assert.Equal("old", device.Deeds);
        device.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal(("", ""), (device.Storage.UserId, device.Deeds));
        other.Start(minutesLater: 6);
        Assert.Equal(("", ""), (other.Storage.UserId, other.Deeds));

        other.Play("new");
        Assert.Equal(LoginResult.LoggedIn, other.Run(other.Cloud.Login));
        other.RunSeconds(1);
        Assert.Equal(["new"], ReadCopy());
    }

    [Fact]
    public void AFarmOfANewerVersionStaysInTheAccount()
    {
        var device = SignInAndPlay("new");
        device.Do(() => device.Storage.Data.lastVersion = "99.0");
        device.Play("newer");
        device.Quit();

        var older = new Device(Path.Combine(_home.Path, "1"), Path.Combine(_home.Path, "cloud"));
        older.Start();
        Assert.Equal(LoginResult.NewerFarm, older.Run(older.Cloud.Login));
        older.Play("old");
        older.Quit();
        Assert.Equal(["new", "newer"], ReadCopy());
    }

    [Fact]
    public void ADeletionCanBeCalledOffOnAnotherDevice()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.SetDeletion(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.RunSeconds(1);
        device.Quit();

        var other = new Device(Path.Combine(_home.Path, "1"), Path.Combine(_home.Path, "cloud"));
        other.Start();
        other.Run(other.Cloud.Login);
        other.Do(other.Cloud.TakeRival);
        other.Quit();
        other.Start(minutesLater: 1);
        other.Do(() => other.Cloud.SetDeletion(default));
        other.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal("old", device.Deeds);
        Assert.False(device.Storage.Data.account.IsDeletionPending);
    }

    /// <summary>As the choice between two farms tells him.</summary>
    [Fact]
    public void AFarmThatWasNotChosenAtTheLoginComesBackAfterIt()
    {
        SignInAndPlay("away").Quit();
        var device = new Device(Path.Combine(_home.Path, "1"), Path.Combine(_home.Path, "cloud"));
        device.Start();
        device.Play("here");
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Cloud.Login));
        Assert.True(device.Cloud.IsSigningIn);
        device.Do(device.Cloud.TakeRival);
        device.Quit();

        device.Start();
        Assert.Equal("away", device.Deeds);
        device.Do(device.Cloud.Logout);
        device.Quit();

        device.Start();
        Assert.Equal("here", device.Deeds);
    }

    [Fact]
    public void TheMenuAsksWhichFarmGoesOn()
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        var other = new Data();
        (other.account.SaveId, other.account.SavedAt) = ("other", game.Loop.Clock.UtcNow);
        game.Do(() => game.Storage.CloudSaveManager.Compare(Players[0], [other]));
        game.OpenMenu();

        game.Click(LocalizationKey.play_this_farm); // that of this computer stands first
        Assert.Equal(Players[0], game.Storage.UserId);
        Assert.True(game.Data.account.GrewOutOf(other.account));
    }

    [Theory]
    [InlineData(0, LocalizationKey.account_changed_info)]
    [InlineData(1, LocalizationKey.play_this_farm)]
    public void WhoSignsInIsOnlyAskedToChooseBetweenFarmsThatDiffer(int levelsMore, LocalizationKey words)
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        game.OpenMenu();
        var other = JsonStorage.Parse(JsonStorage.ToText(game.Data));
        other.chapters.endlessLevelIndex += levelsMore;
        game.Do(() =>
        {
            game.Storage.CloudSaveManager.Compare(Players[0], [other]);
            game.Loop.Scene.Popup<FarmChoicePopup>().AskAtLogin();
        });
        game.RunSeconds(1);
        Assert.NotNull(game.FindWords(words));
    }

    private Device SignInAndPlay(string deed)
    {
        var device = new Device(Path.Combine(_home.Path, "0"), Path.Combine(_home.Path, "cloud"));
        device.Start();
        Assert.Equal(LoginResult.LoggedIn, device.Run(device.Cloud.Login));
        device.Play(deed);
        device.RunSeconds(1);
        return device;
    }

    private string[] ReadCopy() =>
        [.. ReadDeeds(File.ReadAllText(Path.Combine(_home.Path, "cloud", Players[0], "game_save_data"))).Select(deed => deed.Split('/')[1])];

    private void Travel(int seed)
    {
        var random = new Random(seed);
        var cloud = Path.Combine(_home.Path, $"{seed}", "cloud");
        Device[] devices = [new(Path.Combine(_home.Path, $"{seed}", "0"), cloud), new(Path.Combine(_home.Path, $"{seed}", "1"), cloud)];
        var (dropped, before, log) = (new HashSet<string>(), new Dictionary<string, string[]>(), new List<string>());
        for (var step = 0; step < StepsOfJourney; step++)
        {
            var number = random.Next(2);
            log.Add($"{number} {TakeStep(devices[number], random, $"{number}.{step}", dropped)}");

            foreach (var file in Directory.GetFiles(Path.Combine(_home.Path, $"{seed}"), "*", SearchOption.AllDirectories))
            {
                if (Path.GetFileName(file) != "game_save_data" && Path.GetExtension(file) != ".dat")
                    continue;

                var deeds = ReadDeeds(File.ReadAllText(file));
                var lost = before.GetValueOrDefault(file, []).Except(deeds).Except(dropped);
                Assert.True(!lost.Any(), $"{file} lost {string.Join(" ", lost)}:\n{string.Join("\n", log)}");
                var mixed = deeds.Where(deed => Players.Any(player => deed.StartsWith(player) && Players.Any(other => other != player && file.Contains(other))));
                Assert.True(!mixed.Any(), $"{file} has {string.Join(" ", mixed)} of another player:\n{string.Join("\n", log)}");
                before[file] = deeds;
            }
        }
    }

    private static string TakeStep(Device device, Random random, string deed, HashSet<string> dropped)
    {
        if (!device.IsRunning)
        {
            device.Start(isInTime: random.Next(4) > 0, isOnline: random.Next(4) > 0);
            return $"starts as '{device.Storage.UserId}', rival: {device.Cloud.Rival != null}";
        }

        if (device.Cloud.Rival is { } rival && random.Next(3) > 0)
        {
            var (here, there) = (ReadDeeds(device.Storage.Data.previousVersion), ReadDeeds(rival.previousVersion));
            if (random.Next(2) == 0)
            {
                dropped.UnionWith(there.Except(here));
                device.Do(device.Cloud.KeepFarm);
                return "keeps the farm";
            }

            if (device.Storage.UserId == rival.account.CloudSaveUserId)
                dropped.UnionWith(here.Except(there));
            device.Do(device.Cloud.TakeRival);
            device.Quit();
            return "takes the rival";
        }

        if (device.Storage.UserId == "" && random.Next(3) == 0)
        {
            device.Platform.Profile = Players[random.Next(4) / 3];
            var result = device.Run(device.Cloud.Login);
            if (result == LoginResult.FarmChanged)
                device.Quit();
            return $"signs in as {device.Platform.Profile}: {result}";
        }

        switch (random.Next(12))
        {
            case 0:
                device.Kill();
                return "is killed";
            case 1:
                device.Quit();
                return "quits";
            case 2:
                device.Platform.Answer = SignInStatus.InternalError;
                return "loses the connection";
            case 3:
                device.Platform.Answer = SignInStatus.Success;
                return "finds the connection";
            case 4 when device.Storage.UserId != "" && random.Next(3) == 0:
                device.Do(device.Cloud.Logout);
                device.Quit();
                return "signs out";
            case 5:
                device.Play(deed);
                device.Kill(); // before anything is sent
                return $"plays {deed} and is killed";
            case 6:
                device.Play(deed);
                device.Loop.Step(0.6);
                Thread.Sleep(random.Next(4));
                device.Kill(); // while it is being sent, or before the answer
                return $"plays {deed} and is killed while it sends";
            default:
                device.Play(deed);
                device.RunSeconds(1);
                return $"plays {deed}";
        }
    }

    private static string[] ReadDeeds(string text) =>
        [.. Regex.Matches(text, @"<([^<>]+)>").Select(deed => deed.Groups[1].Value)];

    /// <summary>A game without anything but its saves. What the player does there is written down in it.</summary>
    private sealed class Device(string home, string cloud)
    {
        public GameLoop Loop { get; private set; }
        public JsonStorage Storage { get; private set; }
        public PlatformAccount Platform { get; private set; }
        public CloudSaveManager Cloud => Storage.CloudSaveManager;
        public bool IsRunning => Loop != null;
        public string Deeds => string.Join(" ", ReadDeeds(Storage.Data.previousVersion).Select(deed => deed.Split('/')[1]));

        public void Start(bool isInTime = true, bool isOnline = true, int minutesLater = 0)
        {
            Loop = new GameLoop(seed: 1) { Folders = new(home) { Cloud = cloud } };
            Loop.Clock.Offset = TimeSpan.FromMinutes(minutesLater);
            Do(() =>
            {
                Platform = PlatformAccount.Current;
                Platform.Answer = isOnline ? SignInStatus.Success : SignInStatus.InternalError;
                Storage = new JsonStorage(Loop.Folders.Data);
                Cloud.LongestFarewell = TimeSpan.FromMinutes(3); // for a busy computer
                Storage.Load();
                Cloud.LoadFromCloudAsync();
                if (isInTime)
                    Cloud.StartupLoad.Wait();
                Cloud.SetStartupLoadCompleted();
            });
        }

        public void Play(string deed) => Do(() =>
        {
            Storage.Data.previousVersion += $"<{Storage.Data.account.CloudSaveUserId}/{deed}>";
            Storage.Save(false);
        });

        public void RunSeconds(double seconds)
        {
            for (var passed = 0.0; passed < seconds || !Cloud.Sending.IsCompleted; passed += 0.1)
            {
                Loop.Step(0.1);
                Thread.Sleep(1);
            }
        }

        public T Run<T>(Func<Task<T>> begin)
        {
            Task<T> task = null;
            Do(() => task = begin());
            while (!task.IsCompleted)
            {
                Loop.Step(0.01);
                Thread.Sleep(1);
            }

            return task.Result;
        }

        public void Do(Action action)
        {
            using var _ = Loop.Enter();
            action();
        }

        public void Quit()
        {
            Do(Storage.Dispose);
            Loop.Dispose();
            Loop = null;
        }

        public void Kill() => Loop = null;
    }
}
