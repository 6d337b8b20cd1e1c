using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>All that can be bought within a battle of the campaign, which goes on when the player comes back.</summary>
internal sealed class BattleDeal(string name, Action<SilentGame, ScriptedPlayer> lead, Action<SilentGame> pay, bool isPerk = false) : Deal
{
    private const float SecondsToLand = 5; // for all that flies over the board

    public override GameMode Mode => GameMode.Default;
    public override string Name => name;

    public override void Enter(SilentGame game)
    {
        var random = new Randomness(game.Loop.Random.Seed);
        game.Reach(random.Range(12, 60));
        var player = new ScriptedPlayer(game) { SkipsLoading = true };
        if (!player.PlayTo(random.Range(1, 4)))
            throw new InvalidOperationException("The battle was over too early.");

        player.PlaceOffer();
        player.Wait(SecondsToLand);
        lead(game, player);
    }

    public override void Pay(SilentGame game) => pay(game);

    public override void Take(SilentGame game) => game.RunSeconds(SecondsToLand);

    public override void Return(SilentGame game)
    {
        var player = new ScriptedPlayer(game) { SkipsLoading = true };
        player.Start();
        game.RunSeconds(1);
        if (isPerk)
            ReachLevels(game, player);
        Take(game);
    }

    // The wave begins anew, and its levels bring the same as before.
    private static void ReachLevels(SilentGame game, ScriptedPlayer player)
    {
        for (var left = game.Data.levelProgress.perkOffers.Count; left > 0; left--)
        {
            BattleDeals.GainLevel(game);
            if (left > 1)
                player.Wait(10);
        }
    }

    public override Dictionary<string, string> Look(SilentGame game)
    {
        var seen = base.Look(game);
        var perks = game.Loop.Scene.Find<PerkSelectionPopup>();
        seen["perk cards"] = perks.Shown ? string.Join(' ', perks.Object.FindAll<PerkSelectionElement>().Where(card => card.IsActive)
            .Select(card => PerkManager.GetPerkId(card.AssignedPerkData))) : "";
        seen["asked for a revive"] = $"{game.Loop.Scene.Find<RevivePopup>()?.Shown == true}";
        if (isPerk)
            return seen; // the rest of the wave begins anew

        foreach (var (key, value) in Comeback.Look(game))
            seen[key] = $"{value}";
        seen["extra card"] = game.Loop.Scene.Find<StoreSelectionRVController>().PaidCard?.path;
        if (seen["asked for a revive"] == $"{true}")
            seen["coins"] = null; // they are lost
        return seen;
    }
}

internal static class BattleDeals
{
    public static IEnumerable<Deal> All { get; } =
    [
        new BattleDeal("cards for gems", SpendCoins, game => Reroll(game, popup => popup.FindAll<PriceButton>().Last())),
        new BattleDeal("cards for an ad", SpendCoins, game => Reroll(game, popup => popup.Find<RewardedAdButton>())),
        new BattleDeal("a hammer", PutRock, game =>
        {
            var hammer = game.Service<HammerManager>();
            game.Do(hammer.Activate);
            Touch(game, Plots(game).First(slot => slot.IsBlocked()));
        }),
        new BattleDeal("a shovel", MakeRoom, game =>
        {
            game.Do(game.Service<ShovelManager>().Activate);
            Touch(game, Plots(game).First(slot => slot.IsOccupied() && !slot.IsBlocked()));
            Touch(game, Plots(game).First(slot => !slot.IsOccupied() && !slot.IsBlocked()));
        }),
        new BattleDeal("a grown plant", Settle, game =>
        {
            var extra = game.Loop.Scene.Find<StoreSelectionRVController>();
            game.Do(() => extra.Show(prefersHot: false));
            game.RunSeconds(0.5f);
            game.Click(extra.Object.Find<PlaceableItemView>());
        }),
        new BattleDeal("perks for gems", Level, game => game.Click(Perks(game).FindAll<PriceButton>().Last()), isPerk: true),
        new BattleDeal("perks for an ad", Level, game => game.Click(Perks(game).FindAll<RewardedAdButton>().First(button => button.IsActive)), isPerk: true),
        new BattleDeal("perks in a fight", Fight, game => game.Click(Perks(game).FindAll<PriceButton>().Last()), isPerk: true),
        new BattleDeal("a revive for gems", Fall, game => game.Click(Revive(game).FindAll<PriceButton>().Last())),
        new BattleDeal("a revive for an ad", Fall, game => game.Click(Revive(game).Find<RewardedAdButton>())),
    ];

    public static void GainLevel(SilentGame game)
    {
        var exp = game.Service<ExpManager>();
        game.Do(() => exp.AddExp(exp.GetRequiredExpForNextLevel() - exp.CurrentExp));
        game.RunSeconds(4);
    }

    // Whoever hasn't paid for anything goes back to the beginning of the wave; here only the payment matters.
    private static void Settle(SilentGame game, ScriptedPlayer player)
    {
        game.Do(game.Service<StageManager>().ActiveStage.Save);
        game.RunSeconds(0.5f);
    }

    private static void PutRock(SilentGame game, ScriptedPlayer player)
    {
        if (Plots(game).All(slot => !slot.IsBlocked()))
        {
            var plot = Plots(game).First();
            plot.SetBlocker(BlockerType.Standard, 2, default);
            game.Do(plot.Empty);
            game.Do(plot.Initialize);
        }

        Settle(game, player);
    }

    private static void MakeRoom(SilentGame game, ScriptedPlayer player)
    {
        game.Do(Plots(game).Last(slot => slot.IsOccupied() && !slot.IsBlocked()).Empty);
        Settle(game, player);
    }

    private static void SpendCoins(SilentGame game, ScriptedPlayer player)
    {
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.Coin, 0));
        game.Do(() => game.Service<RerollController>().FreeCount = 0);
        Settle(game, player);
        game.Do(() => game.Signals.Fire(new CurrencyChangedSignal(CurrencyType.Coin, 0, 0, default)));
    }

    private static void Level(SilentGame game, ScriptedPlayer player)
    {
        Settle(game, player);
        GainLevel(game);
    }

    private static void Fight(SilentGame game, ScriptedPlayer player)
    {
        Settle(game, player);
        player.PrepareWave();
        player.Wait(2);
        GainLevel(game);
    }

    private static void Fall(SilentGame game, ScriptedPlayer player)
    {
        player.PrepareWave();
        player.Wait(2);
        game.Do(() => game.Service<StageManager>().ActiveStage.Bases.ToList().ForEach(farm => farm.HealthTarget.ForceDamage(float.MaxValue)));
        player.Wait(2);
        while (game.Loop.Scene.Find<RevivePopup>() is not { Shown: true })
            player.Wait(1); // a perk comes first
        player.Wait(1);
    }

    private static void Reroll(SilentGame game, Func<SceneObject, Component> choose)
    {
        game.Click(game.Loop.Scene.Find<PlaceableSelectionPopup>().Object.Find<PriceButton>());
        game.RunSeconds(0.5f);
        game.Click(choose(game.Loop.Scene.Find<NotEnoughCoinPopup>()));
    }

    private static SceneObject Perks(SilentGame game) => game.Loop.Scene.Find<PerkSelectionPopup>();

    private static SceneObject Revive(SilentGame game) => game.Loop.Scene.Find<RevivePopup>();

    private static IEnumerable<PlantSlot> Plots(SilentGame game) => game.Service<StageManager>().ActiveStage.SlotsManagers.SelectMany(board => board.GetPlantSlots());

    private static void Touch(SilentGame game, PlantSlot slot) => game.Click(game.Loop.Display.ToScreen(slot.Transform.Point));
}
