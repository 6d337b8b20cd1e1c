/*
 * Shows the tabs of the show room and two popups on top of it. InRoom makes each state enter that
 * scene first.
 */
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ShowRoomShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        Page(null, 0), Page("screens", 1), Page("texts", 2), Page("motion", 3),
        Page("physics", 4, seconds: 1.6f), // until some balls have landed
        Page("ads", 5, seconds: 4), Page("account", 6), Page("chain", 7, seconds: 0.5f), Page("walk", 8, seconds: 1), Page("world", 9, seconds: 9),
        InRoom(State<RewardedOfferPopup>(_ => { })),
        InRoom(State<JarPopup>(game => game.Service<CoinJar>().Add(120))),
    ];

    /// <summary>
    /// Picks the tab by its index, then lets time pass for pages that move; with 0 seconds only
    /// SilentGame's own half second remains.
    /// </summary>
    private static ScreenState Page(string name, int tab, float seconds = 0) => InRoom(State<ShowRoom>(name, game =>
    {
        game.Find<TabsUI>().SelectTab(tab);
        game.RunSeconds(seconds);
    }));

    /// <summary>
    /// Copies the state with a new Enter; name and preparation stay.
    /// </summary>
    private static ScreenState InRoom(ScreenState state) => state with { Enter = game => game.Open(ShowRoomScene.Template()) };
}
