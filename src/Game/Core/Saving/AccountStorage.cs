namespace TobHelper;

/// <summary>
/// Whose farm this is, and where it comes from. Each session in which somebody plays a farm has a name of its own and counts what it
/// saves. The farm remembers the last save of every session, so two copies can tell whether one of them continues the other, whatever the
/// clocks say.
/// </summary>
public sealed class AccountStorage
{
    /// <summary>The id of a new farm, out of which every other may have grown.</summary>
    public const string Unplayed = "new";

    private const int MostAncestors = 500; // if an older one is missed, the player is asked
    private const string Deletion = "deleted-"; // begins the name of a session that deleted the farm

    public CloudSaveManager.Provider CloudSaveProvider;

    /// <summary>Stays when the player signs out, so the farm gets into no other account by itself.</summary>
    public string CloudSaveUserId = "";

    /// <summary>When the player wants the farm to be deleted. The zero date if he doesn't.</summary>
    public DateTime DeleteEndDate;

    /// <summary>The save in which he asked for that last.</summary>
    public string DeletionWish = "";

    /// <summary>In place of the farm there is only the mark that it was deleted.</summary>
    public bool IsDeleted;

    /// <summary>"session/number" of the last save that brought something new. Farms of older versions get one when they are read.</summary>
    public string SaveId = "";

    /// <summary>When the farm was last played.</summary>
    public DateTime SavedAt;

    /// <summary>The last save of each earlier session, the newest last.</summary>
    public List<string> Ancestors = [];

    /// <summary>More of them, from versions that counted what they sent.</summary>
    public List<string> Uploads = [];

    private string _session; // of this very copy; it begins with the first change
    private int _saves;

    public bool IsUnplayed => SaveId == Unplayed;
    public bool IsDeletionPending => DeleteEndDate != default;

    private IEnumerable<(string Session, int Number)> Saves =>
        Ancestors.Concat(Uploads).Append(SaveId).Where(save => save is not ("" or Unplayed)).Select(Parse);

    /// <summary>Whether all that the other farm holds was here too.</summary>
    public bool GrewOutOf(AccountStorage other) => other.IsUnplayed || HasBeen(other.SaveId);

    /// <summary>Whether this farm has passed through a save.</summary>
    public bool HasBeen(string saveId)
    {
        var (session, number) = Parse(saveId);
        return Saves.Any(save => save.Session == session && save.Number >= number);
    }

    /// <summary>Whether the two were the same farm once.</summary>
    public bool SharesPastWith(AccountStorage other) => Saves.Any(save => other.HasBeen($"{save.Session}/0"));

    /// <summary>Whether the other was deleted before this farm began in its place. Then this is no later state of it.</summary>
    public bool FollowsDeletionOf(AccountStorage other) =>
        HasBeen(other.SaveId) && Ancestors.Any(save => save.StartsWith(Deletion, StringComparison.Ordinal) && !other.HasBeen(save));

    public bool IsDeletionDue(DateTime now) => IsDeletionPending && DeleteEndDate <= now;

    internal AccountStorage Copy() => (AccountStorage)MemberwiseClone();

    /// <summary>Something in the farm is new.</summary>
    internal void Grow(DateTime playedAt)
    {
        if (_session == null)
        {
            Remember([SaveId]);
            _session = (IsDeleted ? Deletion : "") + $"{Guid.NewGuid():N}"[..10];
        }

        (SaveId, SavedAt) = ($"{_session}/{++_saves}", playedAt);
    }

    internal void CallOffDeletion()
    {
        if (!IsDeletionPending)
            return;

        DeleteEndDate = default;
        Grow(SavedAt); // or another device would still delete it
    }

    /// <summary>From its next change on, the farm takes the place of the other too.</summary>
    internal void Follow(AccountStorage other) => Remember([.. other.Ancestors, .. other.Uploads, other.SaveId]);

    private void Remember(IEnumerable<string> saves) =>
        Ancestors = [.. Ancestors.Concat(saves).Where(save => save is not ("" or Unplayed)).Distinct().TakeLast(MostAncestors)];

    // Older versions gave every save a name without a number.
    private static (string Session, int Number) Parse(string saveId) =>
        saveId.Split('/') is [var session, var number] && int.TryParse(number, out var count) ? (session, count) : (saveId, 0);
}

partial class Data
{
    public AccountStorage account = new();
}
