namespace Sproutmere;

/// <summary>Start here: a ladder of leagues, climbed in matches against opponents whom the game makes up.</summary>
public sealed class PvPInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(PvPRepository.Read());
        bindings.Single<PvPOpponentProfileRepository>();
        bindings.Single<PvPMoveRepository>();
        bindings.Single<PvPLeagueRepository>();
        bindings.Single<PvPRewardManager>();
        bindings.Single<PvPLeaderboardManager>();
        bindings.Single<PvPDailyWinRewardManager>();
        bindings.Single<PvPLeagueManager>();
        bindings.Single<PvPManager>();
        bindings.Instance(PvPPassSettings.Read());
        bindings.Single<PvPPassManager>();
        bindings.Single<ProfileNickname>();
    }
}
