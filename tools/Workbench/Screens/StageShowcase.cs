using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>A battle in all its phases, as a player brings it about.</summary>
internal sealed class StageShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<PlaceableSelectionPopup>(null, game => Enter(game)),
        StateIn<PlaceableSelectionPopup>("placed", game => Enter(game).PlaceOffer()),
        StateIn<GamePanel>(null, game => Fight(game, 12)),
        StateIn<GamePanel>("late", game => Fight(game, 20)),
        StateIn<NotEnoughCoinPopup>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new ShowNotEnoughCoinPopupSignal(null, CurrencyType.Gem, 20, 1, 0)));
        }),
        StateIn<GameSpeedPopup>(null, game => Enter(game)),
        StateIn<CharacterInfoMiniPopup>(null, game =>
        {
            Enter(game).PlaceOffer();
            var plant = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0];
            game.Do(() => game.Signals.Fire(new ShowCharacterInfoMiniPopupSignal(plant.Settings, plant.ScreenPoint, null)));
        }),
        StateIn<MergeInfoPopup>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new MergeInfoSignal(true)));
        }),
        StateIn<BlockerInfoPopup>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new BlockerInfoSignal(BlockerType.Frozen)));
        }),
        StateIn<SuperMergeView>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new SuperMergeSignal(SoldierType.Broccoli)));
            game.RunSeconds(0.5f);
        }),
        StateIn<GamePanel>("boss", game =>
        {
            Enter(game);
            game.Do(() => game.Loop.Scene.Find<GamePanel>().ShowWave(5, 6, game.Service<EnemyRepository>().GetSettings(SoldierType.ZombieEggplantBoss)));
            game.RunSeconds(1);
        }),
    ];

    private static ScriptedPlayer Enter(SilentGame game)
    {
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.Wait(1);
        return player;
    }

    private static void Fight(SilentGame game, float seconds)
    {
        var player = Enter(game);
        player.PrepareWave();
        player.Wait(seconds);
    }
}
