using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>By which name the publisher's services know this player. Until one of them gives it, it is one of our own.</summary>
public sealed class Identifiers(Preferences preferences)
{
    private const string Key = "PelicoGamesId";

    /// <summary>Raised with the new id.</summary>
    public event Action<string>? UserIdChanged;

    public string PelicoGamesId
    {
        get
        {
            if (!preferences.Has(Key))
                Keep($"{Guid.NewGuid()}");
            return preferences.GetText(Key);
        }
    }

    public void SetPelicoGamesId(string customId)
    {
        ArgumentNullException.ThrowIfNull(customId);
        if (customId == PelicoGamesId)
            return;

        Keep(customId);
        UserIdChanged?.Invoke(customId);
    }

    private void Keep(string id)
    {
        preferences.Set(Key, id);
        preferences.Save();
    }
}
