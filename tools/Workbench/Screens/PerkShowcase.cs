/*
 * Lists the views for choosing and reading perks, each of them reached from a real battle. Fight
 * plays into a wave, and Offer builds on it by raising the run level, applying owned perks and
 * then asking for the selection popup. ShowEveryCard needs that popup open, since it lays its grid
 * of cards over it.
 */
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The choice of perks in a battle that has gone on for a while.</summary>
internal sealed class PerkShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<LevelUpView>(null, Fight),
        StateIn<PerkSelectionPopup>(null, game => Offer(game, run: 3)),
        StateIn<PerkSelectionPopup>("all", game => Offer(game, run: 5, PerkEffectType.GrantInstantCoin, PerkEffectType.IncreaseCharacterDamage, PerkEffectType.ClearWaveExp)),
        StateIn<PerkSelectionPopup>("many-owned", game =>
            Offer(game, run: 9, [.. Enum.GetValues<PerkEffectType>().Where(type => type is > 0 and < PerkEffectType.EndlessOfferHero)])),
        StateIn<PerkSelectionPopup>("cards", game =>
        {
            Offer(game, run: 3);
            game.Do(() => ShowEveryCard(game));
            game.RunSeconds(1);
        }),
        StateIn<PerkInfoPopup>(null, game =>
        {
            Fight(game);
            // Needs at least one plant in the first slots manager, which is why Fight comes first;
            // the index throws on an empty list.
            var hero = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Settings.soldierType;
            game.Do(() => game.Find<PerkInfoPopup>().ShowPerkInfo(
                game.Service<PerkManager>().GetPerkData(PerkEffectType.IncreaseCharacterSpecial, PerkRarity.Epic, hero)));
        }),
    ];

    private static void Fight(SilentGame game)
    {
        // The level is reached before the player starts, so the battle is the one for that level.
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.Wait(1);
        player.PrepareWave();
        player.Wait(8);
    }

    /// <summary>Each perk in small, at its highest rarity.</summary>
    private static void ShowEveryCard(SilentGame game)
    {
        const float scale = 0.55f;
        var hero = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Settings.soldierType;
        var grid = Ui.Grid(5, 10).CentreAt(540, 960);
        game.Find<PerkSelectionPopup>().With(Ui.Patch(Color.Parse("#2A1230")).Fill(), grid);
        foreach (var type in Enum.GetValues<PerkEffectType>())
        {
            // Enum values without a perk in the repository are skipped and leave no gap in the
            // grid.
            if (game.Service<PerkRepository>().GetPerkByType(type) is not { } perk)
                continue;

            var card = Ui.PerkCard();
            // The card is placed at full size inside an area that has the reduced measures, 180.4
            // by 352.
            var place = Ui.Area(card.CentreAt(164, 330)).Size(328 * scale, 640 * scale);
            place.Transform.LocalScale = new(scale);
            // Only the inner area is scaled. This outer one keeps its own scale, so the grid
            // reckons with the reduced size and does not shrink it a second time.
            grid.With(Ui.Area(place).Size(328 * scale, 640 * scale));
            card.Init(game.Service<PerkManager>().GetPerkData(type, perk.rarityData[^1].rarity, hero, SprinklerType.Basic), delay: 0);
        }
    }

    /// <param name="run">The run level.</param>
    private static void Offer(SilentGame game, int run, params PerkEffectType[] owned)
    {
        Fight(game);
        game.Do(() =>
        {
            game.Signals.Fire(new GameplayPauseSignal(true)); // no level-up comes between
            var exp = game.Service<ExpManager>();
            // Each pass adds what the next level requires, until the run level is reached. A
            // battle that is already that far gets nothing.
            while (exp.CurrentLevel < run)
                exp.AddExp(exp.GetRequiredExpForNextLevel());

            var hero = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Settings.soldierType;
            // Owned perks are applied before the popup is asked for, so the offer takes them into
            // account. Without any, the loop does nothing.
            foreach (var type in owned)
            {
                var card = game.Service<PerkRepository>().GetPerkByType(type);
                game.Service<PerkSceneManager>().ApplyPerk(game.Service<PerkManager>().GetPerkData(type, card.rarityData[^1].rarity, hero));
            }

            game.Signals.Fire(new ShowPerkSelectionPopupSignal());
        });
        // Run outside the Do block, once the popup has been asked for, so that its cards can come
        // in.
        game.RunSeconds(1);
    }
}
