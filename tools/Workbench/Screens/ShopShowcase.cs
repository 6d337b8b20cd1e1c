using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ShopShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<ShopContentView>(null, OpenPage),
        StateIn<ShopContentView>("end", game =>
        {
            OpenPage(game);
            game.Do(() => game.Find<ShopContentView>().Object.Find<ScrollView>().NormalizedPosition = default);
            game.RunSeconds(0.5f);
        }),
    ];

    private static void OpenPage(SilentGame game) => RuneShowcase.OpenPage(game, TabContentType.Shop);
}
