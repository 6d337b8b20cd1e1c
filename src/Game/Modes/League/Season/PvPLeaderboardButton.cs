using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Leads to the ranking of the season, from the player's first match on.</summary>
public sealed class PvPLeaderboardButton() : MenuButton("icons/leaderboard", leaderboard)
{
    private PvPLeaderboardManager _season;

    protected override bool IsOffered => _season.IsActive;
    protected override bool HasNews => _season.HasNotification;

    public void Construct(PvPLeaderboardManager season) => _season = season;

    protected override void Open()
    {
        _season.ClearRecentlyActivated();
        Scene.Popup<PvPLeaderboardPopup>().Show();
    }
}
