namespace Sproutmere.LuckyRoll;

/// <summary>Knows what lies on each tile for this player.</summary>
public sealed class TileManager(LuckyRollSettings settings, RewardManager rewardManager, ChapterManager chapters)
{
    public TileData GetData(int index) => settings.Tiles[index].ResolveForLevel(chapters.EndlessLevelIndex);

    public RewardData GetReward(int index) => rewardManager.Grow(GetData(index).firstReward);
}
