using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>Tells the publisher the name of the player's profile. If somebody has it there already, only the game calls him so.</summary>
public sealed class ProfileNickname(IStorage storage, IPublisherAccount account = null) : IInitializable
{
    private (string PlayerId, string Name) _told;

    public void Initialize()
    {
        if (account != null)
            account.Changed += Tell;
    }

    public void Tell()
    {
        var name = PlayerNames.Clean(storage.Data.pvp.name);
        if (account is not { State: { PlayerId: not null } state } || name == "" || _told == (state.PlayerId, name))
            return;

        if (name == state.Nickname)
            _told = (state.PlayerId, name);
        else
            Tell(state.PlayerId, name).Forget();
    }

    private async Task Tell(string playerId, string name)
    {
        _told = (playerId, name);
        if (await account.SetNickname(name) is not (SetNicknameResult.Success or SetNicknameResult.NicknameAlreadyInUse))
            _told = default; // at the next opportunity
    }
}
