using PelicoGames.Social.Core;

namespace Pelico.Tests;

public sealed class FakeTests
{
    /// <summary>The client takes another player service for the backend's.</summary>
    [Fact]
    public async Task AFakeBackendSignsPlayersIn()
    {
        using var device = new Device();
        var fake = new FakePlayerService(device.Time);
        device.Start(playerService: fake);
        fake.LoginService = device.Core.Login;
        IPlayerService service = fake;
        await device.Ready;

        await device.Platform.SignIn();
        await device.Core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin);

        Assert.Equal(2, (await service.GetPlayerAccountAsync()).PlayerAccount.LinkedCredentialsCount);
        Assert.True((await service.SetPlayerInfoAsync("Anna")).Success);
        Assert.True((await service.SetPlayerInfoAsync("Anna")).ErrorRegistry.HasErrorOfType(SetPlayerInfoResponse.NicknameAlreadyUsedError));
        var token = device.Core.Login.AccessToken;
        Assert.True((await service.UnlinkDeviceIdAsync(token)).Success);
        Assert.True((await service.UnlinkGooglePlayGamesAsync(token)).ErrorRegistry.HasErrorOfType(UnlinkResponse.LastLinkedCredentialError));
    }

    /// <summary>Each is renewed when half of it is over, and not all the time.</summary>
    [Fact]
    public async Task ShortSessionsFollowOneAnotherWithoutAGap()
    {
        using var device = new Device();
        device.Start(playerService: new FakePlayerService(device.Time) { SecondsToExpireToken = 60 });
        await device.Until(() => device.Logins.Contains(LoginReason.TokenRefreshed));
        for (var renewals = 1; renewals < 4; renewals++)
        {
            await Task.Delay(100, TestContext.Current.CancellationToken); // ten beats of the heart
            Assert.Equal(renewals, device.Logins.Count(reason => reason == LoginReason.TokenRefreshed));
            Assert.NotNull(device.PlayerId);
            device.Time.Jump(TimeSpan.FromSeconds(31));
            await device.Until(() => device.Logins.Count(reason => reason == LoginReason.TokenRefreshed) > renewals);
        }
    }
}
