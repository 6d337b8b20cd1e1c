using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class GameModeTests
{
    [Theory]
    [InlineData("", null)]
    [InlineData("\"energyCost\": 7, \"blitzCap\": 2", 7)]
    [InlineData("\"energyCost\": 7, \"blitzCap\": -1", null)] // one bad value, and all of it is refused
    [InlineData("\"energyCost\": 7, \"difficultyMultiplier\": 0", null)]
    public void TheConfigurationChangesAModeOrNothingOfIt(string rules, int? energyCost)
    {
        var catalog = $$"""{ "side_modes": { "rereDiridovo": { {{rules}} } } }""";
        using var game = new TestGame(_ => Config.Service.Initialize(catalog));

        energyCost ??= GameModeRepository.Read().Rules[GameMode.Endless].EnergyCost;
        Assert.Equal(energyCost, game.Service<SideModeConfigService>().Get(GameMode.Default | GameMode.Endless).EnergyCost);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheConfigurationCanHideLuckyDefense(bool isEnabled)
    {
        var catalog = $$"""{ "side_modes": { "luckyDefenseModeEnabled": {{(isEnabled ? "true" : "false")}} } }""";
        using var game = new TestGame(_ => Config.Service.Initialize(catalog));
        game.Data.chapters.endlessLevelIndex = 40;
        game.Open(SceneList.Template(Scenes.MainMenu));
        game.RunSeconds(0.5f);
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.GameModes));
        game.RunSeconds(0.5f);
        Assert.Equal(isEnabled, game.Find<GameModeContentView>().Object.FindAll<LuckyDefense.LuckyDefenseCardView>().Single().Object.Active);
    }

    [Fact]
    public void WhatTheRulesOfAModeLeaveOutIsOrdinary()
    {
        using var game = new TestGame();
        var rules = game.Service<SideModeConfigService>().Get(GameMode.SprinklerScramble);
        Assert.Equal((1, 1, 1), (rules.DifficultyMultiplier, rules.FirstWinRewardMultiplier, rules.BlitzRewardMultiplier));
    }

    [Fact]
    public void EveryBattleThatWasCutOffIsLost()
    {
        using var game = new TestGame(data => (data.pvp.isMatchInProgress, data.luckyDefense.level.waveInProgress) = (true, 3));
        Assert.Equal((false, 0, 3), (game.Data.pvp.isMatchInProgress, game.Data.luckyDefense.level.waveInProgress, game.Data.luckyDefense.level.bestWave));
    }

    [Fact]
    public void EachDayBeginsWithAllChances()
    {
        using var game = new TestGame();
        using var _ = game.Loop.Enter();
        var cap = 3;
        var isAvailable = false;
        var blitz = new ModeBlitzTracker(GameMode.Endless, game.Storage, game.Loop.Clock, () => cap, () => isAvailable);
        Assert.Equal((false, 0), (blitz.TryConsume(), blitz.Chance));

        isAvailable = true;
        Assert.Equal((true, 2), (blitz.TryConsume(), blitz.Chance));
        cap = 1; // at once
        Assert.Equal(1, blitz.Chance);
        cap = 5; // tomorrow
        Assert.Equal(1, blitz.Chance);
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        Assert.Equal(5, blitz.Chance);
    }
}
