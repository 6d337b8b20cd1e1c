using Pelico.Sdk.Accounts;
using Sproutmere.Engine;

namespace Pelico.Tests;

public sealed class PlatformAccountTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("sproutmere").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public async Task OnlyWhoHasSignedInBeforeIsSignedInSilently()
    {
        var account = Open();
        Assert.Equal(SignInStatus.Canceled, await account.SignInSilently());

        account.Profile = PlatformAccount.Profiles[1];
        Assert.Equal(SignInStatus.Success, await account.SignIn());

        account = Open();
        Assert.False(account.IsSignedIn);
        Assert.Equal(SignInStatus.Success, await account.SignInSilently());
        Assert.Equal(PlatformAccount.Profiles[1], account.UserId);

        account.SignOut();
        Assert.Equal(SignInStatus.Canceled, await Open().SignInSilently());
    }

    [Fact]
    public async Task AServerLearnsOnceWhoThePlayerIs()
    {
        var account = Open();
        Assert.Equal("", await account.RequestServerCode());

        await account.SignIn();
        var code = await account.RequestServerCode();

        Assert.Equal(account.UserId, account.Redeem(code));
        Assert.Null(account.Redeem(code));
        Assert.Null(account.Redeem("guessed"));
    }

    private PlatformAccount Open()
    {
        using var loop = new GameLoop { Folders = new(_home) };
        using (loop.Enter())
            return PlatformAccount.Current;
    }
}
