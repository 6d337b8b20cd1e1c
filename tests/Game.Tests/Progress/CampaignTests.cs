using LevelEditor;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CampaignTests
{
    [Fact]
    public void AllLevelsLoadWithTheirFieldsAndWaves()
    {
        using var game = new TestGame();
        var chapters = game.Service<ChapterRepository>();
        var levels = Enumerable.Range(0, chapters.ChapterCount).SelectMany(index => chapters.GetChapter(index).Levels).ToList();

        Assert.Equal(40, levels.Count);
        Assert.All(levels, level => Assert.All(level.stageSettings.waves, wave =>
        {
            Assert.NotEmpty(wave.spawns.SelectMany(spawn => spawn.enemies));
            Assert.All(wave.placeableGroups, offer => Assert.All(offer.datas, item => Assert.True(item.isDeckItem || item.setting != null)));
        }));

        var kitchen = levels[7]; // two rings, fertile soil, golden blockers and a tomato that waits
        var slots = kitchen.layout.farms[0].slots;
        Assert.Equal(16, slots.Count);
        Assert.Equal(2, slots.Count(slot => slot.soil.type == SoilType.Water));
        Assert.Equal(new BlockerData(BlockerType.Golden, 3), slots[12].blocker);
        Assert.Equal(new PrePlantData(SoldierType.Tomato, true, 1), slots[8].prePlant);
        Assert.Equal(new WavePackRewardData(1, "L2_Pack_Common_Set", Rarity.Common), kitchen.stageSettings.packRewards[0]);

        var first = levels[0].stageSettings.waves[0];
        Assert.Equal(SprinklerType.Basic, first.placeableGroups[0].datas[0].setting.sprinklerType);
        Assert.Equal([SoldierType.Farmer, SoldierType.Farmer], first.spawns[0].enemies.Select(enemy => enemy.type));
        Assert.True(levels[5].stageSettings.waves[^1].HasBoss());
    }
}
