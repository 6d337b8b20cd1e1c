using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a player has who has come to a level: heroes and sprinklers up to it, the best of them in the decks.</summary>
public static class Career
{
    // The level of an average player's cards, by player level
    private static readonly (int PlayerLevel, float CardLevel)[] CardLevels = [(1, 1), (7, 2.8f), (15, 3.8f), (25, 4.8f), (42, 5.4f), (81, 7.3f)];

    /// <summary>Does nothing to a player who is further already, but for the cards.</summary>
    public static void Reach(this SilentGame game, int level) => game.Do(() =>
    {
        var chapters = game.Service<ChapterManager>();
        while (chapters.EndlessLevelIndex < level)
            chapters.ProgressNextLevel();

        level = chapters.EndlessLevelIndex;
        var cardLevel = CardLevelAt(level);
        var decks = game.Service<DeckManager>();
        var heroes = game.Service<SoldierManager>();
        Fill(decks, DeckType.Soldier, heroes.Repository.Infos.Where(hero => hero.unlockLevel <= level), hero => hero.unlockLevel, hero =>
        {
            heroes.ForceUnlock(hero.type);
            heroes.SetLevel(hero.type, cardLevel);
        });
        var sprinklers = game.Service<SprinklerManager>();
        Fill(decks, DeckType.Sprinkler, sprinklers.Repository.Infos.Where(info => info.unlockLevel <= level), info => info.unlockLevel, info =>
        {
            sprinklers.ForceUnlock(info.type);
            sprinklers.SetLevel(info.type, cardLevel);
        });
    });

    // What came last is the best.
    private static void Fill<T>(DeckManager decks, DeckType deck, IEnumerable<T> infos, Func<T, int> unlockLevel, Action<T> give)
        where T : ICardInfo
    {
        var slot = 0;
        foreach (var info in infos.OrderByDescending(unlockLevel).ToArray())
        {
            give(info);
            if (slot < decks.GetSlotCount(deck))
                decks.SetSlot(info.card, slot++);
        }
    }

    private static int CardLevelAt(int playerLevel)
    {
        var after = Array.FindIndex(CardLevels, known => known.PlayerLevel > playerLevel);
        if (after < 0)
            return (int)MathF.Round(CardLevels[^1].CardLevel);

        var (low, high) = (CardLevels[after - 1], CardLevels[after]);
        var share = (float)(playerLevel - low.PlayerLevel) / (high.PlayerLevel - low.PlayerLevel);
        return (int)MathF.Round(float.Lerp(low.CardLevel, high.CardLevel, share));
    }
}
