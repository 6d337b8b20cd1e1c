using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Takes the free steps and the prizes of a trail.</summary>
public sealed class TrailHabit<TTrail> : IHabit
    where TTrail : TrailManager
{
    public string Activity => "trails";

    public bool Follow(LivingPlayer player)
    {
        var trail = player.Service<TTrail>();
        if (!trail.HasGift)
            return false;

        player.Do(() =>
        {
            if (trail.HasPrize)
                trail.ClaimPrize();
            else
                trail.ClaimStep(() => Task.CompletedTask);
        });
        return true;
    }
}
