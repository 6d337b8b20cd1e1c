using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>The way to the panels of the player's account at the publisher.</summary>
public sealed class AccountCheats(GameLoop loop, IPublisherAccount account = null) : ICheats, IInitializable
{
    public (string Icon, string Name) Title => ("icons/key", "Account");

    public string Needs => account == null ? "This program has no account." : null;

    public void Initialize() => account?.AccountChangeDetected += change => loop.Scene.Popup<AccountChangedDevTool>().Open(change);

    public void ShowAccount() => loop.Scene.Popup<SocialCoreDevTool>().Show();

    public void ChangeNickname() => loop.Scene.Popup<ChangePlayerNicknameDevTool>().Show();

    /// <summary>For trying out what the game does with players, without leaving any at the publisher.</summary>
    public async Task<string> ChooseBackend(PlayerBackend backend)
    {
        await account.ChooseBackend(backend);
        return $"Players are {backend}.";
    }

    /// <summary>Lets the game believe that the publisher can be reached, or can't.</summary>
    public async Task<string> SimulateConnection(ConnectionStatus status)
    {
        await account.SimulateConnection(status == ConnectionStatus.Undetermined ? null : status);
        return $"The game believes: {account.State.Connection}.";
    }
}
