using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ShowRoomShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
        new[] { null, "screens", "texts", "motion" }.Select((page, number) =>
            State<ShowRoom>(page, game => game.Find<TabsUI>().SelectTab(number)) with { Enter = game => game.Open(ShowRoomScene.Template()) });
}
