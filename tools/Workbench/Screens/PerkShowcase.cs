using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The choice of perks in a battle that has gone on for a while.</summary>
internal sealed class PerkShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<LevelUpView>(null, game =>
        {
            Fight(game);
            game.Do(() => game.Signals.Fire(new ShowLevelUpSignal(null)));
            game.RunSeconds(0.9f);
        }),
        StateIn<PerkSelectionPopup>(null, game => Offer(game, run: 3)),
        StateIn<PerkSelectionPopup>("all", game => Offer(game, run: 5, PerkEffectType.GrantInstantCoin, PerkEffectType.IncreaseCharacterDamage, PerkEffectType.ClearWaveExp)),
        StateIn<PerkSelectionPopup>("many-owned", game => Offer(game, run: 9, [.. Enum.GetValues<PerkEffectType>().Where(type => type is > 0 and < PerkEffectType.EndlessOfferHero)])),
        StateIn<PerkInfoPopup>(null, game =>
        {
            Fight(game);
            var hero = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Settings.soldierType;
            game.Do(() => game.Find<PerkInfoPopup>().ShowPerkInfo(
                game.Service<PerkManager>().GetPerkData(PerkEffectType.IncreaseCharacterSpecial, PerkRarity.Epic, hero)));
        }),
    ];

    private static void Fight(SilentGame game)
    {
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.Wait(1);
        player.PrepareWave();
        player.Wait(8);
    }

    /// <param name="run">The run level.</param>
    private static void Offer(SilentGame game, int run, params PerkEffectType[] owned)
    {
        Fight(game);
        game.Do(() =>
        {
            game.Signals.Fire(new GameplayPauseSignal(true)); // no level-up comes between
            var exp = game.Service<ExpManager>();
            while (exp.CurrentLevel < run)
                exp.AddExp(exp.GetRequiredExpForNextLevel());

            var hero = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Settings.soldierType;
            foreach (var type in owned)
            {
                var card = game.Service<PerkRepository>().GetPerkByType(type);
                game.Service<PerkSceneManager>().ApplyPerk(game.Service<PerkManager>().GetPerkData(type, card.rarityData[^1].rarity, hero));
            }

            game.Signals.Fire(new ShowPerkSelectionPopupSignal());
        });
        game.RunSeconds(1);
    }
}
