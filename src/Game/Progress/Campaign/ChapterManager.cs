namespace TobHelper;

public sealed class ChapterManager
{
    private const int CHAPTERS_PER_WORLD = 2;

    internal static int WorldOf(int chapter) => (chapter - 1) / CHAPTERS_PER_WORLD + 1;
}
