using Sproutmere.Engine;
using Sproutmere.Farm;
using Sproutmere.LuckyRoll;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>The quests of the dice board count everywhere, and bring dice.</summary>
public sealed class LuckyRollQuestTests
{
    private static readonly DateTime Morning = new(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void QuestsCountWhileTheBoardIsClosedAndBringDiceOnce()
    {
        using var game = OpenMenu();
        var quests = game.Service<LuckyRollQuestManager>();
        var quest = quests.Missions.Single(quest => quest.type == MissionType.FarmCollectHarvest);
        for (var field = 0; field < quest.goal; field++)
            game.Do(() => game.Signals.Fire(new FarmFieldHarvestedSignal(field, 1, 1000)));
        Assert.Equal(1, quests.ClaimableMissionsCount);

        game.Do(() => quests.Claim(quest));
        game.Do(() => quests.Claim(quest));
        Assert.Equal(RewardData.FromText(((LuckyRollQuestSave)quest).reward).dice.amount, game.Data.luckyRoll.diceStorage.normalAmount);
        Assert.Equal(0, game.Data.battlePass.currentXp); // other missions bring points for the pass
    }

    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    [InlineData(8, 1)] // the first set comes again after a week
    public void EachDayHasItsQuests(double days, int set)
    {
        using var game = Return(days);
        Assert.Equal(
            LuckyRollQuestRepository.Read().DailyQuestSets[set].Select(quest => (quest.type, quest.goal)),
            game.Service<LuckyRollQuestManager>().Missions.Select(quest => (quest.type, quest.goal)));
    }

    [Fact]
    public void AnEditedSetKeepsWhatThePlayerHasDone()
    {
        using var game = OpenMenu();
        var quests = game.Data.missions.luckyRollQuestStorage.missions;
        var set = quests.ConvertAll(quest => (quest.type, quest.goal));
        (quests[0].goal, quests[0].progress) = (1000, 999);
        quests[1] = new LuckyRollQuestSave { type = MissionType.RollGoldenDice, goal = 1, progress = 1, reward = "Gem=5" };
        quests[2] = new LuckyRollQuestSave { type = set[2].type, goal = 1, progress = 1, reward = "Gem=7" }; // done before it became harder
        quests[3].isClaimed = true;
        quests[3].progress = quests[3].goal;

        using var next = OpenMenu(savedGame: game.Close());
        quests = next.Data.missions.luckyRollQuestStorage.missions;
        set[2] = (set[2].type, 1);
        Assert.Equal(set, quests.Select(quest => (quest.type, quest.goal)));
        Assert.Equal([set[0].goal, 0, 1, set[3].goal], quests.Take(4).Select(quest => quest.progress));
        Assert.Equal([true, false, true, false], quests.Take(4).Select(quest => quest.IsClaimable));
        Assert.Equal("Gem=7", ((LuckyRollQuestSave)quests[2]).reward);
        Assert.Equal(["Gem=5"], next.Data.rewards.pending.Select(promise => promise.reward)); // he had earned it
    }

    /// <summary>Whoever comes back in the middle of a set has what is left of it.</summary>
    [Fact]
    public void SetsOfSeveralDaysKeepTheirRhythm()
    {
        using var game = OpenMenu();
        var quests = new LuckyRollQuestManager(
            LuckyRollQuestRepository.Read() with { ResetDays = 2 }, game.Service<LuckyRollManager>(), game.Service<MissionsRepository>(),
            game.Service<RewardManager>(), game.Service<SoldierRepository>(), game.Service<IStorage>(), game.Signals, game.Loop.Clock);
        game.Data.missions.luckyRollQuestStorage.startedAt = DateOnly.FromDateTime(Morning).AddDays(-5);
        game.Do(quests.BeginNextInTime);
        Assert.Equal(2, game.Data.missions.luckyRollQuestStorage.currentTimeIntervalIndex);
        Assert.Equal(14, quests.RemainingTime.TotalHours, 0.1);
    }

    [Fact]
    public void ALostMatchEndsARow()
    {
        using var game = Return(days: 4);
        var quest = game.Service<LuckyRollQuestManager>().Missions.Single(quest => quest.type == MissionType.WinPvPMatchesInARow);
        game.Do(() => GameManager.Mode = GameMode.PvP);
        foreach (var (isWon, progress) in ((bool, int)[])[(true, 1), (false, 0), (true, 1), (true, 2)])
        {
            game.Do(() => game.Signals.Fire(new StageEndedSignal(isWon, 0, "")));
            Assert.Equal(progress, quest.progress);
        }
    }

    private static TestGame Return(double days)
    {
        using var game = OpenMenu();
        return OpenMenu(days, game.Close());
    }

    private static TestGame OpenMenu(double days = 0, string savedGame = null)
    {
        var game = new TestGame(data =>
        {
            GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
            GameLoop.Current.Clock.SetUtc(Morning.AddDays(days));
            data.luckyRoll.isActivated = true;
        }, savedGame);
        game.OpenMenu();
        return game;
    }
}
