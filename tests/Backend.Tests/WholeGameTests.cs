using System.Diagnostics;
using Pelico.Sdk.Accounts;
using PelicoGames.PelicoNest;
using PelicoGames.Social.Core;
using Sproutmere;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Pelico.Tests;

public sealed class WholeGameTests : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    private readonly TemporaryFolder _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void ThePublisherKnowsThePlayerByTheNameOfHisProfile()
    {
        using var game = GameStart.Begin(new(_home.Path), more: bindings => bindings.Single<PublisherAccount>());
        Run(game, () => game.Persistent != null);
        var services = game.Persistent.Services;
        var account = services.Get<IPublisherAccount>();
        var identifiers = services.Get<Identifiers>();
        var anonymous = identifiers.PelicoGamesId;

        using (game.Enter())
            services.Get<PvPManager>().SetPlayerName("Anna");

        Run(game, () => account.State is { IsLogged: true, PlayerId: var id } && id == identifiers.PelicoGamesId);
        Run(game, () => account.State.Nickname == "Anna");
        Assert.Contains(account.Providers, provider => provider is { Name: AuthProviderIdentifiers.DeviceID, IsLinked: true });

        using (game.Enter())
        {
            services.Get<PvPManager>().SetPlayerName("Berta");
            services.Get<ProfileNickname>().Tell();
        }

        Run(game, () => account.State.Nickname == "Berta");

        using (game.Enter())
            account.SimulateConnection(ConnectionStatus.Offline);
        Run(game, () => account.State.Connection == ConnectionStatus.Offline);

        using (game.Enter())
            account.LogOut();
        Run(game, () => account.State.PlayerId == null && identifiers.PelicoGamesId == anonymous);
    }

    [Fact]
    public void ADeveloperTriesOutOtherPlayersAndIsHimselfAgain()
    {
        using var game = GameStart.Begin(new(_home.Path), more: bindings => bindings.Single<PublisherAccount>());
        Run(game, () => game.Persistent != null);
        var account = game.Persistent.Services.Get<IPublisherAccount>();
        Run(game, () => account.State.IsLogged);
        var player = account.State.PlayerId;

        Choose(PlayerBackend.Fake);
        Assert.NotEqual(player, account.State.PlayerId);
        Assert.Equal(SetNicknameResult.Success, Name("Fanny"));

        var fake = account.State.PlayerId;
        using (game.Enter())
            account.LogOut();
        Run(game, () => account.State.PlayerId == null);
        using (game.Enter())
            account.LogIn();
        Run(game, () => account.State.IsLogged);
        Assert.Equal((fake, "Fanny"), (account.State.PlayerId, account.State.Nickname));

        Choose(PlayerBackend.FakeWithoutSession);
        Assert.Equal(SetNicknameResult.NetworkError, Name("Fanny"));

        Choose(PlayerBackend.Real);
        Assert.Equal(player, account.State.PlayerId);

        void Choose(PlayerBackend backend)
        {
            using var _ = game.Enter();
            var choosing = account.ChooseBackend(backend);
            Run(game, () => choosing.IsCompleted && account.State.IsLogged);
        }

        SetNicknameResult Name(string nickname)
        {
            using var _ = game.Enter();
            var naming = account.SetNickname(nickname);
            Run(game, () => naming.IsCompleted);
            return naming.Result;
        }
    }

    private static void Run(GameLoop game, Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            Assert.True(watch.Elapsed < Patience);
            game.Step(0.05);
        }
    }
}
