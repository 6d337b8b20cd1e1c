namespace Sproutmere.Workbench;

/// <summary>Something that a player does in the menu whenever it is worth it. Habits know nothing of each other.</summary>
public interface IHabit
{
    /// <summary>What the report calls the time that it takes.</summary>
    string Activity { get; }

    /// <summary>
    /// Does what is worth doing now, at most a battle or a few minutes. The game may be closed and opened again meanwhile, so ask the
    /// player anew for services after each deed.
    /// </summary>
    /// <returns>Whether anything was done.</returns>
    bool Follow(LivingPlayer player);
}
