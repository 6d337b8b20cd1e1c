namespace Sproutmere;

/// <summary>
/// Counts how often a mode gives rewards without a battle today. Each local day starts with all chances.
/// </summary>
/// <param name="capProvider">Chances a day.</param>
/// <param name="availabilityProvider">Whether a stage is won already.</param>
public sealed class ModeBlitzTracker(
    GameMode mode, IStorage storage, Clock clock, Func<int> capProvider, Func<bool> availabilityProvider)
{
    public int Cap => Math.Max(0, capProvider());

    public int Chance
    {
        get
        {
            Refresh();
            return availabilityProvider() ? Save.blitzChance : 0;
        }
    }

    public bool HasAny => Chance > 0;

    /// <summary>Seconds.</summary>
    public float RemainingResetTime => DateTimeUtilities.GetRemainingTimeToEndOfDay();

    private GameModeSave Save => storage.Data.gameModes.Get(mode);

    public bool TryConsume()
    {
        if (!HasAny)
            return false;

        Save.blitzChance--;
        storage.SaveSoon();
        return true;
    }

    // A higher limit takes effect tomorrow, a lower one at once.
    private void Refresh()
    {
        if (!clock.BeginsDay(ref Save.blitzUpdatedAt) && Save.blitzChance <= Cap)
            return;

        Save.blitzChance = Cap;
        storage.SaveSoon();
    }
}
