namespace TobHelper;

/// <summary>Tells the player, once, when the farm was damaged or deleted, or can't be saved.</summary>
public sealed class SaveTroubleTeller(IStorage storage) : ITickable
{
    public void Tick()
    {
        if (storage.Trouble is SaveTrouble.None or SaveTrouble.OutOfReach or SaveTrouble.NewerGame)
            return;

        var text = LocalizationService.Get(storage.Trouble switch
        {
            SaveTrouble.PartLost => LocalizationKey.save_part_lost,
            SaveTrouble.OlderCopy => LocalizationKey.save_read_failed,
            SaveTrouble.Lost => LocalizationKey.save_lost,
            SaveTrouble.Deleted => LocalizationKey.farm_deleted_info,
            SaveTrouble.NewerCopy => LocalizationKey.newer_farm_info,
            _ => LocalizationKey.save_write_failed,
        });
        var isElsewhere = storage.Trouble == SaveTrouble.NewerCopy; // he sees another one
        Toast.Show(isElsewhere ? $"{LocalizationService.Get(LocalizationKey.farm_in_account)}<br>{text}" : text);
        storage.Trouble = SaveTrouble.None;
    }
}

public enum SaveTrouble
{
    None,
    PartLost, // single values were damaged and left out
    OlderCopy, // the newest farm can't be read, but the one before it
    Lost, // neither can be read
    Deleted, // as the player wanted, perhaps on another device
    NewerCopy, // is in the account, which gets nothing from here
    NewerGame, // has played here, so nothing is written. The player is asked as with the next one
    OutOfReach, // nobody knows what there is, and nothing is written. The player is asked whether he plays all the same
    NotWritten,
}
