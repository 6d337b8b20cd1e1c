namespace TobHelper;

/// <summary>
/// Whose farm this is, and out of which copies it grew. Every save has an id of its own, and a farm remembers those ids under which the
/// account has known it. So two devices can tell whether one of their farms continues the other, whatever their clocks say.
/// </summary>
public sealed class AccountStorage
{
    private const int MostAncestors = 300; // if an older one is missed, the player is asked

    public CloudSaveManager.Provider CloudSaveProvider;

    /// <summary>Stays when the player signs out: the farm never becomes that of another account.</summary>
    public string CloudSaveUserId = "";

    /// <summary>When the player wants the farm to be deleted. The zero date if he doesn't.</summary>
    public DateTime DeleteEndDate;

    /// <summary>In place of the farm there is only the mark that it was deleted.</summary>
    public bool IsDeleted;

    public string SaveId = "";
    public DateTime SavedAt;

    /// <summary>The copies that this device may have sent since it last took one from another.</summary>
    public List<string> Uploads = [];

    /// <summary>The copies before them, the newest last.</summary>
    public List<string> Ancestors = [];

    public bool IsDeletionPending => DeleteEndDate != default;

    public bool GrewOutOf(AccountStorage other) =>
        other.SaveId != "" && (other.SaveId == SaveId || Uploads.Contains(other.SaveId) || Ancestors.Contains(other.SaveId));

    public bool IsDeletionDue(DateTime now) => IsDeletionPending && DeleteEndDate <= now;

    /// <summary>Takes the place of the other farm too.</summary>
    public void Follow(AccountStorage other) =>
        Ancestors = [.. Ancestors.Concat(other.Ancestors).Concat(other.Uploads).Append(other.SaveId).Distinct().TakeLast(MostAncestors)];

    /// <summary>Another device has sent this farm, and it goes on here.</summary>
    public void ContinueHere()
    {
        Follow(this);
        Uploads = [];
    }

    /// <summary>The save that was read may have been sent when the game ended, after it had been written.</summary>
    internal void ContinueSave()
    {
        if (SaveId != "" && !Uploads.Contains(SaveId))
            Uploads.Add(SaveId);
    }

    internal void BeginSave(DateTime now) => (SaveId, SavedAt) = ($"{Guid.NewGuid():N}"[..16], now);
}

partial class Data
{
    public AccountStorage account = new();
}
