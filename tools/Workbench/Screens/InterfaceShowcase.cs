using System.Numerics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class InterfaceShowcase : Showcase
{
    private static string Title => LocalizationService.Get(LocalizationKey.currency_seed_token);
    private static string Text => LocalizationService.Get(LocalizationKey.shop_packs_info);

    public override IEnumerable<ScreenState> States =>
    [
        State<SharedParts>(null),
        State<WarningPopup>(game => game.Signals.Fire(new ShowWarningPopupSignal(null, null, Title, Text))),
        State<MiniInfoPopup>(game => game.Signals.Fire(new ShowMiniInfoPopupSignal(Title, Text, new(390, 1850)))),
        State<MiniInfoPopup>("low", game => game.Signals.Fire(new ShowMiniInfoPopupSignal(Title, Text, new(960, 300)))),
        State<ConfirmTooltip>(game => game.Find<ConfirmTooltip>().SetButtonText("20").PointAt(new Vector2(540, 400)).Pop(null)),
    ];
}
