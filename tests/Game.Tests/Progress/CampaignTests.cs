using LevelEditor;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CampaignTests
{
    [Fact]
    public void AllLevelsLoadWithTheirFieldsAndWaves()
    {
        var chapters = GameTables.OfTheGame.Chapters;
        var levels = Enumerable.Range(0, chapters.ChapterCount).Select(index => chapters.GetChapter(index).Levels).ToList();

        Assert.All(levels, Assert.NotEmpty);
        Assert.All(levels.SelectMany(chapter => chapter).SelectMany(level => level.stageSettings.waves), wave =>
        {
            Assert.NotEmpty(wave.spawns.SelectMany(spawn => spawn.enemies));
            var items = wave.placeableGroups.SelectMany(offer => offer.datas);
            Assert.DoesNotContain(items, item => !item.isDeckItem && item.setting == null);
        });
    }

    [Fact]
    public void ALevelIsAsItWasWritten()
    {
        var level = new LevelRow
        {
            Chapter = 3,
            Farms = [FarmPlace.Parse("2@0:0")],
            Soils = [Placed<SoilData>.Parse("Water=M2 M6")],
            Blockers = [Placed<BlockerData>.Parse("Standard1=I1 I5"), Placed<BlockerData>.Parse("Golden2=M4")],
            PrePlants = [Placed<PrePlantData>.Parse("Tomato1*=M0")],
            PackRewards = new Dictionary<int, Rarity> { [1] = Rarity.Common, [4] = Rarity.Uncommon },
            Gifts = [RewardData.Of(SoldierType.Garlic, 4)],
        };
        var wave = new WaveRow { Offers = [Offer.Parse("Basic 3H")], Groups = [SpawnGroup.Parse("2xFarmer@2"), SpawnGroup.Parse("FarmerMecha@2")] };
        var tables = GameTables.OfTheGame;
        var stage = level.ToStage(tables.Chapters.Settings, [wave], tables.Enemies, tables.Placeables);

        var slots = level.ToLayout("kitchen").farms[0].slots;
        Assert.Equal(16, slots.Count); // two rings
        Assert.Equal(2, slots.Count(slot => slot.soil.type == SoilType.Water));
        Assert.Equal(new BlockerData(BlockerType.Golden, 2), slots[12].blocker);
        Assert.Equal(new PrePlantData(SoldierType.Tomato, true, 1), slots[8].prePlant);
        Assert.Equal(["L2_Pack_Common_Set=1", "L2_Pack_Uncommon_Set.Inherit.Garlic.4=1"], stage.packRewards.Select(pack => pack.reward.ToText()));
        Assert.Equal(SprinklerType.Basic, stage.waves[0].placeableGroups[0].datas[0].setting.sprinklerType);
        Assert.Equal([SoldierType.Farmer, SoldierType.Farmer], stage.waves[0].spawns[0].enemies.Select(enemy => enemy.type));
        Assert.True(stage.waves[0].HasBoss());
    }

    [Fact]
    public void ANewPlayerStandsBeforeTheFirstLevelAndGoesOnFromThere()
    {
        using var game = new TestGame();
        var chapters = game.Service<ChapterManager>();
        Assert.Equal((1, 1, 0, 0), Place(chapters));
        Assert.Same(chapters.Repository.GetChapter(0).GetLevel(0), chapters.GetCurrentLevelData());

        var levels = chapters.Repository.GetChapter(0).Levels.Count;
        Win(game, levels);
        Assert.Equal((levels + 1, 2, 1, 0), Place(chapters));
        Assert.Equal(1, chapters.EndlessWorldIndex);
    }

    [Fact]
    public void AfterTheLastChapterOthersComeAgainButNeverSoonAfterTheirLike()
    {
        using var game = new TestGame();
        var chapters = game.Service<ChapterManager>();
        WinCampaign(game);
        Assert.True(chapters.IsEndlessLoop);

        var (first, end) = (chapters.Repository.Settings.RandomStartIndex, chapters.Repository.ChapterCount);
        List<int> played = [end - 2, end - 1];
        for (var chapter = end + 1; chapter <= end + 50; chapter++)
        {
            game.Do(() => played.Add(chapters.GetIndexOfChapterData(chapters.GetEndlessIndexChapterData(chapter))));
            var concepts = played.TakeLast(3).Select(index => chapters.Repository.GetChapter(index).Concept);
            Assert.Equal(3, concepts.Distinct().Count());
        }

        Assert.Equal(Enumerable.Range(first, end - first), played.Distinct().Order());
        Assert.Equal(played[2], chapters.CurrentChapterIndex);

        using var again = new TestGame(data => data.chapters = game.Data.chapters);
        Assert.Equal(played[12], chapters.GetIndexOfChapterData(chapters.GetEndlessIndexChapterData(end + 11)));
        Assert.Equal(chapters.EndlessLevelIndex, again.Service<ChapterManager>().EndlessLevelIndex);
    }

    [Theory]
    [InlineData(0, 0, 10)]
    [InlineData(9, 0, 10)]
    [InlineData(123456, 4, 10)]
    [InlineData(int.MinValue, 3, 8)]
    public void ASavedSeedStandsForTheSameChapterForEver(int seed, int least, int end) =>
        Assert.Equal(new Random(seed).Next(least, end), SeededDraw.First(seed, least, end));

    [Fact]
    public void ASavedGameFollowsACampaignThatHasChanged()
    {
        var saved = new ChapterStorage { endlessChapterIndex = 3, currentChapterIndex = 7, currentLevelIndex = 9 };
        using var game = new TestGame(data => data.chapters = saved);
        Assert.Equal((9, 3, 2, 2), Place(game.Service<ChapterManager>()));
    }

    [Fact]
    public void ASavedGameFollowsACampaignThatHasBecomeShorter()
    {
        var saved = new ChapterStorage { endlessChapterIndex = 13, currentChapterIndex = 12 };
        using var game = new TestGame(data => data.chapters = saved);
        var chapters = game.Service<ChapterManager>();
        Assert.Same(chapters.GetEndlessIndexChapterData(13), chapters.GetCurrentChapterData());
        Assert.Equal(chapters.CalculateLevelCountTillChapter(13) + 1, chapters.EndlessLevelIndex);
    }

    [Fact]
    public void EnemiesGrowBeyondTheLastLevel()
    {
        using var game = new TestGame();
        var heroes = game.Service<SoldierManager>();
        WinCampaign(game);
        var chapters = game.Service<ChapterManager>();
        var last = chapters.GetLastChapterData().GetLastLevel().stageSettings.EnemyLevel;
        var interval = chapters.EnemyLevelIncreaseInterval;
        List<int> levels = [];
        for (var i = 0; i <= 2 * interval; i++)
        {
            game.Do(() => levels.Add(heroes.GetEnemyLevel() - last));
            Win(game, 1);
        }

        Assert.Equal([.. Enumerable.Repeat(0, interval), .. Enumerable.Repeat(1, interval), 2], levels);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0.9f)]
    [InlineData(2, 0.8f)]
    [InlineData(5, 0.8f * 0.95f * 0.95f * 0.95f)]
    public void EnemiesGetWeakerWithEachLoss(int failures, float factor)
    {
        var settings = new DynamicDifficultySettings { dropRates = [0.9f, 0.8f], automaticRate = 0.95f };
        Assert.Equal(factor, DynamicDifficultyManager.GetFactor(settings, failures), 5);
    }

    [Fact]
    public void LossesAndRevivesCountUntilAWin()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            game.Signals.Fire(new PlayerRevivedSignal());
            game.Signals.Fire(new StageEndedSignal(false, 3, "BaseDestroyed"));
            game.Signals.Fire(new StageEndedSignal(false, -1, "Quit"));
        });
        Assert.Equal(2, game.Data.dynamicDifficulty.failCount);

        game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 4, null)));
        Assert.Equal(0, game.Data.dynamicDifficulty.failCount);
    }

    [Fact]
    public void FeaturesOpenOnceAndInTheirOrder()
    {
        using var game = new TestGame();
        var features = game.Service<FeatureUnlockManager>();
        List<GameFeature> told = [];
        game.Signals.Subscribe<FeatureUnlockedSignal>(signal =>
        {
            told.Add(signal.feature);
            Assert.True(features.IsUnlocked(signal.feature));
            throw new InvalidOperationException("A listener that fails.");
        });

        game.Do(() => Assert.False(features.IsUnlocked(GameFeature.Artifacts)));
        Win(game, features.GetUnlockLevel(GameFeature.Runes) - 1);
        game.Do(() => Assert.True(features.IsUnlocked(GameFeature.Runes)));
        game.Do(() => Assert.False(features.IsUnlocked(GameFeature.PvP)));

        GameFeature[] opened = [GameFeature.Artifacts, GameFeature.Farm, GameFeature.Runes];
        Assert.Equal(opened, told);
        Assert.Equal(opened, features.CollectPendingPopups());
        game.Do(() => features.ClearPendingPopup(GameFeature.Farm));
        Assert.Equal([GameFeature.Artifacts, GameFeature.Runes], features.CollectPendingPopups());
    }

    [Fact]
    public void WhatAnOlderGameHasOpenedStaysOpenWithoutNewsOfIt()
    {
        using var game = new TestGame(data =>
        {
            data.gameModes.saves = [new() { mode = GameMode.Endless, isActive = true }];
            data.pvp.isActive = data.artifacts.isActive = data.garden.isFeatureUnlocked = true;
            data.sprinklerScramble.isActive = data.luckyRoll.isActivated = true;
        });
        var features = game.Service<FeatureUnlockManager>();
        GameFeature[] older =
            [GameFeature.PvP, GameFeature.Endless, GameFeature.SprinklerScramble, GameFeature.Farm, GameFeature.Artifacts, GameFeature.LuckyRoll];
        game.Do(() => Assert.Equal(older, Enum.GetValues<GameFeature>().Where(features.IsUnlocked)));
        Assert.Empty(features.CollectPendingPopups());
    }

    [Theory]
    [InlineData(4, true)] // of the first rule
    [InlineData(5, true)]
    [InlineData(6, false)]
    [InlineData(1001, true)]
    public void SomeChaptersHaveABonus(int chapter, bool hasBonus)
    {
        using var game = new TestGame();
        Assert.Equal(hasBonus, game.Service<SagaRewardManager>().TryGetChapterRewardItemSpawnRule(chapter, out _));
    }

    private static (int Level, int Chapter, int ChapterIndex, int LevelIndex) Place(ChapterManager chapters) =>
        (chapters.EndlessLevelIndex, chapters.EndlessChapterIndex, chapters.CurrentChapterIndex, chapters.CurrentLevelIndex);

    private static void WinCampaign(TestGame game)
    {
        var chapters = game.Service<ChapterManager>();
        while (!chapters.IsEndlessLoop)
            Win(game, 1);
    }

    private static void Win(TestGame game, int levels)
    {
        for (var i = 0; i < levels; i++)
            game.Do(game.Service<ChapterManager>().ProgressNextLevel);
    }
}
