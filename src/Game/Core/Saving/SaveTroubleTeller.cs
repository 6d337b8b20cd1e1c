namespace TobHelper;

/// <summary>Tells the player, once, when the farm was damaged or can't be saved.</summary>
public sealed class SaveTroubleTeller(IStorage storage) : ITickable
{
    public void Tick()
    {
        if (storage.Trouble == LocalizationKey.undefined)
            return;

        Toast.Show(LocalizationService.Get(storage.Trouble));
        storage.Trouble = LocalizationKey.undefined;
    }
}
