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
}
