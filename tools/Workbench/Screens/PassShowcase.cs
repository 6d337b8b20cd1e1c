/*
 * Lists the states of the battle pass, the league pass and the popups that sell them. Fill puts
 * both passes part of the way along, and the variants then change single fields or replace the
 * battle pass altogether.
 */
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Passes on the way, with and without tickets, and at their end.</summary>
internal sealed class PassShowcase : Showcase
{
    private const int HalfWay = 560; // points
    private const int AllTheWay = 9999;

    public override IEnumerable<ScreenState> States =>
    [
        State<BattlePassPopup>(game => game.Data.battlePass.isPremiumPurchased = true),
        State<BattlePassPopup>("free", _ => { }),
        State<BattlePassPopup>("completed", game =>
        {
            // The whole pass is replaced, so the free levels that Fill marked as claimed are
            // unclaimed again.
            game.Data.battlePass = new() { currentXp = AllTheWay, isPremiumPurchased = true, isUltimatePurchased = true };
        }),
        State<BattlePassPopup>("grand-prize", game =>
        {
            // The range covers every step from 0 to the count less one, so no free reward is left
            // to take.
            game.Data.battlePass = new() { currentXp = AllTheWay, claimedFreeLevels = [.. Enumerable.Range(0, BattlePassSettings.Read().steps.Count)] };
        }),
        State<BattlePassPopup>("over", game => game.Data.battlePass.cycleStartDate = game.Loop.Clock.UtcNow.AddDays(-45)),
        State<PvPPassPopup>(_ => { }),
        new(typeof(BattlePassOfferPopup), Prepare: game => game.Service<BattlePassManager>().ShowPopup()),
        new(typeof(BattlePassOfferPopup), "league", game => game.Service<PvPPassManager>().ShowPopup()),
        new(typeof(BattlePassPurchasePopup), Prepare: game => Offer(game, PassTrack.Premium)),
        new(typeof(BattlePassPurchasePopup), "ultimate", game => Offer(game, PassTrack.Ultimate)),
    ];

    public override void Fill(Data data)
    {
        // The range yields 11 levels, 0 to 10.
        data.battlePass = new() { currentXp = HalfWay, claimedFreeLevels = [.. Enumerable.Range(0, 11)] };
        data.pvpPass = new() { currentXp = 45, claimedFreeLevels = [0, 1, 2, 3] };
    }

    private static void Offer(SilentGame game, PassTrack track)
    {
        var pass = game.Service<BattlePassManager>();
        // The ticket is fetched from the same pass that the popup is given; the track decides
        // which one.
        game.Find<BattlePassPurchasePopup>().Show(pass, pass.GetTicket(track));
    }
}
