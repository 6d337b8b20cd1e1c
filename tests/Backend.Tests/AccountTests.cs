using Pelico.Sdk.Accounts;
using PelicoGames.Social.Core;
using Sproutmere.Engine;

namespace Pelico.Tests;

public sealed class AccountTests
{
    [Fact]
    public async Task APlayerKeepsHisAccountThroughEverythingThatHappensToIt()
    {
        using var device = new Device();
        Log.KeepIn(device.Home.Data);
        await using var server = await TestServer.Start(device);
        var address = server.Address;

        // The first start
        device.Start(address);
        await device.Ready;
        var player = device.PlayerId;
        Assert.StartsWith("Farmer", device.Nickname);
        Assert.Equal([LoginReason.NewLogin], device.Logins);
        Assert.Equal(SetNicknameResult.EmptyOrNullNickname, await device.Core.Login.SetNewUniqueNickname(" "));
        Assert.Equal(SetNicknameResult.Success, await device.Core.Login.SetNewUniqueNickname("Anna"));

        // The second, and an hour later
        device.Start(address);
        await device.Ready;
        Assert.Equal((player, "Anna", LoginReason.Recovered), (device.PlayerId, device.Nickname, device.Logins.First()));
        device.Time.Jump(TimeSpan.FromMinutes(56));
        await device.Until(() => device.Logins.Contains(LoginReason.TokenRefreshed));

        // The backend is gone for an hour
        server.IsUnplugged = true;
        await device.Until(() => device.Core.Connectivity.LastConnectionStatusDetected == ConnectionStatus.Offline);
        device.Time.Jump(TimeSpan.FromHours(1));
        Assert.Null(device.PlayerId);
        Assert.Equal("Anna", device.Core.Login.Player.Account.Nickname);
        device.Logins.Clear();
        server.IsUnplugged = false;
        await device.Until(() => !device.Logins.IsEmpty);
        Assert.Equal(player, device.PlayerId);

        // Signed out, he stays so until he asks for it
        await device.Core.Login.LogoutAsync();
        device.Start(address);
        await device.Ready;
        Assert.Null(device.PlayerId);
        await device.Core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin);
        Assert.Equal(player, device.PlayerId);

        // With his platform's account he finds himself on another device
        await device.Platform.SignIn();
        await device.Core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin);
        using var other = new Device(device);
        await other.Platform.SignIn();
        other.Start(address);
        await other.Ready;
        Assert.Equal((player, "Anna"), (other.PlayerId, other.Nickname));

        // What he unlinks stays unlinked, also after the server has sent his account anew
        var platform = device.Core.Login.Providers[0];
        await device.Core.Login.UnlinkProviderAsync(platform);
        device.Logins.Clear();
        device.Time.Jump(TimeSpan.FromHours(1));
        await device.Until(() => device.Logins.Contains(LoginReason.TokenRefreshed));
        await device.Core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin);
        Assert.False(IsLinked());
        await device.Core.Login.LoginWithProviderAsync(platform, LoginReason.NewLogin);
        Assert.True(IsLinked());

        Assert.Contains(device.Reports, news => news.EventName == "login_success");
        Log.KeepIn(null);
        AssertNothingSecretIn(Path.Combine(device.Home.Data, "sproutmere.log"), device);

        bool IsLinked() => device.Core.Login.Player.Account.TryGetAccountCredentials(platform.ProviderName, out var known) && known.IsLinked;
    }

    [Fact]
    public async Task WhatIsTriedOutInAnotherRealmLeavesThePlayerAlone()
    {
        using var device = new Device();
        device.Start();
        await device.Ready;
        var (player, name) = (device.PlayerId, device.Nickname);

        device.Start(realm: "dev");
        await device.Ready;
        Assert.NotEqual(player, device.PlayerId);
        Assert.Equal(SetNicknameResult.Success, await device.Core.Login.SetNewUniqueNickname("Tester"));

        device.Start();
        await device.Ready;
        Assert.Equal((player, name), (device.PlayerId, device.Nickname));
    }

    [Fact]
    public async Task WhoeverChangesHisPlatformAccountIsAskedBeforeHeBecomesAnotherPlayer()
    {
        using var device = new Device();
        await device.Platform.SignIn();
        device.Start();
        await device.Ready;
        Assert.Equal(2, device.Core.Login.Player.Account.LinkedCredentialsCount);
        var player = device.PlayerId;
        AccountChange change = null;
        device.Core.AccountChange.AccountChangeDetected += news => change = news;
        await device.Core.AccountChange.DetectProvidersAccountChangeAsync();
        Assert.Null(change);

        device.Platform.Profile = PlatformAccount.Profiles[1];
        await device.Core.AccountChange.DetectProvidersAccountChangeAsync();
        Assert.Equal(new(AuthProviderIdentifiers.GooglePlayGames, player), change);
        Assert.Equal(player, device.PlayerId);

        await device.Core.AccountChange.PerformAccountChangeAsync(change);
        Assert.NotNull(device.PlayerId);
        Assert.NotEqual(player, device.PlayerId);
    }

    private static void AssertNothingSecretIn(string log, Device device)
    {
        var text = File.ReadAllText(log);
        Assert.Contains("Login/Linking completed", text);
        var token = device.Core.Login.AccessToken;
        foreach (var secret in (string[])[Device.Secret, token.AccessToken, token.RefreshToken, device.Preferences.GetText("DeviceId")])
            Assert.DoesNotContain(secret, text);
    }
}
