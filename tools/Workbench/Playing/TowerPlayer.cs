using Sproutmere.LuckyDefense;
using TobHelper;
using UpgradeManager = Sproutmere.LuckyDefense.UpgradeManager;
using UpgradeType = Sproutmere.LuckyDefense.UpgradeType;

namespace Sproutmere.Workbench;

/// <summary>Plays battles of Lucky Defense.</summary>
public sealed class TowerPlayer(SilentGame game, PlayStyle style = PlayStyle.Sensible)
{
    private const float SecondsBetweenDeeds = 0.5f; // of a quick hand
    private const float LongestMinutes = 15;
    private const int PlayerLevel = 30; // when the mode opens

    private readonly Random _luck = new(1);
    private double _lastChoice; // when he last could buy or merge
    private float _longestWait;
    private int _waitWave;
    private double _lastSmallEnemy; // when there last was one

    private LevelManager Level => game.Service<LevelManager>();

    /// <param name="level">Counted from 1. The player gets better cards on the way there.</param>
    public static TowerReport Play(int level, int seed, PlayStyle style)
    {
        using var game = new SilentGame(seed: seed);
        var player = new TowerPlayer(game, style);
        player.Enter(level);
        return player.PlayOn(seed);
    }

    public void Enter(int level)
    {
        game.Reach(PlayerLevel + 2 * (level - 1));
        OpenBattle(game, level);
    }

    /// <inheritdoc cref="Play"/>
    public static void OpenBattle(SilentGame game, int level)
    {
        game.Data.luckyDefense.level.currentLevel = level - 1;
        game.Do(() => game.Service<GameManager>().StartLevel(GameMode.LuckyDefense));
        game.RunFrames(2);
        game.SkipLoading();
        game.RunFrames(1);
    }

    /// <summary>There is a strong hero in the middle, and all lessons before the last one are over.</summary>
    public static void OpenMoveLesson(SilentGame game)
    {
        const int steps = 20; // more than any lesson has
        game.Data.tutorial.areLessonsOff = false;
        foreach (var lesson in (string[])["LuckyDefense", "LuckyDefenseMerge"])
            game.Data.tutorial.Get(lesson, steps).Complete();
        new TowerPlayer(game).Enter(1);
        game.Do(() =>
        {
            foreach (var hero in (SoldierType[])[SoldierType.Tomato, SoldierType.Carrot, SoldierType.Broccoli])
                game.Service<SummonManager>().TrySummonHero(hero, rank: 2);
        });
        game.RunSeconds(2);
    }

    public void PlayWhile(Func<bool> condition)
    {
        while (condition() && !Level.IsLevelEnded)
        {
            game.Do(Watch);
            if (style != PlayStyle.Idle)
                game.Do(Act);
            game.RunSeconds(SecondsBetweenDeeds);
        }
    }

    public TowerReport PlayOn(int seed = 1)
    {
        var start = game.Loop.Time.Seconds;
        PlayWhile(() => game.Loop.Time.Seconds - start < LongestMinutes * 60);
        if (!Level.IsLevelEnded)
            throw new TimeoutException("The battle has no end.");

        return new()
        {
            level = Level.CurrentLevel + 1,
            seed = seed,
            won = Level.CurrentResult == LuckyDefenseLevelResult.Success,
            wave = game.Service<WaveManager>().CurrentWaveNumber.Value,
            summons = game.Service<SummonManager>().SummonCount,
            gameSeconds = (float)(game.Loop.Time.Seconds - start),
            longestWait = _longestWait,
            waitWave = _waitWave,
            bossSeconds = (float)(game.Loop.Time.Seconds - _lastSmallEnemy),
        };
    }

    private void Watch()
    {
        var now = game.Loop.Time.Seconds;
        if (game.Service<EnemyManager>().Enemies.Any(enemy => !enemy.IsBoss) || game.Service<WaveManager>().RemainingTime > 0)
            _lastSmallEnemy = now;
        if (_lastChoice == 0 || HasChoice())
            _lastChoice = now;
        if (now - _lastChoice > _longestWait)
            (_longestWait, _waitWave) = ((float)(now - _lastChoice), game.Service<WaveManager>().CurrentWaveNumber.Value);
    }

    private bool HasChoice()
    {
        var (summons, upgrades, roulettes) = (game.Service<SummonManager>(), game.Service<UpgradeManager>(), game.Service<RouletteManager>());
        return summons.CanAffordCurrentSummon && !summons.IsPopulationFull
            || game.Service<SlotsController>().Slots.Any(summons.CanMerge)
            || Enum.GetValues<UpgradeType>().Skip(1).Any(type => upgrades.CanAfford(type) && upgrades.HasAvailableHero(type) && !upgrades.IsMaxLevel(type))
            || game.Service<LuckyDefenseSettings>().Roulettes.Any(wheel => roulettes.CanSpin(wheel) && roulettes.HasAvailableHero(wheel));
    }

    // A careless player presses whatever he sees; a sensible one merges first, and keeps money for upgrades once he has an army.
    private void Act()
    {
        var (summons, upgrades) = (game.Service<SummonManager>(), game.Service<UpgradeManager>());
        var isCareless = style == PlayStyle.Careless;
        if (isCareless && _luck.Next(3) > 0)
            return;

        if (style != PlayStyle.NeverMerges && game.Service<SlotsController>().Slots.FirstOrDefault(summons.CanMerge) is { } slot)
            summons.Merge(slot);
        else if (!isCareless && WantsUpgrade(upgrades, summons) is { } upgrade)
            upgrades.TryUpgrade(upgrade);
        else if (!isCareless && !summons.IsPopulationFull && WantsSpin() is { } roulette)
            game.Service<RouletteManager>().TrySpin(roulette, out _);
        else if (summons.CanAffordCurrentSummon && !summons.IsPopulationFull)
            summons.TrySummon();
        else if (summons.IsPopulationFull)
            SellWeakest(summons);
    }

    private static UpgradeType? WantsUpgrade(UpgradeManager upgrades, SummonManager summons)
    {
        const int army = 8;
        UpgradeType[] wanted = summons.SummonCount < army ? [] : [UpgradeType.Common_Rare, UpgradeType.Summon_Rate, UpgradeType.Epic];
        return wanted.Where(type => upgrades.CanAfford(type) && upgrades.HasAvailableHero(type) && !upgrades.IsMaxLevel(type))
            .Where(type => upgrades.GetCurrentCost(type) <= 6 * summons.CurrentPrice)
            .Select(type => (UpgradeType?)type).FirstOrDefault();
    }

    private RouletteData WantsSpin()
    {
        var roulettes = game.Service<RouletteManager>();
        return new[] { Rarity.Epic, Rarity.Rare }.Select(roulettes.GetData)
            .FirstOrDefault(data => roulettes.CanAfford(data) && roulettes.HasAvailableHero(data));
    }

    private void SellWeakest(SummonManager summons)
    {
        if (game.Service<SlotsController>().Slots.Where(slot => slot.Heroes.Count > 0 && slot.IsSettled).MinBy(slot => (slot.FirstHero.Rank, slot.Heroes.Count)) is { } weakest)
            summons.Sell(weakest);
    }
}
