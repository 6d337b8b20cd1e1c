using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Takes what a pass has ready.</summary>
public sealed class PassHabit<TPass>(string name) : IHabit
    where TPass : PassManager
{
    public string Activity => "passes";

    public bool Follow(LivingPlayer player)
    {
        var pass = player.Service<TPass>();
        player.Today.passes[name] = (float)pass.GetCurrentLevel() / (pass.Steps.Count - 1);
        if (!pass.HasUnclaimedRewards())
            return false;

        player.Do(() =>
        {
            pass.RefreshCycleRemainingTime(); // its page ends a pass that is over
            if (FindReady(pass) is { } place)
                pass.Claim(place.Level, place.Track);
            else
                pass.ClaimCompletionBonus();
        });
        return true;
    }

    private static (int Level, PassTrack Track)? FindReady(PassManager pass) => (
        from level in Enumerable.Range(0, pass.Steps.Count)
        from track in pass.Tracks
        where pass.GetRewardState(level, track) == RewardState.Ready
        select ((int, PassTrack)?)(level, track)).FirstOrDefault();
}
