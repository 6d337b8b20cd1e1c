using Core;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a day has brought. The names are those of the printed line.</summary>
public sealed class DayReport
{
    public int day;

    /// <summary>The player's, in the evening.</summary>
    public int level;

    /// <summary>Battles of the campaign.</summary>
    public int wins;
    public int tries;

    /// <summary>Levels that were won at the first try, and that were tried for the first time.</summary>
    public int firstWins;
    public int firstTries;

    /// <summary>For each currency, by source or use.</summary>
    public SortedDictionary<string, SortedDictionary<string, float>> earned = [];
    public SortedDictionary<string, SortedDictionary<string, float>> spent = [];

    /// <summary>What is left in the evening.</summary>
    public SortedDictionary<string, float> owned = [];

    /// <summary>Those that are worn: "Rare Rare Uncommon".</summary>
    public string runes;

    /// <summary>Kinds that were found.</summary>
    public int artifacts;

    /// <summary>The step of each, from 0 to 1 for the whole of it.</summary>
    public SortedDictionary<string, float> passes = [];
    public string league;

    /// <summary>That have shown themselves, and how often.</summary>
    public SortedDictionary<string, int> popups = [];

    /// <summary>By activity.</summary>
    public SortedDictionary<string, float> minutes = [];

    /// <summary>Notes what the player has in the evening.</summary>
    internal void LookBack(SilentGame game)
    {
        level = game.Service<ChapterManager>().EndlessLevelIndex;
        foreach (var currency in game.Data.currency.currencies.Where(currency => currency.type != CurrencyType.Coin))
            owned[$"{currency.type}"] = currency.amount;
        runes = string.Join(' ', game.Service<RuneManager>().GetEquippedRunes().Select(rune => rune.Grade.rarity));
        artifacts = game.Service<ArtifactManager>().GetAllOwned().Count;
        league = $"{game.Data.pvp.league.current}";
    }
}
