using System.Collections.Concurrent;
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
    /// Two players share two devices. They play, sign in and out, lose the connection, leave games open in a menu or a battle, and the game
    /// is killed at any moment. Nothing that was saved is ever lost, unless the player chose another farm, had his own deleted, or hadn't won
    /// a level in it, and nothing gets into the farm of the other player. He is only asked where each of two farms holds something that the
    /// other never had, and never if he has one device.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task NothingIsLostOrMixedOrAskedWithoutNeed(int devices)
    {
        var questions = new ConcurrentBag<string>();

        // Each has a thread of its own, since games that end wait for those of the pool.
        foreach (var seeds in Enumerable.Range(0, Journeys).Chunk(8))
            await Task.WhenAll(seeds.Select(seed => Task.Factory.StartNew(() => Travel(seed, devices, questions), TaskCreationOptions.LongRunning)));

        var needless = questions.Where(question => question != "").ToArray();
        Assert.True(needless.Length == 0, $"{needless.Length} of {questions.Count} questions are needless:\n{needless.FirstOrDefault()}");
        Assert.Equal(devices == 1, questions.IsEmpty);
    }

    /// <summary>
    /// Two games stay open, in the menu or in a battle, and somebody goes from one to the other. There he always finds what he did last, also
    /// what was only decided minutes after his last press.
    /// </summary>
    [Fact]
    public async Task WhoGoesBetweenTwoOpenGamesIsNeverAskedAndLosesNothing() =>
        await Task.WhenAll(Enumerable.Range(0, 8).Select(seed => Task.Factory.StartNew(() => GoBackAndForth(seed), TaskCreationOptions.LongRunning)));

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
    public void AnAccountThatDoesNotAnswerIsAskedAgainUntilItDoes()
    {
        var device = SignInAndPlay("old");
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        device.Play("new");
        device.Quit();

        other.Start(isOnline: false);
        other.Do(() => other.Storage.SaveSoon()); // as each start does
        other.RunSeconds(20);
        other.Platform.Answer = SignInStatus.Success;
        other.RunSeconds(20);
        other.Do(() => Assert.Equal(Heir.There, other.Cloud.Rivalry.Settle()));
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
        Assert.Equal(("old sent later", null), (device.Deeds, device.Cloud.Rivalry.Rival));
    }

    [Fact]
    public void ADeletedFarmIsGoneOnAllDevicesAndStaysSo()
    {
        var device = SignInAndPlay("old");
        var other = StartAnotherDevice();
        Assert.Equal(LoginResult.FarmGoesOn, other.Run(other.Account.Login));
        other.Quit();

        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.RunSeconds(1);
        device.Quit();
        device.Start();
        Assert.Equal("old", device.Deeds);
        device.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal(("", ""), (device.Storage.UserId, device.Deeds));
        other.Start(minutesLater: 6);
        Assert.Equal(("", "", SaveTrouble.Deleted), (other.Storage.UserId, other.Deeds, other.Storage.Trouble));

        other.Play("new");
        Assert.Equal(LoginResult.LoggedIn, other.Run(other.Account.Login));
        other.RunSeconds(1);
        Assert.Equal(["new"], ReadCopy());
        other.Quit();
        other.Start();
        Assert.Equal(("new", SaveTrouble.None), (other.Deeds, other.Storage.Trouble)); // told once
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // deletes it
    public void WhoAsksForDeletionAndSignsOutKeepsOnlyTheFarmOnHisDevice(bool isAnotherQuicker)
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Do(() => device.Account.Logout());
        device.Play("without");
        device.Quit();

        device.Start(minutesLater: 1);
        Assert.Equal(["old"], ReadCopy());
        device.Quit();
        if (isAnotherQuicker)
        {
            var other = StartAnotherDevice(minutesLater: 1);
            other.Run(other.Account.Login);
            other.Quit();
            other.Start(minutesLater: 6);
            other.Quit();
        }

        device.Start(minutesLater: 6);
        Assert.Equal(("old without", 0), (device.Deeds, ReadCopy().Length));
        Assert.Single(Directory.GetFiles(Path.Combine(_home.Path, "0"), "*.dat", SearchOption.AllDirectories));
        Assert.Equal(LoginResult.LoggedIn, device.Run(device.Account.Login));
        device.RunSeconds(1);
        Assert.Equal(["old", "without"], ReadCopy());
    }

    [Fact]
    public void AnOlderStateOfADeletedFarmDoesNotComeBack()
    {
        var device = StartAnotherDevice();
        device.Play("old");
        device.Quit();
        var newComputer = Directory.CreateDirectory(Path.Combine(_home.Path, "0", "data")).FullName;
        File.Copy(Path.Combine(_home.Path, "1", "data", "data_storage.dat"), Path.Combine(newComputer, "data_storage.dat"));
        SignInAndPlay("new").Quit();

        device.Start();
        Assert.Equal(LoginResult.FarmGoesOn, device.Run(device.Account.Login));
        device.Quit();
        device.Start();
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        device.Start(minutesLater: 6);
        Assert.Equal("", device.Deeds);
    }

    [Fact]
    public void AFarmThatCannotBeDeletedNowIsDeletedLater()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        var obstacle = Directory.CreateDirectory(Path.Combine(_home.Path, "0", "data", "data_storage.dat"));
        device.Start(minutesLater: 6);
        Assert.Equal("old", device.Deeds);
        device.Do(() => Assert.Equal(Heir.Here, device.Cloud.Rivalry.Settle()));

        obstacle.Delete();
        device.Do(() => Assert.Equal(Heir.Nobody, device.Cloud.Rivalry.Settle()));
        device.Quit();
        device.Start(minutesLater: 6);
        Assert.Equal(("", "", SaveTrouble.Deleted), (device.Storage.UserId, device.Deeds, device.Storage.Trouble));
    }

    [Fact]
    public void ADeletionSparesAFarmThatTheAccountNeverHad()
    {
        var other = StartAnotherDevice();
        other.Play("unsent");
        other.Run(other.Account.Login);
        other.Kill();

        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        device.Start(minutesLater: 6);
        Assert.Equal("", device.Deeds);

        other.Start(minutesLater: 6);
        Assert.Equal("unsent", other.Deeds);
    }

    /// <summary>The player was told that it comes back when he logs out.</summary>
    [Fact]
    public void ADeletionSparesTheFarmThatWasNotChosenAtTheLogin()
    {
        var device = SignInAndPlay("common");
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        device.Do(() => device.Account.Logout());
        device.Play("mine");
        other.Start();
        other.Play("theirs");
        other.Quit();

        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        device.Do(device.Cloud.Rivalry.TakeRival);
        device.Quit();
        device.Start();
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        device.Start(minutesLater: 6);
        Assert.Equal("common mine", device.Deeds);
    }

    [Fact]
    public void ADeletionDoesNotFollowTheFarmIntoAnotherAccount()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Do(() => device.Account.Logout());
        device.Platform.Profile = Players[1];
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        device.Do(() => device.Cloud.Rivalry.KeepFarm());
        device.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal((Players[1], "old"), (device.Storage.UserId, device.Deeds));
    }

    /// <summary>What follows the deletion in the account isn't a later state of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // asks for it
    public void AFarmThatWasTakenAlongBeforeItsDeletionIsNeverReplacedInSilence(bool isAnother)
    {
        var device = SignInAndPlay("old");
        if (!isAnother)
            device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Do(() => device.Account.Logout());
        device.Quit();
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        other.Start();
        if (isAnother)
            other.Do(() => other.Cloud.Deletion.Set(other.Loop.Clock.UtcNow.AddMinutes(5)));
        other.Quit();
        other.Start(minutesLater: 6);
        other.Run(other.Account.Login);
        other.Play("new");
        other.Quit();

        device.Start(minutesLater: 7);
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        device.Do(device.Cloud.Rivalry.TakeRival);
        device.Quit();
        device.Start(minutesLater: 7);
        Assert.Equal("new", device.Deeds);
        device.Do(() => Assert.True(device.Account.Logout()));
        device.Quit();
        device.Start(minutesLater: 7);
        Assert.Equal("old", device.Deeds);
    }

    [Theory]
    [InlineData(false, 6, true)]
    [InlineData(true, 6, true)]
    [InlineData(false, 4, false)] // the menu still reminds him
    [InlineData(true, 4, false)]
    public void WhoChoosesAFarmKeepsItIfTheDayOfItsDeletionHasCome(bool isOnThisDevice, int minutesLater, bool isKept)
    {
        var device = SignInAndPlay("common");
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        other.Start(isOnline: false);
        other.Play("here");
        if (isOnThisDevice)
            other.Do(() => other.Cloud.Deletion.Set(other.Loop.Clock.UtcNow.AddMinutes(5)));
        other.Quit();
        device.Play("there");
        if (!isOnThisDevice)
            device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();

        other.Start(minutesLater: minutesLater);
        other.Do(() => Assert.Equal(Heir.Player, other.Cloud.Rivalry.Settle()));
        other.Do(isOnThisDevice ? () => Assert.True(other.Cloud.Rivalry.KeepFarm()) : other.Cloud.Rivalry.TakeRival);
        other.Quit();
        other.Start(minutesLater: minutesLater);
        Assert.Equal(isOnThisDevice ? "common here" : "common there", other.Deeds);
        other.Quit();
        other.Start(minutesLater: 6);
        Assert.Equal(isKept, other.Deeds != "");
    }

    [Fact]
    public void ADeletionReachesTheLastDeviceThoughTheAccountHasANewFarmThatNobodyHasPlayed()
    {
        var device = SignInAndPlay("old");
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        device.Start(minutesLater: 6);
        Assert.Equal(LoginResult.LoggedIn, device.Run(device.Account.Login));
        device.RunSeconds(1);
        device.Quit();

        other.Start(minutesLater: 6);
        Assert.Equal(("", SaveTrouble.Deleted), (other.Deeds, other.Storage.Trouble));
    }

    /// <summary>It had deleted the file, but not yet noted who plays next.</summary>
    [Fact]
    public void AGameThatWasKilledWhileItDeletedTheFarmSaysWhereItIs()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.Quit();
        var preferences = Path.Combine(_home.Path, "0", "data", "preferences.json");
        var before = File.ReadAllText(preferences);
        device.Start(minutesLater: 6);
        device.Quit();
        File.WriteAllText(preferences, before);
        foreach (var farm in Directory.GetFiles(Path.GetDirectoryName(preferences), "*.dat*"))
            File.Delete(farm);

        device.Start(minutesLater: 6);
        Assert.Equal(("", SaveTrouble.Deleted), (device.Storage.UserId, device.Storage.Trouble));
    }

    [Fact]
    public void WhoBeginsANewFarmInHisAccountKeepsItWhenAnotherDeviceDeletesTheOldOne()
    {
        var other = SignInAndPlay("old");
        other.Do(() => other.Cloud.Deletion.Set(other.Loop.Clock.UtcNow.AddMinutes(5)));
        other.Quit();
        var device = StartAnotherDevice(minutesLater: 6);
        device.Platform.Profile = Players[1];
        device.Run(device.Account.Login);
        device.Play("of another player");
        device.Do(() => device.Account.Logout());
        device.Platform.Profile = Players[0];
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        device.Do(device.Cloud.Rivalry.TakeRival);
        device.Quit();
        other.Start(minutesLater: 6);
        other.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal((Players[0], ""), (device.Storage.UserId, device.Deeds));
    }

    [Fact]
    public void WhoPlaysBesideTheNewerFarmOfHisAccountIsToldSo()
    {
        var device = SignInAndPlay("old");
        var older = StartAnotherDevice();
        older.Run(older.Account.Login);
        older.Quit();
        device.Do(() => device.Storage.Data.lastVersion = "99.0");
        device.Play("newer");
        device.Quit();

        older.Start();
        Assert.Equal(("old", SaveTrouble.NewerCopy), (older.Deeds, older.Storage.Trouble));

        older.Do(() => older.Cloud.Deletion.Set(older.Loop.Clock.UtcNow.AddMinutes(5)));
        older.Do(() => older.Account.Logout());
        older.Quit();
        older.Start();
        Assert.Equal(("", SaveTrouble.None), (older.Storage.UserId, older.Storage.Trouble)); // it's not his farm any more
    }

    [Fact]
    public void WhoGetsADamagedFarmBackFromHisAccountHearsOfNoNewOne()
    {
        var device = SignInAndPlay("old");
        device.Quit();
        foreach (var farm in Directory.GetFiles(Path.Combine(_home.Path, "0", "data"), $"{Players[0]}.dat*"))
            File.WriteAllText(farm, "{ half a farm");

        device.Start();
        Assert.Equal(("old", SaveTrouble.OlderCopy), (device.Deeds, device.Storage.Trouble));
    }

    [Fact]
    public void AFarmOfANewerVersionStaysInTheAccount()
    {
        var device = SignInAndPlay("new");
        device.Do(() => device.Storage.Data.lastVersion = "99.0");
        device.Play("newer");
        device.Quit();

        var older = StartAnotherDevice();
        Assert.Equal(LoginResult.NewerFarm, older.Run(older.Account.Login));
        older.Play("old");
        older.Quit();
        Assert.Equal(["new", "newer"], ReadCopy());
    }

    [Fact]
    public void AFarmOfANewerVersionThatWasNeverSentStaysOnTheDevice()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Storage.Data.lastVersion = "99.0");
        device.Play("newer");
        device.Kill();

        var file = Path.Combine(_home.Path, "0", "data", $"{Players[0]}.dat");
        var farm = File.ReadAllText(file);
        device.Start();
        Assert.Equal(LoginResult.NewerFarm, device.Run(device.Account.Login));
        Assert.Equal(farm, File.ReadAllText(file));
    }

    /// <summary>Old versions didn't say where a farm comes from.</summary>
    [Fact]
    public void AnOldFarmIsTheSameAsItsCopy()
    {
        var device = SignInAndPlay("old");
        device.Quit();
        var farm = JsonStorage.Parse(File.ReadAllText(CopyFile));
        farm.account = new() { CloudSaveUserId = Players[0] };
        foreach (var file in (string[])[CopyFile, Path.Combine(_home.Path, "0", "data", $"{Players[0]}.dat")])
            File.WriteAllText(file, JsonStorage.ToText(farm));

        device.Start(isInTime: false);
        device.Play("new");
        device.RunSeconds(1);
        Assert.Equal(["old", "new"], ReadCopy());
    }

    [Fact]
    public void ADeletionCanBeCalledOffOnAnotherDevice()
    {
        var device = SignInAndPlay("old");
        device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
        device.RunSeconds(1);
        device.Quit();

        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();
        other.Start(minutesLater: 1);
        other.Do(() => other.Cloud.Deletion.Set(default));
        other.Quit();

        device.Start(minutesLater: 6);
        Assert.Equal("old", device.Deeds);
        Assert.False(device.Storage.Data.account.IsDeletionPending);
    }

    /// <summary>As the choice between two farms tells him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // and takes the other farm along into another account
    public void AFarmThatWasNotChosenAtTheLoginComesBackAfterIt(bool isMoving)
    {
        SignInAndPlay("away").Quit();
        var device = StartAnotherDevice();
        device.Play("here");
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        Assert.True(device.Cloud.Rivalry.IsSigningIn);
        device.Do(device.Cloud.Rivalry.TakeRival);
        device.Quit();

        device.Start(isOnline: !isMoving);
        Assert.Equal("away", device.Deeds);
        if (isMoving)
        {
            (device.Platform.Answer, device.Platform.Profile) = (SignInStatus.Success, Players[1]);
            Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
            device.Do(() => Assert.True(device.Cloud.Rivalry.KeepFarm()));
        }

        device.Do(() => device.Account.Logout());
        device.Quit();

        device.Start();
        Assert.Equal("here", device.Deeds);
    }

    [Fact]
    public void AChoiceThatCannotBeSavedIsNone()
    {
        SignInAndPlay("away").Quit();
        var device = StartAnotherDevice();
        device.Play("here");
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));

        var obstacle = Directory.CreateDirectory(Path.Combine(_home.Path, "1", "data", $"{Players[0]}.dat.tmp"));
        device.Do(() =>
        {
            device.Storage.Data.previousVersion += "</since>";
            device.Storage.SaveSoon();
            Assert.False(device.Cloud.Rivalry.KeepFarm());
        });
        obstacle.Delete();
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));

        device.RunSeconds(2);
        device.Kill();
        device.Start();
        Assert.Equal("here since", device.Deeds);
    }

    /// <summary>Nobody gets to the settings of a new farm without having begun its first lesson.</summary>
    [Fact]
    public void WhoHasNotWonALevelYetGetsTheFarmOfHisAccountWithoutAQuestion()
    {
        SignInAndPlay("grown").Quit();
        var device = StartAnotherDevice();
        device.Play("planted", isInLesson: true);
        Assert.Equal(LoginResult.FarmChanged, device.Run(device.Account.Login));
        device.Quit();
        Assert.Equal(["grown"], ReadCopy());

        device.Start();
        Assert.Equal("grown", device.Deeds);
        device.Do(() => device.Account.Logout());
        device.Quit();

        device.Start();
        Assert.Equal("planted", device.Deeds);
    }

    [Fact]
    public void SigningOutAndInAgainIsNotPlaying()
    {
        var device = SignInAndPlay("first");
        var other = StartAnotherDevice();
        other.Run(other.Account.Login);
        other.Quit();

        device.Do(() => device.Account.Logout());
        device.Run(device.Account.Login);
        device.Quit();
        other.Start(isOnline: false);
        other.Play("second");
        other.Quit();
        other.Start();
        Assert.Equal(("first second", null), (other.Deeds, other.Cloud.Rivalry.Rival));
    }

    [Fact]
    public void WhoSignsOutKeepsHisFarmAndCanSignInAgain()
    {
        var device = SignInAndPlay("before");
        Assert.False(device.Run(() => Task.FromResult(device.Account.Logout())));
        device.Play("without");
        device.Quit();

        device.Start();
        Assert.Equal(("", "before without"), (device.Storage.UserId, device.Deeds));
        Assert.Equal(["before"], ReadCopy());

        Assert.Equal(LoginResult.LoggedIn, device.Run(device.Account.Login));
        device.RunSeconds(1);
        Assert.Equal(["before", "without"], ReadCopy());
    }

    [Fact]
    public void AnAccountWithoutAFarmTakesTheOneOfAnotherOnlyIfThePlayerWantsThat()
    {
        var device = SignInAndPlay("first");
        device.Do(() => device.Account.Logout());
        device.Platform.Profile = Players[1];
        Assert.Equal(LoginResult.FarmsDiffer, device.Run(device.Account.Login));
        Assert.True(device.Cloud.Rivalry.Rival.account.IsUnplayed);

        device.Do(device.Cloud.Rivalry.TakeRival);
        device.Quit();
        device.Start();
        Assert.Equal((Players[1], ""), (device.Storage.UserId, device.Deeds));
        device.Do(() => device.Account.Logout());
        device.Quit();
        device.Start();
        Assert.Equal("first", device.Deeds);
    }

    [Fact]
    public void ACopyThatNobodyCanReadStaysUntilThePlayerLetsItGo()
    {
        var device = SignInAndPlay("sent");
        File.WriteAllText(CopyFile, "{ half a farm");
        device.Play("later");
        device.RunSeconds(1);
        Assert.Equal("{ half a farm", File.ReadAllText(CopyFile));
        Assert.True(device.Cloud.HasUnreadableCopy);

        var other = StartAnotherDevice();
        Assert.Equal(LoginResult.UnreadableFarm, other.Run(other.Account.Login));

        device.Do(device.Cloud.ReplaceUnreadableCopy);
        device.RunSeconds(1);
        Assert.Equal(["sent", "later"], ReadCopy());
    }

    /// <summary>A part of the saved game that changes here needs <see cref="ChangesWithTimeAttribute"/>.</summary>
    [Fact]
    public void AMenuThatStandsOpenForWeeksIsNotPlayed()
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        foreach (var feature in game.Data.featureUnlock.saves.Take(3))
            feature.isPopupPending = true; // he is told of one after the other
        game.Data.accountLevel.experienceToAdd = 5; // and then of this
        game.OpenMenu();
        game.Loop.Input.Press(Key.A);
        game.RunSeconds(3);
        game.Loop.Clock.Offset += TimeSpan.FromHours(1);
        game.RunSeconds(3);
        var (save, before) = (game.Data.account.SaveId, JsonStorage.ToText(game.Data.LastingPart()));
        for (var day = 0; day < 40; day++)
        {
            game.Loop.Clock.Offset += TimeSpan.FromDays(1);
            game.RunSeconds(1.5f);
        }

        Assert.Equal(before, JsonStorage.ToText(game.Data.LastingPart()));
        Assert.Equal(save, game.Data.account.SaveId);
    }

    /// <summary>Its daily dice wait for him.</summary>
    [Fact]
    public void ADiceBoardThatStandsOpenOverNightIsNotPlayed()
    {
        using var game = new TestGame(data =>
        {
            data.luckyRoll.isActivated = true;
            data.luckyRoll.diceStorage = new() { isInitialized = true, lastGift = GameLoop.Current.Clock.Today };
        });
        game.Open(LuckyRollScene.Entry.Template());
        game.Loop.Input.Press(Key.A);
        game.RunSeconds(15);
        var save = game.Data.account.SaveId;
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.RunSeconds(3);
        game.Do(() => game.Storage.SaveNow());
        Assert.Equal((save, null), (game.Data.account.SaveId, game.Ask(() => PopupManager.Instance.Front)));

        game.Loop.Input.Press(Key.A);
        game.RunSeconds(3);
        Assert.NotNull(game.Ask(() => PopupManager.Instance.Front));
        Assert.NotEqual(save, game.Data.account.SaveId);
    }

    /// <summary>Its daily wins begin anew.</summary>
    [Fact]
    public void AMapOfLuckyDefenseThatStandsOpenOverNightIsNotPlayed()
    {
        using var game = new TestGame();
        game.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
        game.Data.luckyDefense.dailyWinReward = new() { currentIndex = 3, claimedIndex = 3, startedAt = game.Loop.Clock.UtcNow };
        game.Loop.Input.Press(Key.A);
        game.RunSeconds(15);
        game.Do(() => game.Storage.SaveNow());
        var save = game.Data.account.SaveId;
        game.Loop.Clock.Offset += TimeSpan.FromDays(2);
        game.RunSeconds(3);
        game.Do(() => game.Storage.SaveNow());
        Assert.Equal((save, -1), (game.Data.account.SaveId, game.Data.luckyDefense.dailyWinReward.claimedIndex));
    }

    /// <summary>Its numbers still change while it is paused, and who watches its end wins something.</summary>
    [Fact]
    public void ABattleThatIsLeftIsOnlyPlayedIfItBringsSomething()
    {
        using var game = new TestGame();
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.PrepareWave();
        game.Do(game.Service<GameSpeedManager>().TakeFree);
        game.Open<SettingsPopup>();
        game.RunSeconds(15);
        var save = game.Data.account.SaveId;
        game.RunSeconds(60);
        game.Do(() => game.Storage.SaveNow());
        Assert.Equal(save, game.Data.account.SaveId);

        game.Do(() => game.Data.rewards.pending.Add(new() { reward = "Gem=5" }));
        game.Do(() => game.Storage.SaveNow());
        Assert.NotEqual(save, game.Data.account.SaveId);
    }

    [Fact]
    public void TheMenuAsksWhichFarmGoesOn()
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        var other = new Data();
        (other.account.SaveId, other.account.SavedAt) = ("other", game.Loop.Clock.UtcNow);
        game.Do(() => game.Storage.CloudSaveManager.Rivalry.Compare(Players[0], other));
        game.OpenMenu();

        game.Click(LocalizationKey.play_this_farm); // that of this computer stands first
        game.RunSeconds(1);
        Assert.Equal("", game.Storage.UserId); // the account would lose its farm
        game.Click(LocalizationKey.continue_anyways);
        Assert.Equal(Players[0], game.Storage.UserId);
        Assert.True(game.Data.account.GrewOutOf(other.account));
    }

    [Fact]
    public void WhoChoosesAFarmThatIsToBeDeletedIsRemindedOfThatAtOnce()
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        var other = new Data { chapters = { isLevelWon = true }, account = { SaveId = "other" } };
        game.Do(() =>
        {
            game.Storage.TryLink(Players[0]);
            game.Storage.CloudSaveManager.Deletion.Set(game.Loop.Clock.UtcNow.AddMinutes(5));
            game.Storage.CloudSaveManager.Rivalry.Compare(Players[0], other);
        });
        game.OpenMenu();

        game.Click(LocalizationKey.play_this_farm);
        game.RunSeconds(1);
        game.Click(LocalizationKey.continue_anyways);
        game.RunSeconds(2);
        Assert.True(game.Data.account.IsDeletionPending);
        game.Click(LocalizationKey.keep_account);
        Assert.False(game.Data.account.IsDeletionPending);
    }

    private Device StartAnotherDevice(int minutesLater = 0)
    {
        var device = new Device(Path.Combine(_home.Path, "1"), Path.Combine(_home.Path, "cloud"));
        device.Start(minutesLater: minutesLater);
        return device;
    }

    private Device SignInAndPlay(string deed)
    {
        var device = new Device(Path.Combine(_home.Path, "0"), Path.Combine(_home.Path, "cloud"));
        device.Start();
        Assert.Equal(LoginResult.LoggedIn, device.Run(device.Account.Login));
        device.Play(deed);
        device.RunSeconds(1);
        return device;
    }

    private string CopyFile => Path.Combine(_home.Path, "cloud", Players[0], "game_save_data");

    private string[] ReadCopy() => [.. ReadDeeds(ReadText(CopyFile)).Select(deed => deed.Split('/')[1])];

    // On Windows there is nothing to read for a moment, while a new copy takes the place of the old one.
    private static string ReadText(string file)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return File.ReadAllText(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException && attempt < 100)
            {
                Thread.Sleep(1);
            }
        }
    }

    private void GoBackAndForth(int seed)
    {
        var (random, log) = (new Random(seed), new List<string>());
        var home = Path.Combine(_home.Path, $"{seed}");
        var devices = Enumerable.Range(0, 2).Select(number => new Device(Path.Combine(home, $"{number}"), Path.Combine(home, "cloud"))).ToArray();
        foreach (var device in devices)
        {
            device.Start();
            if (device.Run(device.Account.Login) != LoginResult.LoggedIn)
                device.StartAgain();
            else
                device.Play("0");
            device.RunSeconds(1);
        }

        var passed = TimeSpan.Zero;
        for (var step = 1; step <= StepsOfJourney / 2; step++)
        {
            passed += TimeSpan.FromSeconds(15); // from one computer to the other
            foreach (var open in devices)
            {
                open.Loop.Clock.Offset = open == devices[0] ? passed : -40 * passed; // somebody sets it back, by more than the test takes
                open.LetTimePass();
            }

            var number = random.Next(2);
            var device = devices[number];
            Assert.True(device.ComeBack(), $"{seed} asks at {number}:\n{string.Join("\n", log)}");
            Assert.Equal(string.Join(" ", Enumerable.Range(0, step)), device.Deeds);

            var (isInBattle, isOnlyWatched) = (random.Next(3) == 0, random.Next(3) == 0);
            log.Add($"{number} plays {step}, in battle: {isInBattle}, without a press: {isOnlyWatched}");
            device.Do(() => device.Cloud.OnGameState(isInBattle ? GameState.Playing : GameState.StandBy));
            device.Loop.Input.Press();
            if (isOnlyWatched)
                device.Loop.Clock.Offset += TimeSpan.FromMinutes(2);
            device.Win($"{step}");
            device.RunSeconds(1);
        }
    }

    private void Travel(int seed, int deviceCount, ConcurrentBag<string> questions)
    {
        var random = new Random(seed);
        var home = Path.Combine(_home.Path, $"{seed}");
        var devices = Enumerable.Range(0, deviceCount).Select(number => new Device(Path.Combine(home, $"{number}"), Path.Combine(home, "cloud"))).ToArray();
        var (known, dropped, doomed, log) = (new HashSet<string>(), new HashSet<string>(), new HashSet<string>(), new List<string>());
        for (var step = 0; step < StepsOfJourney; step++)
        {
            var number = random.Next(deviceCount);
            var device = devices[number];
            foreach (var open in devices.Where(open => open.IsRunning))
                open.Loop.Clock.Offset = TimeSpan.FromMinutes(step);
            if (seed % 2 == 1 && device.IsRunning && device.Storage.UserId != "" && random.Next(8) == 0)
            {
                device.Do(() => device.Cloud.Deletion.Set(device.Loop.Clock.UtcNow.AddMinutes(5)));
                log.Add($"{number} asks for deletion");
            }

            log.Add($"{number} {TakeStep(device, random, $"{number}.{step}", step, dropped, Ask)}");
            device.Cloud.StartupLoad.Wait(); // it may delete a farm later than it was waited for

            var farms = Directory.GetFiles(home, "*", SearchOption.AllDirectories)
                .Where(file => Path.GetFileName(file) == "game_save_data" || Path.GetExtension(file) == ".dat")
                .Select(file => (File: file, Farm: JsonStorage.Parse(ReadText(file))))
                .Select(saved => (saved.File, saved.Farm, Deeds: ReadDeeds(saved.Farm.previousVersion)))
                .ToArray();
            var leaving = farms.Select(saved => saved.Farm.account).Where(account => account.IsDeletionPending).Select(account => account.CloudSaveUserId);
            foreach (var (_, _, deeds) in farms.Where(saved => !saved.File.EndsWith("data_storage.dat") // that goes only if the deleted one has all of it
                && (leaving.Contains(saved.Farm.account.CloudSaveUserId) || saved.Deeds.Any(doomed.Contains))))
                doomed.UnionWith(deeds);
            var lost = known.Except(farms.SelectMany(saved => saved.Deeds)).Except(dropped).Except(doomed);
            Assert.True(!lost.Any(), $"{seed} lost {string.Join(" ", lost)}:\n{string.Join("\n", log)}");
            known = [.. farms.Where(saved => saved.Farm.HasWonLevel).SelectMany(saved => saved.Deeds)];

            foreach (var (file, _, deeds) in farms)
            {
                var mixed = deeds.Where(deed => Players.Any(player => deed.StartsWith(player) && Players.Any(other => other != player && file.Contains(other))));
                Assert.True(!mixed.Any(), $"{file} has {string.Join(" ", mixed)} of another player:\n{string.Join("\n", log)}");
            }
        }

        void Ask(Data here, Data there)
        {
            var (deedsHere, deedsThere) = (ReadDeeds(here.previousVersion), ReadDeeds(there.previousVersion));
            var isWishNew = (here.account.DeletionWish, here.account.IsDeletionPending) != (there.account.DeletionWish, there.account.IsDeletionPending);
            var isNeeded = here.HasWonLevel && there.HasWonLevel
                && (isWishNew || (deedsHere.Except(deedsThere).Except(dropped).Any() && deedsThere.Except(deedsHere).Except(dropped).Any()));
            questions.Add(isNeeded ? "" : $"{seed}: {string.Join(" ", deedsHere)} or {string.Join(" ", deedsThere)}:\n{string.Join("\n", log)}");
        }
    }

    private static string TakeStep(Device device, Random random, string deed, int minutesLater, HashSet<string> dropped, Action<Data, Data> ask)
    {
        if (!device.IsRunning)
        {
            device.Start(isInTime: random.Next(4) > 0, isOnline: random.Next(4) > 0, minutesLater);
            return $"starts as '{device.Storage.UserId}', rival: {device.Cloud.Rivalry.Rival != null}";
        }

        if (device.Cloud.Rivalry.Rival is { } rival && random.Next(3) > 0)
        {
            var heir = Heir.Here;
            device.Do(() => heir = device.Cloud.Rivalry.Settle());
            if (heir == Heir.Here)
                return "goes on with its own farm";
            if (heir != Heir.Player)
            {
                device.Quit();
                return heir == Heir.There ? "goes on with the farm of the account" : "begins anew, as the farm was deleted";
            }

            if (rival.account.IsUnplayed) // and the present farm belongs to the other player
            {
                device.Do(device.Cloud.Rivalry.TakeRival);
                device.Quit();
                return "begins a new farm";
            }

            ask(device.Storage.Data, rival);
            var (here, there) = (ReadDeeds(device.Storage.Data.previousVersion), ReadDeeds(rival.previousVersion));
            if (random.Next(2) == 0)
            {
                dropped.UnionWith(there.Except(here));
                device.Do(() => device.Cloud.Rivalry.KeepFarm());
                return "keeps the farm";
            }

            if (device.Storage.UserId == rival.account.CloudSaveUserId)
                dropped.UnionWith(here.Except(there));
            device.Do(device.Cloud.Rivalry.TakeRival);
            device.Quit();
            return "takes the rival";
        }

        if (!device.Cloud.IsLoggedIn && random.Next(3) == 0)
        {
            device.Platform.Profile = Players[random.Next(4) / 3];
            var result = device.Run(device.Account.Login);
            if (result is LoginResult.FarmChanged or LoginResult.FarmGoesOn)
                device.Quit();
            return $"signs in as {device.Platform.Profile}: {result}";
        }

        switch (random.Next(16))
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
                var isAnother = false;
                device.Do(() => isAnother = device.Account.Logout());
                if (isAnother)
                    device.Quit();
                return $"signs out, to another farm: {isAnother}";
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
            case 7:
                device.Do(() => device.Storage.SaveNow());
                device.RunSeconds(1);
                return "is only looked at";
            case 8 or 9:
                device.LetTimePass();
                return "stands open";
            case 10 when device.Loop.Input.IsInUse:
                device.Win(deed);
                device.RunSeconds(1);
                return $"wins {deed} while nobody presses anything";
            case 11:
                var isInBattle = random.Next(2) == 0;
                device.Do(() => device.Cloud.OnGameState(isInBattle ? GameState.Playing : GameState.StandBy));
                return isInBattle ? "enters a battle" : "is in the menu";
            default:
                var isInLesson = !device.Storage.Data.HasWonLevel && random.Next(3) > 0;
                device.Play(deed, isInLesson);
                device.RunSeconds(1);
                return $"plays {deed}{(isInLesson ? " in the first lesson" : "")}";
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
        public AccountLogin Account { get; private set; }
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
                Account = new AccountLogin(Storage);
                Cloud.LongestFarewell = TimeSpan.FromMinutes(3); // for a busy computer
                Storage.Load();
                Cloud.LoadFromCloudAsync();
                if (isInTime)
                    Cloud.StartupLoad.Wait();
                Cloud.SetStartupLoadCompleted();
            });
        }

        public void Play(string deed, bool isInLesson = false)
        {
            Loop.Input.Press();
            Win(deed, isInLesson);
        }

        /// <summary>What the player does last may go on for minutes until it is decided.</summary>
        public void Win(string deed, bool isInLesson = false) => Do(() =>
        {
            Storage.Data.chapters.isLevelWon |= !isInLesson;
            Storage.Data.previousVersion += $"<{Storage.Data.account.CloudSaveUserId}/{deed}>";
            Storage.SaveNow();
        });

        public void LetTimePass()
        {
            Do(() =>
            {
                Storage.Data.energyStorage.mainEnergy.currentEnergy++;
                Storage.SaveSoon();
            });
            RunSeconds(2);
        }

        public void RunSeconds(double seconds)
        {
            for (var passed = 0.0; passed < seconds || !Cloud.Sending.IsCompleted; passed += 0.1)
            {
                Loop.Step(0.1);
                Thread.Sleep(1);
            }

            Storage.Writing.Wait();
        }

        /// <summary>Touches a game that was left open, which then goes on with the newest farm.</summary>
        /// <returns>False if the player has to choose one.</returns>
        public bool ComeBack()
        {
            var heir = Heir.Here;
            Loop.Input.Press();
            Loop.Step(0.01);
            if (Loop.Input.IsBack)
                Do(Cloud.Look);
            RunSeconds(0.1);
            Do(() => heir = Cloud.Rivalry.Settle());
            if (heir == Heir.There)
                StartAgain();
            return heir != Heir.Player;
        }

        public void StartAgain()
        {
            var minutes = (int)Loop.Clock.Offset.TotalMinutes;
            Quit();
            Start(minutesLater: minutes);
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
