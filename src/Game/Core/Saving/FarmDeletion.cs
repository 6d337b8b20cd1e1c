using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>Deletes a farm on all devices, some time after the player has asked for it.</summary>
public sealed class FarmDeletion(JsonStorage storage)
{
    /// <summary>From this moment on, the next start deletes the farm. The zero date keeps it.</summary>
    public void Set(DateTime date)
    {
        var account = storage.Data.account;
        account.DeleteEndDate = date;
        account.Grow(account.SavedAt);
        if (account.IsDeletionPending)
            account.DeletionWish = account.SaveId;
        storage.SaveNow();
    }

    /// <summary>Replaces the copy by a mark if the day has come, so that no device sends the farm again.</summary>
    /// <returns>The mark, or null if the farm stays.</returns>
    internal static async Task<Data> CarryOut(AccountCopy copy, Data here, DateTime now)
    {
        if (!Succession.IsDeletionDue(here, copy.Farm, now))
            return null;

        var wish = Succession.Choose(here, copy.Farm) == Heir.There ? copy.Farm : here;
        var mark = new Data { account = new() { CloudSaveUserId = copy.UserId, IsDeleted = true, DeletionWish = wish.account.DeletionWish } };
        mark.account.Follow(here.account);
        if (copy.Farm != null)
            mark.account.Follow(copy.Farm.account);
        mark.account.Grow(now);
        return await copy.TryReplace(JsonStorage.ToText(mark)) ? mark : null;
    }

    /// <summary>Whoever asks for deletion and signs out doesn't call it off.</summary>
    internal async Task CarryOutAfterLogout(PlatformAccount platform, DateTime now)
    {
        await platform.SignInSilently();
        var userId = platform.UserId;
        if (userId == "" || storage.ReadFarmOf(userId) is not { account.IsDeletionPending: true } here)
            return;

        var copy = await AccountCopy.Read(platform, userId);
        var isDeleted = Succession.Choose(here, copy.Farm) == Heir.Nobody; // by another device
        if (isDeleted || await CarryOut(copy, here, now) != null)
            storage.Delete(userId);
    }
}
