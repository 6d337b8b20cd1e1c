using PelicoGames.Social.Core;

namespace Pelico.Tests;

public sealed class OptionsTests
{
    /// <summary>The secret must not travel in the open, and two games must not share a file.</summary>
    [Theory]
    [InlineData("https://players.example", "game", "live", true)]
    [InlineData("http://localhost:5000", "game", "live", true)]
    [InlineData("", "game", "live", true)]
    [InlineData("http://players.example", "game", "live", false)]
    [InlineData("players.example", "game", "live", false)]
    [InlineData("", "my.game", "live", false)]
    [InlineData("", "my:game", "live", false)]
    [InlineData("", "game", "li:ve", false)]
    public void OnlySafeOptionsAreUsed(string address, string clientId, string realm, bool isSafe)
    {
        var options = new SocialCoreOptions(address, clientId, Device.Secret, realm) { TokenSalt = "0123456789abcdef" };
        Assert.Equal(isSafe, options.FindFault() == null);
    }
}
