using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ShowRoomShowcase : Showcase
{
    private static readonly string[] Pages = [null, "screens", "texts", "motion"];

    public override IEnumerable<ScreenState> States =>
    [
        .. Pages.Select((page, number) => InRoom(State<ShowRoom>(page, game => game.Find<TabsUI>().SelectTab(number)))),
        InRoom(State<JarPopup>(game => game.Service<CoinJar>().Add(120))),
    ];

    private static ScreenState InRoom(ScreenState state) => state with { Enter = game => game.Open(ShowRoomScene.Template()) };
}
