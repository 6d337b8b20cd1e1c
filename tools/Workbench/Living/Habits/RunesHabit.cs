namespace Sproutmere.Workbench;

/// <summary>Opens free rune chests, merges, and lets the heroes wear the best.</summary>
public sealed class RunesHabit : IHabit
{
    public string Activity => "runes";

    public bool Follow(LivingPlayer player)
    {
        if (player.Game.FindRuneStep() is not { } step)
            return false;

        player.Do(step);
        return true;
    }
}
