using Pelico.Sdk.Accounts;
using PelicoGames.Social.Core;

namespace Pelico.Tests;

public sealed class DamageTests
{
    /// <summary>Whatever became of the files, the next start finds the same player.</summary>
    [Theory]
    [InlineData("data/AccessTokens")]
    [InlineData("data/PlayerAccount")]
    [InlineData("cloud")]
    public async Task DamagedFilesCostNoAccount(string folder)
    {
        byte[][] damages = [[], [7], [.. new byte[64]], [.. "{}"u8], [.. """{"credentials":null,"All":[null]}"""u8], [.. "null"u8]];
        using var device = new Device();
        device.Start();
        await device.Ready;
        var player = device.PlayerId;
        var home = Path.GetDirectoryName(device.Home.Data);
        foreach (var damage in damages)
        {
            foreach (var file in Directory.GetFiles(Path.Combine(home, folder)).Where(file => Path.GetExtension(file) is ".json" or ".access_token"))
                File.WriteAllBytes(file, damage);

            device.Start();

            await device.Ready;
            Assert.Equal(player, device.PlayerId);
            await device.Core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin);
            Assert.Equal(SetNicknameResult.Success, await device.Core.Login.SetNewUniqueNickname("Anna"));
            Assert.False(device.Running.IsFaulted);
        }
    }
}
