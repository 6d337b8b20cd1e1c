namespace TobHelper;

/// <summary>A part of the saved game's format that the game itself never reads: <see cref="ChapterStorage"/> knows the place.</summary>
public sealed class LevelStorage
{
    public int currentLevelIndex;
    public int endlessLevelIndex = 1;
}

partial class Data
{
    public LevelStorage level = new();
}
